import QtQuick
import Client.Alliances
import Client.Ui

UIAllianceResearchItemListing {
    id: item

    _button: button
    _icon: icon
    _amount: amount
    _needed: needed

    implicitWidth: 92
    implicitHeight: needed.visible ? 50 : 36

    ButtonControl {
        id: button
        anchors.fill: parent
        frame: "card"

        SpriteImage {
            id: icon
            x: 4
            y: (parent.height - height) / 2
            width: 30
            height: 30
        }
        Column {
            x: 36
            y: (parent.height - height) / 2
            width: parent.width - x - 6

            Label {
                id: amount
                width: parent.width
                font.pixelSize: 15
                fontSizeMode: Text.HorizontalFit
                minimumPixelSize: 11
                horizontalAlignment: Text.AlignHCenter
            }
            Caption {
                id: needed
                width: parent.width
                font.pixelSize: 12
                horizontalAlignment: Text.AlignHCenter
                visible: false
            }
        }
    }
}
