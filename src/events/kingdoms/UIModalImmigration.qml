import QtQuick
import Client.Events
import Client.Ui

UIModalImmigration {
    id: screen

    cancelSelection: frame.closeButton
    _title: frame.titleLabel
    _headquarterRequirement: castle
    _marchesRequirement: marches
    _allianceMemberRequirement: alone
    _vaultCapacityRequirement: goods
    _immigrationRequirement: first
    _costDescription: cost
    _playerPassportsCount: owned
    _immigrateButton: move
    _immigrateCost: move.priceLabel
    _note: note

    WindowFrame {
        id: frame
        anchors.centerIn: parent
        width: screen.width - 24
        height: column.height + 68
        onCloseClicked: screen.Close()

        Column {
            id: column
            x: 20
            y: 42
            width: frame.width - 40
            enabled: !note.visible
            opacity: note.visible ? 0 : 1
            spacing: 8

            Column {
                width: parent.width

                ModalInfoRow {
                    id: castle
                    width: parent.width
                }
                ModalInfoRow {
                    id: marches
                    width: parent.width
                    title: qsTrId("ImmigrateRequirementMarches")
                }
                ModalInfoRow {
                    id: alone
                    width: parent.width
                    title: qsTrId("ImmigrateRequirementAlliance")
                }
                ModalInfoRow {
                    id: goods
                    width: parent.width
                }
                ModalInfoRow {
                    id: first
                    width: parent.width
                    title: qsTrId("ImmigrateRequirementFirst")
                }
            }
            Paragraph {
                id: cost
                width: parent.width
                horizontalAlignment: Text.AlignHCenter
            }
            Paragraph {
                width: parent.width
                text: qsTrId("ImmigrateEventInfoText6") // the button asks no further question
                horizontalAlignment: Text.AlignHCenter
            }
            Row {
                anchors.horizontalCenter: parent.horizontalCenter
                spacing: 6

                SpriteImage {
                    width: 32
                    height: 32
                    sprite: "token_immigrate_generic"
                }
                Label {
                    id: owned
                    height: 32
                    verticalAlignment: Text.AlignVCenter
                }
            }
            PriceButton {
                id: move
                anchors.horizontalCenter: parent.horizontalCenter
                width: 220
                kind: ButtonControl.Green
                text: qsTrId("ImmigrateButton")
                priceIcon: "token_immigrate_generic"
            }
        }
        LoadingNote {
            id: note
            anchors.fill: column
        }
    }
}
