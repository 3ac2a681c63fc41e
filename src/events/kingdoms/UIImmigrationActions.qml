import Client.Events
import Client.Ui

UIImmigrationActions {
    id: panel

    isWhole: true
    _kingdoms: kingdoms

    ScrollList {
        id: kingdoms
        anchors.fill: parent
        delegate: ImmigrationRow {}
    }
}
