import Client.Events
import Client.Ui

UIModalRankingsList {
    id: screen

    hideCurrent: false
    stacks: true
    cancelSelection: frame.closeButton
    _title: frame.titleLabel
    _list: list

    PageFrame {
        id: frame
        onCloseClicked: screen.Close()

        RankingsList {
            id: list
            x: 20
            y: 36
            width: frame.width - 40
            height: frame.height - y - 20
        }
    }
}
