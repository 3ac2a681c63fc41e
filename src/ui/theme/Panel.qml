import Client.Ui

// A sheet of paper in a thin frame: what stands on it is in ink.
Frame {
    frame: "panel"
    solid: true
}
