import QtQuick
import Client.Account
import Client.Ui

UIPlayerProfileDescription {
    id: words

    _idle: idle
    _edit: edit
    _description: description
    _inputField: field
    _editButton: begin
    _saveButton: save

    implicitHeight: idle.visible ? idle.height : edit.height

    Card {
        id: idle
        width: words.width
        height: Math.max(56, description.height + 20)

        Label {
            id: description
            x: 12
            y: (idle.height - height) / 2
            width: idle.width - (begin.visible ? 68 : 24)
            wrapMode: Text.Wrap
        }
        RoundButton {
            id: begin
            x: idle.width - 48
            y: 8
            width: 40
            height: 40
            kind: ButtonControl.Plain
            icon: "edit"
        }
    }
    Column {
        id: edit
        width: words.width
        spacing: 6

        TextArea {
            id: field
            width: edit.width
            height: 128
            maximumLength: 200
            placeholder: qsTrId("UserNoDescriptionPlaceholder")
        }
        Button {
            id: save
            x: (edit.width - width) / 2
            width: 188
            kind: ButtonControl.Green
            text: qsTrId("Save")
        }
    }
}
