import QtQuick
import Client.Commanders
import Client.Marches
import Client.Ui

UIWindowWonderReinforcements {
    id: screen

    cancelSelection: frame.closeButton
    _title: frame.titleLabel
    _reinforceCapacity: capacity
    _defender: defender
    _commanderPopupButton: commander
    _defenderPlayerName: player
    _defenderCommanderName: commanderName
    _reinforcementsStatusHelper: troops
    _note: note

    PageFrame {
        id: frame
        content: troops.y + troops.implicitHeight + 20
        title: " "
        onCloseClicked: screen.Close()

        Item {
            id: garrison
            width: frame.width
            height: frame.height
            visible: note.shown === UILoadingNote.Content

            Label {
                id: capacity
                x: 20
                y: 40
                width: frame.width - 40
                horizontalAlignment: Text.AlignHCenter
            }
            Item {
                id: defender
                x: 20
                y: 68
                width: frame.width - 40
                height: 84

                CommanderTile {
                    id: commander
                    enabled: false
                }
                Label {
                    id: player
                    x: 92
                    y: 14
                    width: parent.width - 92
                    elide: Text.ElideRight
                }
                Caption {
                    id: commanderName
                    x: 92
                    y: 40
                }
            }
            ReinforcementsStatus {
                id: troops
                x: 20
                y: defender.visible ? 160 : 76
                width: frame.width - 40
                height: frame.height - y - 20
            }
        }
        LoadingNote {
            id: note
            anchors.fill: garrison
        }
    }
}
