import Client.Ui

// The number of things that wait behind a button, in the button's corner; invisible if there are none. A hint is
// golden: something is possible here, but nothing waits. With "!" it is a small dot.
Frame {
    id: badge

    property string text
    property bool isHint
    readonly property bool isDot: isHint && text === "!"

    frame: isHint ? "hint" : "badge"
    implicitWidth: isDot ? 14 : Math.max(22, count.implicitWidth + 12)
    implicitHeight: isDot ? 14 : 22
    visible: text !== "" && text !== "0"

    Label {
        id: count
        anchors.centerIn: parent
        visible: !badge.isDot
        text: badge.text
        tone: badge.isHint ? Label.Ink : Label.Light
        font.pixelSize: 14
    }
}
