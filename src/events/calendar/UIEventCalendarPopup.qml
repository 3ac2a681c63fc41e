import QtQuick
import Client.Events
import Client.Items
import Client.Ui

UIEventCalendarPopup {
    id: screen

    cancelSelection: frame.closeButton
    _eventIcon: icon
    _eventTitle: frame.titleLabel
    _eventDurationText: time
    _eventDescription: description
    _rewardsArea: rewards
    _eventPossibleRewardsDisclaimer: later
    _items: items
    _goToEventButton: go

    WindowFrame {
        id: frame
        anchors.centerIn: parent
        width: screen.width - 24
        height: Math.min(screen.height - 96, text.y + description.height + 24 + (rewards.visible ? rewards.height : 0) + 72)
        onCloseClicked: screen.Close()

        SpriteImage {
            id: icon
            x: 20
            y: 40
            width: 64
            height: 64
        }
        Label {
            id: time
            x: 94
            y: 40
            width: frame.width - x - 20
            height: 64
            tone: Label.SoftInk
            wrapMode: Text.Wrap
            verticalAlignment: Text.AlignVCenter
        }
        ScrollArea {
            id: text
            x: 24
            y: 114
            width: frame.width - 48
            height: (rewards.visible ? rewards.y : go.y) - y - 10

            Paragraph {
                id: description
                width: parent.width
                markup: true
            }
        }
        Item {
            id: rewards
            x: 20
            y: go.y - height - 8
            width: frame.width - 40
            height: later.visible ? 64 : 40 + Math.min(2, Math.ceil(items.count / 5)) * items.cellHeight

            ListHeader {
                width: parent.width
                height: 30
                title: qsTrId("EventCalendarPossibleRewards")
            }
            Paragraph {
                id: later
                y: 36
                width: parent.width
                text: qsTrId("EventCalendarNoRewards")
                horizontalAlignment: Text.AlignHCenter
            }
            ScrollGrid {
                id: items
                y: 36
                width: parent.width
                height: parent.height - y
                cellWidth: width / 5
                cellHeight: 78
                delegate: ItemTile {}
            }
        }
        Button {
            id: go
            anchors.horizontalCenter: parent.horizontalCenter
            y: frame.height - height - 18
            width: 200
            kind: ButtonControl.Green
        }
    }
}
