pragma ComponentBehavior: Bound
import QtQuick
import Client.Marches
import Client.Ui

UIRallyListItem {
    id: row

    property bool isLarge: false // in the rally's own window
    property Item buttonPlace: ownPlace
    readonly property alias hasButton: action.visible

    _rallyOwner: owner
    _rallyTarget: target
    _rallyIcon: icon
    _army: army
    _rallyJoinedContainer: joined
    _rallyFullContainer: full
    _slider: time
    _button: action

    implicitHeight: ownPlace.y + ownPlace.height

    component Half: Rectangle {
        id: half
        property color light
        y: 4
        width: parent.width / 2 - 4
        height: parent.height - 8
        gradient: Gradient {
            GradientStop {
                position: 0
                color: half.light
            }
            GradientStop {
                position: 1
                color: Qt.darker(half.light, 2.2)
            }
        }
    }

    Card {
        anchors.fill: parent
    }
    ProgressBar {
        id: time
        x: 12
        y: 12
        width: row.width - 24
        height: 28
    }
    Frame {
        id: leaders
        x: 8
        y: 46
        width: row.width - 16
        height: owner.height + 16
        frame: "picture"

        // Blue is the player's alliance, as in its battles.
        Half {
            x: 4
            light: row.isOffensive ? "#3f78c4" : "#b8402c"
        }
        Half {
            x: leaders.width / 2
            light: row.isOffensive ? "#b8402c" : "#3f78c4"
        }
    }
    RallySide {
        id: owner
        x: 16
        y: leaders.y + 8
        width: row.width / 2 - 24
        isLarge: row.isLarge
    }
    RallySide {
        id: target
        x: row.width / 2 + 8
        y: leaders.y + 8
        width: row.width / 2 - 24
        isLarge: row.isLarge
        isAttacker: false
    }
    SpriteImage {
        id: icon
        x: (row.width - width) / 2
        y: owner.y + 20 + (owner.portrait - height) / 2
        width: 56
        height: 56
    }
    Row { // fills up with the army
        id: soldiers
        x: 12
        y: leaders.y + leaders.height + 6
        height: visible ? 40 : 0
        visible: row.isLarge

        Repeater {
            id: kinds
            model: ["infantry", "ranged", "infantry", "cavalry", "infantry", "ranged", "cavalry", "siege"]

            SpriteImage {
                required property string modelData
                required property int index
                readonly property bool isThere: army.fillAmount * kinds.count > index

                width: (row.width - 24) / kinds.count
                height: 40
                sprite: "icon_" + modelData
                gray: !isThere
                opacity: isThere ? 1 : 0.35
                scale: isThere ? 1 : 0.85

                Behavior on scale {
                    NumberAnimation {
                        duration: 300
                        easing.type: Easing.OutBack
                        easing.overshoot: 4
                    }
                }
            }
        }
    }
    ProgressBar {
        id: army
        x: 12
        y: soldiers.y + soldiers.height
        width: marks.x - x - (marks.width > 0 ? 8 : 0)
        height: 28
        kind: full.visible ? ProgressBarControl.Gold : ProgressBarControl.Blue
    }
    Row {
        id: marks
        x: row.width - width - 12
        y: army.y
        height: army.height
        spacing: 4

        Label {
            id: full
            height: marks.height
            text: qsTrId("MaxButton")
            verticalAlignment: Text.AlignVCenter
        }
        SpriteImage {
            id: joined
            width: 28
            height: 28
            sprite: "check_dropshadow"
        }
    }
    Item {
        id: ownPlace
        y: army.y + army.height + 4
        width: row.width
        height: row.buttonPlace === ownPlace ? 56 : 8
    }
    Button {
        id: action
        parent: row.buttonPlace
        x: (parent.width - width) / 2
        y: 4
        width: 240
    }
}
