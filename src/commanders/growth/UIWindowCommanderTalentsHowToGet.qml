pragma ComponentBehavior: Bound
import Client.Bonuses
import Client.Commanders
import Client.Ui

UIWindowCommanderTalentsHowToGet {
    id: screen

    hideCurrent: false
    cancelSelection: frame.closeButton
    _title: frame.titleLabel
    _list: list

    WindowFrame {
        id: frame
        anchors.centerIn: parent
        width: screen.width - 24
        height: Math.min(list.contentHeight + 76, screen.height - 160)
        onCloseClicked: screen.Close()

        ScrollList {
            id: list
            x: 22
            y: 44
            width: frame.width - 44
            height: frame.height - 68
            delegate: ValueRow { explained: true }
        }
    }
}
