pragma ComponentBehavior: Bound
import QtQuick
import Client.Events
import Client.Items
import Client.Ui

UIEventRequirementTaskListing {
    id: row

    _title: title
    _bar: bar
    _progress: progress
    _taskRewardsHolder: rewards
    _button: claim
    _goButton: go
    _claimedStatus: claimed
    implicitHeight: 68 + Math.max(58, tiles.height)

    onJumped: jump.restart()

    Jump {
        id: jump
        who: row
        size: 1.04
    }
    Card {
        anchors.fill: parent
    }
    Rectangle {
        anchors.fill: parent
        anchors.margins: 3
        visible: claim.visible && claim.enabled // a task in another game may still be running
        color: Theme.lightReady
        opacity: 0.4
        radius: 6
    }
    Label {
        id: title
        x: 12
        y: 8
        width: row.width - 24
        height: 22
        fontSizeMode: Text.HorizontalFit
        minimumPixelSize: 12
        elide: Text.ElideRight
        horizontalAlignment: Text.AlignLeft
    }
    ProgressBar {
        id: bar
        x: 12
        y: 32
        width: row.width - 24

        Label {
            id: progress
            anchors.centerIn: parent
            tone: Label.Light
            edged: true
            font.pixelSize: 13
        }
    }
    Flow {
        id: tiles
        x: 12
        y: 58
        width: claim.x - x - 4
        spacing: 5

        RowRepeater {
            id: rewards
            delegate: ItemTile {
                width: 58
                height: 58
            }
        }
    }
    Button {
        id: claim
        x: row.width - width - 10
        y: 64
        width: 112
        kind: ButtonControl.Green
        sound: ButtonControl.Reward
        text: qsTrId("Collect")
    }
    Button {
        id: go
        x: claim.x
        y: claim.y
        width: claim.width
    }
    SpriteImage {
        id: claimed
        x: row.width - width - 40
        y: 64
        width: 48
        height: 48
        sprite: "check_dropshadow"
    }
}
