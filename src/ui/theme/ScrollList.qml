import QtQuick
import Client.Ui

ScrollListControl {
    id: list

    spacing: 6
    boundsBehavior: Flickable.DragOverBounds

    ScrollMark {
        view: list
    }
}
