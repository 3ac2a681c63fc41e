import QtQuick
import Client.Ui

ScrollListControl {
    id: list

    spacing: 6
    boundsBehavior: Flickable.DragOverBounds
    // Keeps the first rows of a short list while it is pulled up; an estimate of their heights would move it back.
    displayMarginBeginning: contentHeight > height ? 0 : height

    ScrollMark {
        view: list
    }
}
