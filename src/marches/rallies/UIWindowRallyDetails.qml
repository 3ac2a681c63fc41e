pragma ComponentBehavior: Bound
import QtQuick
import Client.Commanders
import Client.Marches
import Client.Research
import Client.Ui

UIWindowRallyDetails {
    id: screen

    cancelSelection: frame.closeButton
    _rallyDetailsHeader: header
    _rallyCommander: leader
    _commanderPopupButton: commander
    _rallyLeaderlayerName: player
    _rallyCommanderName: commanderName
    _recommendedTroops: wanted
    _members: members
    _noMembers: nobody

    PageFrame {
        id: frame
        content: area.y + area.contentHeight + 20 + below.height
        title: qsTrId("Rally")
        onCloseClicked: screen.Close()

        ScrollArea {
            id: area
            x: 16
            y: 40
            width: frame.width - 32
            height: frame.height - 60 - below.height

            RallyRow {
                id: header
                width: area.width
                height: implicitHeight
                isLarge: true
                buttonPlace: below
            }
            Item {
                id: leader
                width: area.width
                height: commander.height + 12

                CommanderTile {
                    id: commander
                    x: 4
                    y: 4
                    enabled: false
                }
                Label {
                    id: commanderName
                    x: 96
                    y: 18
                    width: parent.width - 108
                    elide: Text.ElideRight
                }
                Caption {
                    id: player
                    x: 96
                    y: 44
                }
                Caption {
                    id: wanted
                    x: 96
                    y: 66
                    width: parent.width - 108
                    elide: Text.ElideRight
                }
            }
            RowRepeater {
                id: members
                TroopsRow {
                    width: area.width
                    height: implicitHeight
                }
            }
            Paragraph {
                id: nobody
                width: area.width
                horizontalAlignment: Text.AlignHCenter
            }
        }
        Item { // within reach of the thumb, however many have joined
            id: below
            x: area.x
            y: frame.height - height - 16
            width: area.width
            height: header.hasButton ? 56 : 0
        }
    }
}
