import Client.Ui

// A sheet of paper in a thin frame; texts on it use the ink tones.
Frame {
    frame: "panel"
    solid: true
}
