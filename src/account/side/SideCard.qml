import QtQuick
import Client.Ui

// A button to choose a side, with a picture of a city there.
ButtonControl {
    id: card

    property alias picture: picture.sprite
    property alias description: description.text

    implicitWidth: 386
    implicitHeight: 158
    frame: "picture"
    spends: text

    SpriteImage {
        id: picture
        anchors.fill: parent
        anchors.margins: 6
        fit: SpriteImage.Cover
        opacity: card.loading ? 0.5 : 1
    }
    Frame {
        x: 6
        y: parent.height - height - 6
        width: parent.width - 12
        height: 56
        frame: "plate"

        Title {
            width: parent.width
            height: 32
            text: card.text
            tone: Label.Gold
            edged: true
            horizontalAlignment: Text.AlignHCenter
            verticalAlignment: Text.AlignVCenter
        }
        Caption {
            id: description
            x: 12
            y: 30
            width: parent.width - 24
            tone: Label.Light
            fontSizeMode: Text.HorizontalFit
            minimumPixelSize: 10
            horizontalAlignment: Text.AlignHCenter
        }
    }
    Spinner {
        anchors.centerIn: parent
        visible: card.loading
    }
}
