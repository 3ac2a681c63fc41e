import Client.Account
import Client.Ui

UIModalPlayerBuffs {
    id: screen

    hideCurrent: false
    cancelSelection: frame.closeButton
    _list: list

    PageFrame {
        id: frame
        content: list.y + list.contentHeight + 20
        title: qsTrId("Bonuses")
        onCloseClicked: screen.Close()

        ScrollList {
            id: list
            x: 20
            y: 36
            width: frame.width - 40
            height: frame.height - y - 20
            spacing: 0
            delegate: PlayerBuff {}
        }
    }
}
