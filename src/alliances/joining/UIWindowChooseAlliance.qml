import QtQuick
import Client.Alliances
import Client.Ui

UIWindowChooseAlliance {
    id: panel

    _gift: gift
    _toggleGroup: tabs
    _alliancesList: list
    _createAlliance: create

    Frame {
        id: benefits
        width: panel.width
        height: gift.visible ? 146 : 124
        frame: "picture"

        SpriteImage {
            anchors.fill: parent
            anchors.margins: 5
            sprite: "alliance_header"
            fit: SpriteImage.Cover
        }
        Frame {
            x: 5
            y: parent.height - height - 5
            width: parent.width - 10
            height: words.height + (gift.visible ? 32 : 10)
            frame: "plate"

            Label {
                id: words
                x: 12
                y: 4
                width: parent.width - 24
                text: qsTrId("JoinAllianceQuestLongDescription")
                tone: Label.Light
                font.pixelSize: 15
                wrapMode: Text.Wrap
                horizontalAlignment: Text.AlignHCenter
            }
            Label {
                id: gift
                x: 12
                y: words.height + 5
                width: words.width
                text: qsTrId("FirstAllianceGold")
                tone: Label.Gold
                font.pixelSize: 16
                fontSizeMode: Text.HorizontalFit
                minimumPixelSize: 11
                horizontalAlignment: Text.AlignHCenter
            }
        }
    }
    TabBar {
        id: tabs
        y: benefits.height + 8
        width: panel.width
    }
    AlliancesList {
        id: list
        y: tabs.y + 54
        width: panel.width
        height: panel.height - y
    }
    CreateAllianceView {
        id: create
        y: list.y
        width: panel.width
        height: list.height
    }
}
