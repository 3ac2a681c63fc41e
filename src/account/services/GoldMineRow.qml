import QtQuick
import Client.Account
import Client.Ui

// A friend in the gold mine, or a gift from one.
UIGoldMineRow {
    id: row

    _title: title
    _status: status
    _giftButton: gift
    implicitHeight: 64

    Card {
        anchors.fill: parent
    }
    SpriteImage {
        x: 10
        y: 10
        width: 44
        height: 44
        sprite: face.status === Image.Ready ? "" : "0_avatar_2"

        Image {
            id: face
            anchors.fill: parent
            source: row.face
            sourceSize.width: width * 3
            fillMode: Image.PreserveAspectCrop
            mipmap: true
        }
    }
    Column {
        x: 64
        width: (gift.visible ? gift.x : row.width) - x - 10
        anchors.verticalCenter: parent.verticalCenter

        Label {
            id: title
            width: parent.width
            elide: Text.ElideRight
            fontSizeMode: Text.HorizontalFit
            minimumPixelSize: 13
        }
        Countdown {
            id: status
            width: parent.width
            visible: text !== ""
            tone: Label.SoftInk
            font.pixelSize: 14
        }
    }
    Button {
        id: gift
        x: row.width - width - 10
        y: 8
        width: 88
        kind: ButtonControl.Green
        icon: "gold"
    }
}
