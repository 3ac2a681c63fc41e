import Client.Ui

// A small remark beside or below something else.
Label {
    font.pixelSize: 13
    color: Theme.softInk
}
