import QtQuick
import Client.Commanders
import Client.Ui

UIWindowCommanderDescription {
    id: screen

    hideCurrent: false
    cancelSelection: frame.closeButton
    commanderFullmage: picture
    _glory: glory
    commanderName: frame.titleLabel
    commanderRarity: rarity
    countryFlag: flag
    countryName: country
    specializationIcon: icon
    specializationName: specialization
    commanderDescription: description
    _hints: hints

    WindowFrame {
        id: frame
        anchors.centerIn: parent
        width: screen.width - 24
        height: picture.height + description.height + (hints.visible ? hints.height + 12 : 0) + 88
        onCloseClicked: screen.Close()

        Rectangle {
            x: picture.x
            y: picture.y
            width: picture.width
            height: picture.height
            color: Theme.ink
        }
        Glory {
            id: glory
            anchors.centerIn: picture
            width: 800
            height: 800
        }
        SpriteImage {
            id: picture
            x: 20
            y: 32
            width: frame.width - 40
            height: width
            fit: SpriteImage.Cover
        }
        RarityLight {
            x: picture.x
            y: picture.y
            width: picture.width
            height: picture.height
            rarity: screen.rarity
        }
        Frame {
            x: 20
            y: picture.y + picture.height - 64
            width: picture.width
            height: 64
            frame: "plate"

            Row {
                anchors.horizontalCenter: parent.horizontalCenter
                y: 8
                spacing: 8

                Label {
                    id: rarity
                    height: 24
                    tone: Label.Gold
                    verticalAlignment: Text.AlignVCenter
                }
                SpriteImage {
                    id: icon
                    width: 24
                    height: 24
                }
                Label {
                    id: specialization
                    height: 24
                    tone: Label.Light
                    verticalAlignment: Text.AlignVCenter
                }
            }
            Row {
                anchors.horizontalCenter: parent.horizontalCenter
                y: 34
                spacing: 8

                SpriteImage {
                    id: flag
                    y: 2
                    width: 20
                    height: 20
                }
                Label {
                    id: country
                    height: 24
                    tone: Label.Light
                    font.pixelSize: 14
                    verticalAlignment: Text.AlignVCenter
                }
            }
        }
        Paragraph {
            id: description
            x: 28
            y: picture.y + picture.height + 16
            width: frame.width - 56
            horizontalAlignment: Text.AlignHCenter
        }
        Caption {
            id: hints
            x: 28
            y: description.y + description.height + 12
            width: description.width
            text: qsTrId("CommanderUpgradeTalentTooltipText") + "\n" + qsTrId("CommanderEquipmentTooltipText")
            wrapMode: Text.Wrap
            horizontalAlignment: Text.AlignHCenter
        }
    }
}
