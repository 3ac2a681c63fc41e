import QtQuick
import Client.Events
import Client.Ui

UIRankingsTypeButton {
    id: door

    property alias picture: picture.sprite

    _button: button
    _title: title
    _description: description

    implicitHeight: 132

    ButtonControl {
        id: button
        anchors.fill: parent
        frame: "picture"

        SpriteImage {
            id: picture
            anchors.fill: parent
            anchors.margins: 5
            fit: SpriteImage.Cover
        }
        Frame {
            x: 5
            y: parent.height - height - 5
            width: parent.width - 10
            height: 62
            frame: "plate"

            Title {
                id: title
                x: 14
                y: 6
                width: parent.width - 60
                height: 26
                tone: Label.Gold
                edged: true
                fontSizeMode: Text.HorizontalFit
                minimumPixelSize: 13
                verticalAlignment: Text.AlignVCenter
            }
            Label {
                id: description
                x: 14
                y: 32
                width: parent.width - 60
                tone: Label.Light
                markup: true
                fontSizeMode: Text.HorizontalFit
                minimumPixelSize: 11
                elide: Text.ElideRight
            }
            SpriteImage {
                x: parent.width - width - 12
                y: (parent.height - height) / 2
                width: 28
                height: 28
                sprite: "next"
            }
        }
    }
}
