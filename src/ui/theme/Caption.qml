import Client.Ui

// A small remark beside or below something else.
Label {
    tone: Label.SoftInk
    font.pixelSize: 14
}
