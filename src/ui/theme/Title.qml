import Client.Ui

// The heading of a window or of a part of it.
Label {
    // Set one by one, so that a heading of another size keeps the font.
    font.family: Theme.titleFont.family
    font.weight: Theme.titleFont.weight
    font.pixelSize: Theme.titleFont.pixelSize
}
