import QtQuick
import Client.Ui

// A text to be read: it wraps, and is not as heavy as a label.
Label {
    font.weight: Font.Normal
    wrapMode: Text.Wrap
}
