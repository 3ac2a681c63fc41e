import QtQuick
import Client.Ui

// Puts its children into one column, which scrolls if it doesn't fit.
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
