import Client.Events
import Client.Ui

UICrossPromoActions {
    id: panel

    isWhole: true
    _tasks: tasks

    ScrollList {
        id: tasks
        anchors.fill: parent
        delegate: EventTaskRow {}
    }
}
