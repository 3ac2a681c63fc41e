pragma ComponentBehavior: Bound
import QtQuick
import Client.Account
import Client.Ui

UITabContentPlayerProfile {
    id: panel

    _scroller: area
    _header: header
    _changeAvatarButton: header.portrait
    _changeCountryButton: header.country
    _changeNameButton: changeName
    _changeSideButton: changeSide
    _ownButtons: ownButtons
    _staminaRow: staminaRow
    _stamina: stamina
    _addStaminaButton: addStamina
    _staminaRecovery: recovery
    _playerOptions: options
    _titlesRow: titlesRow
    _titles: titles
    _openTitlesButton: openTitles
    _allianceButton: alliance
    _allianceFlag: flag
    _allianceName: allianceName
    _allianceRank: rank
    _figures: figures
    _description: description
    implicitHeight: area.contentHeight

    ScrollArea {
        id: area
        anchors.fill: parent

        Column {
            id: column
            width: area.width
            spacing: 8

            PlayerHeader {
                id: header
                width: column.width
            }
            Item {
                id: staminaRow
                width: column.width
                height: addStamina.height

                ProgressBar {
                    id: stamina
                    y: (parent.height - height) / 2
                    width: addStamina.x - 8
                    height: 24
                }
                RoundButton {
                    id: addStamina
                    x: parent.width - width
                    width: 36
                    height: 36
                    kind: ButtonControl.Green
                    icon: "plus"
                }
            }
            Countdown {
                id: recovery
                width: column.width
                tone: Label.SoftInk
                font.pixelSize: 14
                horizontalAlignment: Text.AlignHCenter
            }
            Row {
                id: ownButtons
                spacing: 8

                Button { id: changeName; width: (column.width - 8) / 2; kind: ButtonControl.Plain; text: qsTrId("ChangeName") }
                Button { id: changeSide; width: (column.width - 8) / 2; kind: ButtonControl.Plain; text: qsTrId("ChangePlayerSideWindowTitle") }
            }
            PlayerOptions {
                id: options
                width: column.width
            }
            Row {
                id: titlesRow
                spacing: 6

                Flow {
                    width: column.width - openTitles.width - 6
                    spacing: 6

                    RowRepeater {
                        id: titles
                        PlayerTitle {}
                    }
                }
                Button {
                    id: openTitles
                    width: 56
                    height: 36
                    kind: ButtonControl.Plain
                }
            }
            ButtonControl {
                id: alliance
                width: column.width
                height: 56
                kind: ButtonControl.Plain
                frame: "card"

                SpriteImage {
                    id: flag
                    x: 12
                    y: 12
                    width: 42
                    height: 30
                    visible: sprite !== ""
                }
                Label {
                    id: allianceName
                    x: flag.visible ? 64 : 12
                    y: 6
                    width: parent.width - x - 40
                    height: alliance.enabled ? 20 : parent.height - 12 // otherwise it explains what an alliance is for
                    wrapMode: alliance.enabled ? Text.NoWrap : Text.Wrap
                    fontSizeMode: alliance.enabled ? Text.FixedSize : Text.Fit
                    minimumPixelSize: 11
                    verticalAlignment: Text.AlignVCenter
                    elide: Text.ElideRight
                }
                Caption {
                    id: rank
                    x: alliance.enabled ? allianceName.x : parent.width - width - 16
                    y: alliance.enabled ? 29 : (parent.height - height) / 2
                }
                SpriteImage {
                    x: parent.width - 36
                    y: 15
                    width: 24
                    height: 24
                    visible: alliance.enabled
                    sprite: "next"
                }
            }
            Column {
                width: column.width

                RowRepeater {
                    id: figures
                    ModalInfoRow {
                        width: column.width
                    }
                }
            }
            ProfileDescription {
                id: description
                width: column.width
            }
        }
    }
}
