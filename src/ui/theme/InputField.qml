import QtQuick
import Client.Ui

InputFieldControl {
    id: field

    property real rightMargin: 12 // wider if something else is at the right end

    implicitWidth: 240
    implicitHeight: 48
    frame: wrong || full ? "field-wrong" : "field"
    input: input

    Label {
        anchors.fill: input
        text: field.placeholder
        visible: field.text === ""
        color: Theme.softInk
        verticalAlignment: Text.AlignVCenter
        elide: Text.ElideRight
    }

    TextInput {
        id: input
        focus: true
        anchors.fill: parent
        anchors.leftMargin: 12
        anchors.rightMargin: field.rightMargin
        echoMode: field.content === InputFieldControl.Password ? TextInput.Password : TextInput.Normal
        // qmllint disable
        inputMethodHints: field.content === InputFieldControl.Number ? Qt.ImhDigitsOnly
                        : field.content === InputFieldControl.Email ? Qt.ImhEmailCharactersOnly
                        : field.content === InputFieldControl.Code ? Qt.ImhNoPredictiveText | Qt.ImhNoAutoUppercase
                        : Qt.ImhNone
        // qmllint enable
        font: Theme.textFont
        color: Theme.ink
        selectionColor: Theme.gold
        selectedTextColor: Theme.ink
        selectByMouse: true
        clip: true
        horizontalAlignment: TextInput.AlignLeft // even for right-to-left scripts, as in labels
        verticalAlignment: TextInput.AlignVCenter
    }
}
