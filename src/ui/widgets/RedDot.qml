import Client.Ui

UIComponentRedDot {
    id: dot

    _label: count
    implicitWidth: Math.max(22, count.implicitWidth + 12)
    implicitHeight: 22

    Frame {
        width: dot.width
        height: dot.height
        frame: "badge"

        Label {
            id: count
            anchors.centerIn: parent
            tone: Label.Light
            font.pixelSize: 14
        }
    }
}
