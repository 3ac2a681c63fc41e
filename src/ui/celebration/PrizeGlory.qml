import Client.Ui

// The light behind a window that shows what players have won.
Glory {
    anchors.centerIn: parent
    width: 860
    height: 860
    staysLit: true
}
