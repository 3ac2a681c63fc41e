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

    WindowFrame {
        id: frame
        anchors.centerIn: parent
        width: screen.width - 24
        height: column.height + 72
        onCloseClicked: screen.Close()

        Column {
            id: column
            x: 24
            y: 40
            width: frame.width - 48
            spacing: 12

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
                        width: column.width
                        horizontalAlignment: Text.AlignHCenter
                    }
                }
            }
            AmountPicker {
                id: amount
                width: parent.width
            }
            Row {
                anchors.horizontalCenter: parent.horizontalCenter
                spacing: 8

                Button {
                    id: toHere
                    width: (column.width - 8) / 2
                    kind: ButtonControl.Plain
                }
                Button {
                    id: maxToHere
                    width: (column.width - 8) / 2
                    kind: ButtonControl.Plain
                }
                Button {
                    id: confirm
                    width: (column.width - 8) / 2
                    text: qsTrId("Confirm")
                }
            }
        }
    }
}
