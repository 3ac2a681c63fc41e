import QtQuick
import Client.App
import Client.Ui

NativeDialogBox {
    _title: notice.titleLabel
    _text: notice.textLabel
    _button: button
    _cancelButton: cancel

    anchors.fill: parent
    visible: false

    Notice {
        id: notice
        anchors.fill: parent

        Row {
            anchors.horizontalCenter: parent.horizontalCenter
            spacing: 16

            Button {
                id: cancel
                kind: ButtonControl.Plain
            }
            Button {
                id: button
            }
        }
    }
}
