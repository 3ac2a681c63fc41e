import Client.Ui

// How many things wait behind the button in whose corner it sits; nothing when none do.
Frame {
    id: badge

    property string text

    frame: "badge"
    implicitWidth: Math.max(22, count.implicitWidth + 12)
    implicitHeight: 22
    visible: text !== "" && text !== "0"

    Label {
        id: count
        anchors.centerIn: parent
        text: badge.text
        tone: Label.Light
        font.pixelSize: 14
    }
}
