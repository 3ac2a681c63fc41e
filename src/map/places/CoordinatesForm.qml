pragma ComponentBehavior: Bound
import QtQuick
import Client.Map
import Client.Ui

UIComponentGoToCoordinates {
    id: form

    kingdomInput: kingdomCell.field
    xInput: xCell.field
    yInput: yCell.field
    errorOutput: error
    pasteButton: paste
    goButton: go

    implicitWidth: 384
    implicitHeight: column.height

    component NumberField: Column {
        id: cell
        readonly property InputField field: input
        property alias title: caption.text
        property alias enterButton: input.enterButton
        width: (form.width - 24) / 3
        spacing: 2

        Caption {
            id: caption
            width: parent.width
            elide: Text.ElideRight
            horizontalAlignment: Text.AlignHCenter
        }
        InputField {
            id: input
            width: cell.width
            content: InputFieldControl.Number
            maximumLength: 200 // a pasted message may contain the place
        }
    }

    Column {
        id: column
        width: form.width
        spacing: 10

        Row {
            spacing: 12

            NumberField { id: kingdomCell; title: qsTrId("Kingdom") }
            NumberField { id: xCell; title: "X" }
            NumberField { id: yCell; title: "Y"; enterButton: go }
        }
        Caption {
            id: error
            width: parent.width
            visible: text !== ""
            tone: Label.Missing
            wrapMode: Text.Wrap
            horizontalAlignment: Text.AlignHCenter
        }
        Row {
            anchors.horizontalCenter: parent.horizontalCenter
            spacing: 12

            Button {
                id: paste
                width: 150
                kind: ButtonControl.Plain
                text: qsTrId("PasteButton")
            }
            Button {
                id: go
                width: 150
                text: qsTrId("SeeOnMapButton")
            }
        }
    }
}
