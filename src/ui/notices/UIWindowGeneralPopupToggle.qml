import QtQuick
import Client.Ui

UIWindowGeneralPopupToggle {
    id: screen

    hideCurrent: false
    layerPriority: ScreenManager.Popup
    okButton: popup.okButton
    cancelButton: popup.cancelButton
    header: popup.header
    content: popup.content
    _toggle: box
    _toggleText: boxText

    PopupSheet {
        id: popup
        isInverse: screen.isInverse

        Row {
            width: parent.width
            spacing: 12

            CheckBox {
                id: box
                anchors.verticalCenter: parent.verticalCenter
            }
            Label {
                id: boxText
                anchors.verticalCenter: parent.verticalCenter
                width: parent.width - box.width - 12
                wrapMode: Text.Wrap
                horizontalAlignment: Text.AlignLeft

                ButtonControl {
                    anchors.fill: parent
                    frame: ""
                    onClicked: box.isOn = !box.isOn
                }
            }
        }
    }
}
