pragma ComponentBehavior: Bound
import Client.Bonuses
import Client.Commanders
import Client.Ui

UIWindowCommanderTalentsHowToGet {
    id: screen

    hideCurrent: false
    cancelSelection: frame.closeButton
    _title: frame.titleLabel
    _partsSlider: parts
    _list: list

    WindowFrame {
        id: frame
        anchors.centerIn: parent
        width: screen.width - 24
        height: Math.min(list.contentHeight + 112, screen.height - 160)
        onCloseClicked: screen.Close()

        ProgressBar {
            id: parts
            x: 22
            y: 44
            width: frame.width - 44
            height: 26
        }
        ScrollList {
            id: list
            x: 22
            y: 80
            width: frame.width - 44
            height: frame.height - 104
            delegate: ValueRow { explained: true }
        }
    }
}
