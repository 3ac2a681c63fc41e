import QtQuick
import Client.Ui

// A side to choose, as a button with a view of a city there.
ButtonControl {
    id: card

    property alias picture: picture.sprite

    implicitWidth: 386
    implicitHeight: 158
    frame: "picture"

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
        height: 44
        frame: "plate"

        Title {
            anchors.fill: parent
            text: card.text
            tone: Label.Gold
            edged: true
            horizontalAlignment: Text.AlignHCenter
            verticalAlignment: Text.AlignVCenter
        }
    }
    Spinner {
        anchors.centerIn: parent
        visible: card.loading
    }
}
