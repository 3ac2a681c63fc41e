import QtQuick
import Client.Ui

// A text to be read: it wraps, and is not as heavy as a label. Its lines begin where its script does.
Label {
    font.weight: Font.Normal
    wrapMode: Text.Wrap
    horizontalAlignment: lineCount > 1 ? undefined : Text.AlignLeft
}
