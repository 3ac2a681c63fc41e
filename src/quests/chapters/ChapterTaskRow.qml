pragma ComponentBehavior: Bound
import QtQuick
import Client.Items
import Client.Quests
import Client.Ui

UIChapterBookMissionListing {
    id: row

    _title: title
    _goButton: go
    _claimButton: claim
    _claimedMark: claimed
    _rewards: rewards

    implicitWidth: 386
    implicitHeight: title.height + Math.max(56, tiles.height) + 20

    Card {
        anchors.fill: parent

        Rectangle {
            anchors.fill: parent
            anchors.margins: 3
            visible: row.isReady
            color: Theme.lightReady
            opacity: 0.4
            radius: 6
        }
    }
    Label {
        id: title
        x: 12
        y: 8
        width: row.width - 24
        markup: true
        wrapMode: Text.Wrap
        horizontalAlignment: Text.AlignLeft
    }
    Flow {
        id: tiles
        x: 10
        y: title.y + title.height + 5
        width: go.x - x - 4
        spacing: 4

        RowRepeater {
            id: rewards

            delegate: ItemTile {
                width: 56
                height: 56
            }
        }
    }
    Button {
        id: go
        x: row.width - width - 10
        y: row.height - height - 10
        width: 112
        text: qsTrId("GuideMeQuests")
    }
    Button {
        id: claim
        x: go.x
        y: go.y
        width: go.width
        kind: ButtonControl.Green
        sound: ButtonControl.TaskCompletion
        text: qsTrId("Collect")
    }
    SpriteImage {
        id: claimed
        x: go.x + (go.width - width) / 2
        y: go.y
        width: 44
        height: 44
        sprite: "check_dropshadow"
    }
}
