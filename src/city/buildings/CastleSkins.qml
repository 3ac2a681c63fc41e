pragma ComponentBehavior: Bound
import QtQuick
import Client.Bonuses
import Client.City
import Client.Items
import Client.Ui

UIViewCastleSkins {
    id: view

    _castleImage: castle
    _glory: glory
    _title: title
    _duration: duration
    _bonusesGroup: bonuses
    _skinsGroup: skins
    _applyButton: apply
    _previousButton: previous
    _nextButton: next

    Glory {
        id: glory
        anchors.centerIn: castle
        width: Math.min(view.width, 2 * castle.height) // leaves the tabs readable
        height: width
    }
    Title {
        id: title
        y: 2
        width: view.width
        horizontalAlignment: Text.AlignHCenter
    }
    SpriteImage {
        id: castle
        property real shift: 0
        x: 70 + shift
        y: 28
        width: view.width - 140
        height: Math.max(0, list.y - y - 4)
    }
    RoundButton {
        id: previous
        x: 4
        y: castle.y + castle.height / 2 - 22
        width: 44
        height: 44
        icon: "back"
    }
    RoundButton {
        id: next
        x: view.width - 48
        y: previous.y
        width: 44
        height: 44
        icon: "next"
    }
    Column {
        id: list
        y: apply.y - height - skins.height - 16
        width: view.width

        Countdown {
            id: duration
            width: parent.width
            tone: Label.SoftInk
            font.pixelSize: 14
            horizontalAlignment: Text.AlignHCenter
        }
        Row {
            id: pair
            width: parent.width
            spacing: 12

            RowRepeater {
                id: bonuses
                ValueRow {
                    width: bonuses.count > 1 ? (list.width - pair.spacing) / 2 : list.width
                    height: 34
                }
            }
        }
    }
    ScrollList {
        id: skins
        y: apply.y - height - 8
        width: view.width
        height: 100
        orientation: ListView.Horizontal
        delegate: ItemTile {
            width: 88
            height: 100
            nameLines: 2
        }
    }
    Button {
        id: apply
        y: view.height - 48
        width: view.width
        height: 48
        kind: ButtonControl.Green
        text: qsTrId("Apply")
    }
}
