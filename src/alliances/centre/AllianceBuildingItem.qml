import QtQuick
import Client.Alliances
import Client.Ui

UIAllianceBuildingListItem {
    id: item

    _title: title
    _description: description
    _icon: icon
    _location: location
    _activeState: active
    _reserves: reserves
    _timer: timer
    _status: status
    _actionButton: action

    implicitHeight: column.height + 24

    Card {
        anchors.fill: parent
    }
    Column {
        id: column
        x: 14
        y: 12
        width: item.width - 28
        spacing: 8

        Title {
            id: title
            width: parent.width
            horizontalAlignment: Text.AlignHCenter
            wrapMode: Text.Wrap
        }
        SpriteImage {
            id: icon
            width: parent.width
            height: 140

            SpriteImage { // until the alliance activates the building
                x: parent.width / 2 + 36
                y: parent.height - height - 6
                width: 56
                height: 56
                visible: !active.visible
                sprite: "locked_building_indicator"
            }
        }
        Paragraph {
            id: description
            width: parent.width
            horizontalAlignment: Text.AlignHCenter
        }
        Column {
            id: active
            width: parent.width
            spacing: 8

            ModalInfoRow { id: reserves; width: parent.width }
            Countdown {
                id: timer
                width: parent.width
                tone: Label.Missing
                horizontalAlignment: Text.AlignHCenter
            }
        }
        Button {
            id: location
            anchors.horizontalCenter: parent.horizontalCenter
            kind: ButtonControl.Plain
            icon: "map_coordinates"
        }
        Label {
            id: status
            width: parent.width
            tone: Label.Ready
            horizontalAlignment: Text.AlignHCenter
        }
        Button {
            id: action
            width: parent.width
            kind: ButtonControl.Green
        }
    }
}
