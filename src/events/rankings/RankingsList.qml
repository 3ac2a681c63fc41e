import Client.Alliances
import Client.Events
import Client.Ui

UIRankingsList {
    id: panel

    _header: header
    _list: list
    _note: note

    ListHeader {
        id: header
        width: panel.width
        visible: title !== ""
    }
    ScrollList {
        id: list
        y: header.height + 4
        width: panel.width
        height: panel.height - y
        spacing: 0
        delegate: PlayerRow {}
    }
    LoadingNote {
        id: note
        anchors.fill: list
        nothing: qsTrId("RankingsNone")
    }
}
