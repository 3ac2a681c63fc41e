import Client.Ui

// A sheet of paper in a frame: what stands on it is in ink.
Frame {
    frame: "panel"
    solid: true
}
