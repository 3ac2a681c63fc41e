import Client.Ui

Frame {
    frame: "divider"
    implicitWidth: 160
    implicitHeight: 3
}
