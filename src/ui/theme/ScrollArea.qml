import QtQuick
import Client.Ui

// What it holds stands in one column, and scrolls when there is more than fits.
ScrollAreaControl {
    id: area

    default property alias content: column.data
    property alias spacing: column.spacing

    contentHeight: column.height
    boundsBehavior: Flickable.DragOverBounds
    interactive: contentHeight > height
    pressDelay: 50
    clip: true

    Column {
        id: column
        width: area.width
        spacing: 8
    }
    ScrollMark {
        view: area
    }
}
