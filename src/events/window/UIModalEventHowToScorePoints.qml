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

    SheetFrame {
        id: frame
        onCloseClicked: screen.Close()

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
        Column {
            id: points
            width: parent.width
            spacing: 6

            RowRepeater {
                id: actions
                EventPointsRow {
                    width: points.width
                }
            }
        }
    }
}
