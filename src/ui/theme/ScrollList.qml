import QtQuick
import Client.Ui

ScrollListControl {
    id: list

    property alias isOnPicture: mark.isOnPicture

    spacing: 6
    boundsBehavior: Flickable.DragOverBounds

    ScrollMark {
        id: mark
        view: list
    }
}
