pragma ComponentBehavior: Bound
import QtQuick
import Client.Alliances
import Client.Events
import Client.Ui

UIEventCustomActions {
    id: panel

    _kvkCustomActions: war
    _kvkTitle: combatants
    _kvkDescription: description
    _kvkKingdomsHolder: kingdoms
    _superWonderButton: wonder
    _howItWorksButton: rules
    _allianceCustomActions: alliance
    _members: members
    _note: note
    _viewAllMembersButton: all
    implicitHeight: column.height

    Column {
        id: column
        width: panel.width
        spacing: 8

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
                id: description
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
        Button {
            id: rules
            width: parent.width
            height: 40
            text: qsTrId("KvkHowItWorksButton")
        }
        Button {
            id: wonder
            anchors.horizontalCenter: parent.horizontalCenter
            width: 240
            kind: ButtonControl.Green
            text: qsTrId("SuperWonderWonderEnterButton")
        }
        Column {
            id: alliance
            width: parent.width
            spacing: 4

            RowRepeater {
                id: members
                delegate: PlayerRow {
                    width: alliance.width
                }
            }
            LoadingNote {
                id: note
                width: alliance.width
                height: 3 * 64 + all.height // the best members and the button will take its place
                nothing: qsTrId("RankingsNone")
            }
            Button {
                id: all
                anchors.horizontalCenter: parent.horizontalCenter
                width: 200
                visible: note.shown === UILoadingNote.Content
                kind: ButtonControl.Plain
                text: qsTrId("Members")
            }
        }
    }
}
