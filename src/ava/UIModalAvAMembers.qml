pragma ComponentBehavior: Bound
import QtQuick
import Client.Alliances
import Client.Ava
import Client.Ui

UIModalAvAMembers {
    id: screen

    hideCurrent: false
    cancelSelection: frame.closeButton
    _scrollRect: list
    _note: note
    _uiAvATimeSlotSelector: slots
    _registerActionButton: register
    _updateMembersButton: update
    _totalPower: power
    _membersCount: chosen
    _description: description
    _infoButton: info
    _timeInfoButton: timeInfo

    PageFrame {
        id: frame
        title: qsTrId("Members")
        onCloseClicked: screen.Close()

        Column {
            id: head
            x: 18
            y: 34
            width: frame.width - 36
            spacing: 8

            Paragraph {
                id: description
                width: parent.width
                font.pixelSize: 15
            }
            Card {
                width: parent.width
                height: slots.height + 72
                visible: slots.count > 0

                Title {
                    x: 14
                    y: 8
                    width: parent.width - 64
                    height: 28
                    text: qsTrId("AvAYourBattleTimeslot")
                    font.pixelSize: 18
                    fontSizeMode: Text.HorizontalFit
                    minimumPixelSize: 12
                    verticalAlignment: Text.AlignVCenter
                }
                RoundButton {
                    id: timeInfo
                    x: parent.width - width - 8
                    y: 6
                    width: 30
                    height: 30
                    icon: "info"
                }
                ScrollList {
                    id: slots
                    x: 14
                    y: 36
                    width: parent.width - 28
                    height: Math.min(count * 38, frame.height / 4) // leaves room for the members
                    spacing: 0
                    interactive: contentHeight > height
                    delegate: TimeSlotRow {}
                }
                UtcClock {
                    x: 14
                    y: slots.y + slots.height
                }
            }
            Item {
                width: parent.width
                height: 32

                Label {
                    id: chosen
                    x: 4
                    width: parent.width / 2 - 4
                    height: parent.height
                    fontSizeMode: Text.HorizontalFit
                    minimumPixelSize: 11
                    verticalAlignment: Text.AlignVCenter
                }
                Label {
                    id: power
                    x: parent.width / 2
                    width: parent.width / 2 - 40
                    height: parent.height
                    fontSizeMode: Text.HorizontalFit
                    minimumPixelSize: 11
                    horizontalAlignment: Text.AlignRight
                    verticalAlignment: Text.AlignVCenter
                }
                RoundButton {
                    id: info
                    x: parent.width - width - 2
                    width: 30
                    height: 30
                    icon: "info"
                }
            }
        }
        ScrollList {
            id: list
            x: 18
            y: head.y + head.height + 6
            width: frame.width - 36
            height: buttons.y - y - 8
            spacing: 0
            delegate: PlayerRow {}
        }
        LoadingNote {
            id: note
            anchors.fill: list
        }
        Row {
            id: buttons
            readonly property int count: (register.visible ? 1 : 0) + (update.visible ? 1 : 0)
            x: 18
            y: frame.height - (count > 0 ? 52 : 0) - 18
            width: frame.width - 36
            height: 52
            spacing: 8

            Button {
                id: register
                width: (buttons.width + 8) / Math.max(1, buttons.count) - 8
                height: buttons.height
            }
            Button {
                id: update
                width: register.width
                height: buttons.height
                text: qsTrId("UpdateAvailableOk")
            }
        }
    }
}
