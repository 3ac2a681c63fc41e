import QtQuick
import Client.Ui

// An InputField for several lines. The enter key begins a new one, unless there is an enterButton. A long text scrolls.
InputFieldControl {
    id: field

    // Shows how much of the maximum length is used, on an additional line below the text.
    property bool showsLength: maximumLength < 32767
    readonly property real textHeight: input.contentHeight

    implicitWidth: 240
    implicitHeight: 144
    frame: wrong || full ? "field-wrong" : "field"
    input: input

    Label {
        x: 12
        y: 12
        width: field.width - 24
        text: field.placeholder
        visible: field.text === ""
        color: Theme.softInk
        wrapMode: Text.Wrap
        horizontalAlignment: undefined // follows the script, as what is typed does
    }

    ScrollAreaControl {
        id: page
        x: 12
        y: 12
        width: field.width - 24
        height: field.height - (field.showsLength ? 36 : 24)
        contentHeight: input.height
        boundsBehavior: Flickable.StopAtBounds
        interactive: contentHeight > height
        clip: true

        TextEdit {
            id: input
            focus: true
            width: page.width
            height: Math.max(page.height, contentHeight)
            onCursorRectangleChanged: {
                const line = cursorRectangle;
                page.contentY = Math.max(Math.min(page.contentY, line.y), line.y + line.height - page.height);
            }
            wrapMode: TextEdit.Wrap
            textFormat: TextEdit.PlainText
            font: Theme.textFont
            color: Theme.ink
            selectionColor: Theme.gold
            selectedTextColor: Theme.ink
            selectByMouse: true
        }
    }
    ScrollMark {
        view: page
    }

    Label {
        x: field.width - width - 12
        y: field.height - height - 4
        visible: field.showsLength
        text: field.text.length + " / " + field.maximumLength
        tone: field.text.length < field.maximumLength ? Label.SoftInk : Label.Missing
        font.pixelSize: 14
    }
}
