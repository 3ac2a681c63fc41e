import QtQuick
import Client.App
import Client.Ui

DebugConsole {
    id: root

    _panel: panel

    Caption {
        x: 8
        y: 8
        visible: root.framesPerSecond >= 0
        text: root.framesPerSecond + " fps"
        tone: Label.Light
        edged: true
    }

    Item {
        id: panel
        anchors.fill: parent
        visible: false

        Dim {
            anchors.fill: parent
            onClicked: panel.visible = false
        }
        WindowFrame {
            anchors.fill: parent
            anchors.margins: 24
            anchors.topMargin: 48
            title: "Debug Console"
            onCloseClicked: panel.visible = false

            ListView {
                anchors.fill: parent
                anchors.margins: 28
                spacing: 8
                clip: true
                model: root.entries
                delegate: Column {
                    id: entry

                    required property DebugEntry modelData

                    width: ListView.view.width

                    CheckBox {
                        width: entry.width
                        visible: entry.modelData.kind === DebugEntry.Flag
                        text: entry.modelData.label
                        isOn: entry.modelData.isOn
                        onIsOnChanged: entry.modelData.isOn = isOn
                    }
                    Caption {
                        visible: field.visible
                        text: entry.modelData.label
                    }
                    InputField {
                        id: field
                        width: entry.width
                        visible: entry.modelData.kind === DebugEntry.Field
                        content: entry.modelData.label.endsWith("Password") ? InputFieldControl.Password : InputFieldControl.Text
                        text: entry.modelData.text
                        onEditingFinished: entry.modelData.text = text
                    }
                    Button {
                        width: entry.width
                        visible: entry.modelData.kind === DebugEntry.Action
                        kind: ButtonControl.Plain
                        text: entry.modelData.label
                        onClicked: entry.modelData.run()
                    }
                }
            }
        }
        Notice {
            anchors.fill: parent
            visible: root.question !== ""
            title: qsTrId("Warning")
            text: root.question

            Row {
                anchors.horizontalCenter: parent.horizontalCenter
                spacing: 16

                Button {
                    text: qsTrId("Cancel")
                    kind: ButtonControl.Plain
                    onClicked: root.answer(false)
                }
                Button {
                    text: qsTrId("Ok")
                    kind: ButtonControl.Red
                    onClicked: root.answer(true)
                }
            }
        }
    }
}
