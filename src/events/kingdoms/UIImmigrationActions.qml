import QtQuick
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
    Paragraph {
        x: 24
        y: 40
        width: panel.width - 48
        visible: kingdoms.count === 0
        text: qsTrId("ImmigrateEventNoKingdoms")
        horizontalAlignment: Text.AlignHCenter
    }
}
