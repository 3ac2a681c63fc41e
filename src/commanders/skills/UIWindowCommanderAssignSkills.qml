pragma ComponentBehavior: Bound
import QtQuick
import Client.Commanders
import Client.Ui

UIWindowCommanderAssignSkills {
    id: screen

    hideCurrent: false
    cancelSelection: frame.closeButton
    _title: frame.titleLabel
    _icon: icon
    _levelLabel: level
    _description: description
    _reward: reward
    _amount: amount
    _requirements: requirements
    _confirmButton: confirm
    _toHereButton: toHere
    _maxToHereButton: maxToHere

    SheetFrame {
        id: frame
        onCloseClicked: screen.Close()

        SpriteImage {
            id: icon
            anchors.horizontalCenter: parent.horizontalCenter
            width: 72
            height: 72
        }
        Label {
            id: level
            width: parent.width
            horizontalAlignment: Text.AlignHCenter
        }
        Paragraph {
            id: description
            width: parent.width
            horizontalAlignment: Text.AlignHCenter
        }
        Title {
            id: reward
            width: parent.width
            tone: Label.Ready
            horizontalAlignment: Text.AlignHCenter
        }
        Column {
            width: parent.width
            spacing: 4

            RowRepeater {
                id: requirements
                Label {
                    id: need
                    width: frame.inner
                    horizontalAlignment: Text.AlignHCenter

                    SpriteImage {
                        x: (need.width - need.contentWidth) / 2 - 24
                        width: 20
                        height: 20
                        visible: need.tone === Label.Ready
                        sprite: "check_dropshadow"
                    }
                }
            }
        }
        AmountPicker {
            id: amount
            width: parent.width
        }
        Row {
            anchors.horizontalCenter: parent.horizontalCenter
            height: maxToHere.visible ? implicitHeight : 0
            spacing: 8

            Button {
                id: toHere
                width: (frame.inner - 8) / 2
                kind: ButtonControl.Plain
            }
            Button {
                id: maxToHere
                width: (frame.inner - 8) / 2
                kind: ButtonControl.Plain
            }
            Button {
                id: confirm
                width: (frame.inner - 8) / 2
                sound: ButtonControl.SkillPoint
                text: qsTrId("Confirm")
                spends: "skill points"
            }
        }
    }
}
