import Client.Ui

UIComponentRedDot {
    id: dot

    _label: count
    implicitWidth: isHint ? 14 : Math.max(22, count.implicitWidth + 12)
    implicitHeight: isHint ? 14 : 22

    Frame {
        width: dot.width
        height: dot.height
        frame: dot.isHint ? "hint" : "badge"

        Label {
            id: count
            anchors.centerIn: parent
            visible: !dot.isHint
            tone: Label.Light
            font.pixelSize: 14
        }
    }
}
