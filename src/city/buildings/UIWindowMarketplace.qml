import QtQuick
import Client.Alliances
import Client.City
import Client.Ui

UIWindowMarketplace {
    id: panel

    _noAlliance: notice
    _layoutGroup: members
    _note: note
    _openJoinAlliance: join
    implicitHeight: notice.visible ? notice.height : note.visible ? 160 : members.contentHeight

    ScrollList {
        id: members
        anchors.fill: parent
        spacing: 0
        delegate: PlayerRow {}
    }
    Item {
        anchors.fill: members
        visible: members.visible

        LoadingNote {
            id: note
            anchors.fill: parent
            nothing: qsTrId("OnlyAllianceMember")
        }
    }
    Card {
        id: notice
        width: panel.width
        height: hint.height + 96

        Paragraph {
            id: hint
            x: 16
            y: 16
            width: parent.width - 32
            text: qsTrId("MarketplaceBuildingTip")
            horizontalAlignment: Text.AlignHCenter
        }
        Button {
            id: join
            anchors.horizontalCenter: parent.horizontalCenter
            y: hint.height + 32
            width: 240
            height: 48
            text: qsTrId("JoinAlliance")
        }
    }
}
