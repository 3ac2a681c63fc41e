import QtQuick
import Client.Ui

// A text to be read: it wraps, and is not as heavy as a label.
Label {
    font.weight: Font.Normal
    horizontalAlignment: undefined // as its script runs
    wrapMode: Text.Wrap
}
