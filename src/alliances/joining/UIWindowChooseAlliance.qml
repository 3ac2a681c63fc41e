import QtQuick
import Client.Alliances
import Client.Ui

UIWindowChooseAlliance {
    id: panel

    _toggleGroup: tabs
    _alliancesList: list
    _createAlliance: create

    Frame {
        id: benefits
        width: panel.width
        height: 124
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
            height: words.height + 10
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
