import Client.Ui

// How many things wait behind the button in whose corner it sits; nothing when none do. A hint is a small golden dot: here
// something is possible, but nothing waits.
Frame {
    id: badge

    property string text
    property bool isHint

    frame: isHint ? "hint" : "badge"
    implicitWidth: isHint ? 14 : Math.max(22, count.implicitWidth + 12)
    implicitHeight: isHint ? 14 : 22
    visible: text !== "" && text !== "0"

    Label {
        id: count
        anchors.centerIn: parent
        visible: !badge.isHint
        text: badge.text
        tone: Label.Light
        font.pixelSize: 14
    }
}
