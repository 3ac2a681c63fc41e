pragma ComponentBehavior: Bound
import QtQuick
import Client.Ui

// Four columns wide; scrolls when it is higher than its place.
TreeControl {
    id: tree

    _items: items
    _scrollRect: view
    _glory: glory
    cellWidth: width / 4
    cellHeight: 144
    gap: 20

    component Lines: Repeater {
        id: lines

        property real thickness
        property color color

        delegate: Component {
            Rectangle {
                required property var modelData
                x: modelData.x - lines.thickness / 2
                y: modelData.y - lines.thickness / 2
                width: modelData.width + lines.thickness
                height: modelData.height + lines.thickness
                color: lines.color
                radius: lines.thickness / 2
            }
        }
    }

    ScrollAreaControl {
        id: view
        anchors.fill: parent
        topMargin: 10
        contentHeight: tree.rows * tree.cellHeight
        boundsBehavior: Flickable.DragOverBounds
        interactive: contentHeight + topMargin > height
        pressDelay: 50
        clip: true

        Lines { model: tree.darkLines; thickness: 5; color: Theme.softLight }
        Lines { model: tree.litLines; thickness: 7; color: Theme.softInk }
        Lines { model: tree.litLines; thickness: 3; color: Theme.gold }

        SameTextSize {}
        RowRepeater {
            id: items
            TreeItem {}
        }
        Glory {
            id: glory
            width: 190
            height: 190
        }
        ScrollMark {
            view: view
        }
    }
}
