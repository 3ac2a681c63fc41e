import QtQuick
import Client.Ui

// Puts as many tiles into a line as fit, and widens them to fill it.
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
