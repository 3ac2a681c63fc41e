pragma ComponentBehavior: Bound
import QtQuick
import Client.Commanders
import Client.Ui

UIWindowCommanderAutoEquip {
    id: screen

    hideCurrent: false
    cancelSelection: frame.closeButton
    _windowTitle: frame.titleLabel
    _description: description
    _purposes: purposes
    _checkmarkArea: others
    _checkmark: takes
    _infoButton: info
    _autoEquipButton: confirm

    SheetFrame {
        id: frame
        onCloseClicked: screen.Close()

        Paragraph {
            id: description
            width: parent.width
            horizontalAlignment: Text.AlignHCenter
        }
        Grid {
            id: choices
            width: parent.width
            columns: 2
            columnSpacing: 8
            rowSpacing: 8

            RowRepeater {
                id: purposes

                ToggleControl {
                    id: purpose
                    width: (choices.width - 8) / 2 // not frame.width: "frame" is the toggle's property here
                    height: 48
                    oneOfMany: true
                    frame: isOn ? "button-gold" : "button-plain"

                    Label {
                        x: 8
                        width: purpose.width - 16
                        height: purpose.height - 4
                        text: purpose.text
                        tone: purpose.isOn ? Label.Ink : Label.Light
                        edged: !purpose.isOn
                        fontSizeMode: Text.HorizontalFit
                        minimumPixelSize: 11
                        horizontalAlignment: Text.AlignHCenter
                        verticalAlignment: Text.AlignVCenter
                    }
                }
            }
        }
        Item {
            id: others
            width: parent.width
            height: 44

            Switch {
                id: takes
                y: 6
            }
            Label {
                x: 72
                width: info.x - x - 8
                height: parent.height
                text: qsTrId("AutoequipOtherCommandersCheckbox")
                wrapMode: Text.Wrap
                verticalAlignment: Text.AlignVCenter
            }
            RoundButton {
                id: info
                x: parent.width - width
                y: 6
                width: 32
                height: 32
                visible: takes.isOn
                icon: "info"
            }
        }
        Button {
            id: confirm
            anchors.horizontalCenter: parent.horizontalCenter
            width: 200
        }
    }
}
