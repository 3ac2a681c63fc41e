import QtQuick
import Client.Ui

// A longer text: it wraps and is lighter than a label. Several lines are aligned to the side where their script begins.
Label {
    font.weight: Font.Normal
    wrapMode: Text.Wrap
    horizontalAlignment: lineCount > 1 ? undefined : Text.AlignLeft
}
