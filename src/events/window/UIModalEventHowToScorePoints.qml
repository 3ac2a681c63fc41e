pragma ComponentBehavior: Bound
import QtQuick
import Client.Events
import Client.Ui

UIModalEventHowToScorePoints {
    id: screen

    cancelSelection: frame.closeButton
    _title: frame.titleLabel
    _description: description
    _kvkCompetingStates: war
    _kvkTitle: combatants
    _kvkDescription: warText
    _kvkKingdomsHolder: kingdoms
    _pointsList: actions

    WindowFrame {
        id: frame
        anchors.centerIn: parent
        width: screen.width - 24
        height: Math.min(head.height + actions.contentHeight + 90, screen.height - 96)
        onCloseClicked: screen.Close()

        Column {
            id: head
            x: 24
            y: 40
            width: frame.width - 48
            spacing: 12

            Column {
                id: war
                width: parent.width
                spacing: 6

                Label {
                    id: combatants
                    width: parent.width
                    wrapMode: Text.Wrap
                    horizontalAlignment: Text.AlignHCenter
                }
                Paragraph {
                    id: warText
                    width: parent.width
                    horizontalAlignment: Text.AlignHCenter
                }
                Flow {
                    width: parent.width
                    spacing: 6

                    RowRepeater {
                        id: kingdoms
                        delegate: Button {
                            width: kingdoms.count > 1 ? (war.width - 6) / 2 : war.width
                            kind: ButtonControl.Plain
                        }
                    }
                }
            }
            Paragraph {
                id: description
                width: parent.width
            }
        }
        ScrollList {
            id: actions
            x: 20
            y: head.y + head.height + 12
            width: frame.width - 40
            height: frame.height - y - 22
            delegate: EventPointsRow {}
        }
    }
}
