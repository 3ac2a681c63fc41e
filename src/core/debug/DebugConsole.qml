import QtQuick
import Client.Core
import Client.Ui

DebugConsole {
    id: console

    _panel: panel

    Caption {
        x: 8
        y: 8
        visible: console.framesPerSecond >= 0
        text: console.framesPerSecond + " fps"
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

            Flickable {
                anchors.fill: parent
                anchors.margins: 28
                contentHeight: entries.height
                clip: true

                Column {
                    id: entries
                    width: parent.width
                    spacing: 8

                    Repeater {
                        model: console.variables

                        Loader {
                            id: entry
                            required property string modelData
                            required property int index
                            readonly property var value: console.value(index)
                            width: entries.width
                            sourceComponent: typeof value === "boolean" ? flag : field

                            Component {
                                id: flag
                                CheckBox {
                                    text: entry.modelData
                                    isOn: entry.value
                                    onIsOnChanged: console.setValue(entry.index, isOn)
                                }
                            }
                            Component {
                                id: field
                                Column {
                                    Caption { text: entry.modelData }
                                    InputField {
                                        width: entry.width
                                        text: entry.value
                                        onEditingFinished: console.setValue(entry.index, text)
                                    }
                                }
                            }
                        }
                    }
                    Repeater {
                        model: console.actions

                        Button {
                            required property string modelData
                            required property int index
                            width: entries.width
                            kind: ButtonControl.Plain
                            text: modelData
                            onClicked: console.run(index)
                        }
                    }
                }
            }
        }
        Notice {
            anchors.fill: parent
            visible: console.question !== ""
            title: qsTrId("Warning")
            text: console.question

            Row {
                anchors.horizontalCenter: parent.horizontalCenter
                spacing: 16

                Button {
                    text: qsTrId("Cancel")
                    kind: ButtonControl.Plain
                    onClicked: console.answer(false)
                }
                Button {
                    text: qsTrId("Ok")
                    kind: ButtonControl.Red
                    onClicked: console.answer(true)
                }
            }
        }
    }
}
