import Client.Alliances
import Client.Ui

UIAllianceMembers {
    id: panel

    _scroller: list
    _sortSelector: order
    _note: note

    TabBar {
        id: order
        width: panel.width
    }
    ScrollList {
        id: list
        y: order.visible ? 52 : 0
        width: panel.width
        height: panel.height - y
        spacing: 0
        delegate: PlayerRow {}
    }
    LoadingNote {
        id: note
        anchors.fill: list
        nothing: qsTrId("NoAllyInKingdom") // to reinforce; alliances always have members
    }
}
