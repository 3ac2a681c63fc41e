import QtQuick
import Client.Ava
import Client.Ui

UIComponentAvABuildingDetails {
    id: card

    _buildingImage: picture
    _buildingName: name
    _buildingDetails: details

    implicitWidth: 384
    implicitHeight: Math.max(112, texts.height + 24)

    Card {
        width: card.width
        height: card.height

        SpriteImage {
            id: picture
            x: 8
            y: (parent.height - height) / 2
            width: 100
            height: 88
        }
        Column {
            id: texts
            x: 116
            y: 12
            width: parent.width - x - 12
            spacing: 2

            Title {
                id: name
                width: parent.width
                font.pixelSize: 18
                fontSizeMode: Text.HorizontalFit
                minimumPixelSize: 12
                horizontalAlignment: undefined // left or right, depending on the script, as the lines below
            }
            Paragraph {
                id: details
                width: parent.width
                markup: true
                font.pixelSize: 14
            }
        }
    }
}
