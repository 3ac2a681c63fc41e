import QtQuick
import Client.Commanders
import Client.Ui

UIWindowCommanderDescription {
    id: screen

    hideCurrent: false
    cancelSelection: frame.closeButton
    commanderFullmage: picture
    commanderName: frame.titleLabel
    commanderRarity: rarity
    specializationIcon: icon
    specializationName: specialization
    commanderDescription: description

    WindowFrame {
        id: frame
        anchors.centerIn: parent
        width: screen.width - 24
        height: picture.height + description.height + 116
        onCloseClicked: screen.Close()

        SpriteImage {
            id: picture
            x: 20
            y: 32
            width: frame.width - 40
            height: width
            fit: SpriteImage.Cover
        }
        Frame {
            x: 20
            y: picture.y + picture.height - 40
            width: picture.width
            height: 40
            frame: "plate"

            Row {
                anchors.centerIn: parent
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
        }
        Paragraph {
            id: description
            x: 28
            y: picture.y + picture.height + 16
            width: frame.width - 56
            horizontalAlignment: Text.AlignHCenter
        }
    }
}
