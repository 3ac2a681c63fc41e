pragma ComponentBehavior: Bound
import QtQuick
import Client.City
import Client.Ui

UIComponentStat {
    id: row

    readonly property bool isTitle: isHeader && values.length === 0
    readonly property real nameWidth: isTitle ? width - 16 : isNamed ? width * 0.7 : 52

    implicitHeight: Math.max(36, cells.height + 12)

    Frame {
        anchors.fill: parent
        frame: "header"
        visible: row.isHeader
    }
    Rectangle {
        anchors.fill: parent
        visible: row.isCurrent || row.isStriped
        radius: 6
        color: row.isCurrent ? Theme.ready : Theme.softInk
        opacity: row.isCurrent ? 0.28 : 0.12
    }
    Label {
        id: name
        x: 8
        width: row.nameWidth
        height: row.height
        text: row.name
        tone: row.isHeader ? Label.Light : Label.Ink
        font.pixelSize: row.isHeader ? 14 : 16
        font.weight: row.isHeader || row.isCurrent ? Font.Bold : Font.Normal
        horizontalAlignment: row.isTitle || row.nameWidth > 52 ? Text.AlignLeft : Text.AlignHCenter
        verticalAlignment: Text.AlignVCenter
        fontSizeMode: Text.HorizontalFit
        minimumPixelSize: 11
    }
    Row {
        id: cells
        x: name.x + name.width + 8
        anchors.verticalCenter: parent.verticalCenter

        Repeater {
            model: row.values
            Label {
                required property string modelData
                anchors.verticalCenter: parent ? parent.verticalCenter : undefined
                width: (row.width - cells.x - 8) / row.values.length
                text: modelData
                tone: row.isHeader ? Label.Light : Label.Ink
                font.pixelSize: row.isHeader ? 13 : 16
                font.weight: row.isHeader || row.isCurrent ? Font.Bold : Font.Normal
                wrapMode: Text.WordWrap
                horizontalAlignment: Text.AlignHCenter
            }
        }
    }
}
