import QtQuick
import Client.Map
import Client.Ui

UIModalScout {
    id: screen

    cancelSelection: cancel
    _coordinates: coordinates
    _scoutCost: cost
    _scoutDuration: duration
    _modalAlert: alert
    _cancel: cancel
    _scout: scout

    SheetFrame {
        id: frame
        width: screen.width - 48
        title: qsTrId("Scout")
        onCloseClicked: screen.Close()

        Label {
            id: coordinates
            width: parent.width
            horizontalAlignment: Text.AlignHCenter
        }
        Column {
            width: parent.width

            ModalInfoRow { id: cost; width: parent.width }
            ModalInfoRow { id: duration; width: parent.width }
        }
        Caption {
            id: alert
            width: parent.width
            text: qsTrId("ForestMarchWarning")
            tone: Label.Missing
            wrapMode: Text.Wrap
            horizontalAlignment: Text.AlignHCenter
        }
        Row {
            anchors.horizontalCenter: parent.horizontalCenter
            spacing: 12

            Button { id: cancel; width: 160; kind: ButtonControl.Plain; text: qsTrId("Cancel") }
            Button { id: scout; width: 160; icon: "scout_icon"; text: qsTrId("ScoutButton"); spends: "silver" }
        }
    }
}
