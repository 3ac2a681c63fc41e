import QtQuick
import Client.Alliances
import Client.Ui

UIComponentCreateAllianceInput {
    id: part

    property alias title: title.text
    property alias description: description.text
    property alias maximumLength: input.maximumLength

    _inputField: input
    _indicator: indicator
    _error: error

    implicitHeight: description.y + description.height

    Title {
        id: title
        width: part.width - 64
    }
    Caption {
        x: part.width - width
        y: 8
        text: input.text.length + " / " + input.maximumLength
    }
    InputField {
        id: input
        y: 32
        width: part.width
        rightMargin: 44
    }
    SpriteImage {
        id: indicator
        x: part.width - width - 10
        y: 42
        width: 28
        height: 28
    }
    Caption {
        id: error
        y: 84
        width: part.width
        tone: Label.Missing
        wrapMode: Text.Wrap
    }
    Caption {
        id: description
        y: error.text === "" ? 84 : error.y + error.height + 2
        width: part.width
        wrapMode: Text.Wrap
    }
}
