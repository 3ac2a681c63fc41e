import Client.Ui

// One entry on a window or panel: a row of a list, an offer, a person.
Frame {
    frame: "card"
}
