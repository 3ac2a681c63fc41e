import QtQuick
import Client.Ui

// Has as many tiles in a line as fit, and makes them as wide as the line allows.
ScrollGridControl {
    id: grid

    property real tileWidth: 80
    property real tileHeight: 96

    cellWidth: width / Math.max(1, Math.floor(width / (tileWidth + gap)))
    cellHeight: tileHeight + gap
    boundsBehavior: Flickable.DragOverBounds

    ScrollMark {
        view: grid
    }
}
