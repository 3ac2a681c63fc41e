import Client.Ui

// The heading of a window or of a part of it.
Label {
    font: Theme.titleFont
}
