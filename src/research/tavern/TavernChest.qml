import QtQuick
import Client.Research
import Client.Ui

UITavernChest {
    id: chest

    property alias title: title.text
    property string key

    _chest: picture
    _chestButton: press
    _label: status
    _openButton: free
    _openButtonKey: open
    _openMultipleButton: many
    _keyButton: keys
    _keysText: owned
    implicitWidth: 188
    implicitHeight: many.visible ? 428 : 374

    Card {
        anchors.fill: parent
    }
    Label {
        id: title
        x: 8
        y: 10
        width: chest.width - 16
        fontSizeMode: Text.HorizontalFit
        minimumPixelSize: 12
        horizontalAlignment: Text.AlignHCenter
    }
    ButtonControl {
        id: press
        x: (chest.width - width) / 2
        y: 36
        width: 128
        height: 128
        frame: ""

        SpriteImage {
            id: picture
            anchors.fill: parent
        }
    }
    Countdown {
        id: status
        x: 8
        y: 168
        width: chest.width - 16
        height: free.visible ? 76 : 100
        tone: Label.SoftInk
        font.pixelSize: 15
        fontSizeMode: Text.Fit
        minimumPixelSize: 11
        wrapMode: Text.WordWrap
        horizontalAlignment: Text.AlignHCenter
        verticalAlignment: Text.AlignVCenter
    }
    ButtonControl {
        id: keys
        x: (chest.width - width) / 2
        y: free.visible ? 312 : 272
        width: 96
        height: 36
        frame: "plate"

        SpriteImage {
            x: 10
            y: 4
            width: 28
            height: 28
            sprite: chest.key
        }
        Label {
            id: owned
            x: 42
            width: 46
            height: 36
            tone: Label.Light
            fontSizeMode: Text.HorizontalFit
            minimumPixelSize: 11
            horizontalAlignment: Text.AlignHCenter
            verticalAlignment: Text.AlignVCenter
        }
    }
    Button {
        id: free // no key is used here: players tap on after the last free chest
        x: 8
        y: 248
        width: chest.width - 16
        height: 52
        kind: ButtonControl.Green
        text: qsTrId("OpenButton")
    }
    Button {
        id: open
        spends: "key"
        x: 8
        y: 312
        width: chest.width - 16
        height: 52
        text: qsTrId("OpenButton")
        icon: chest.key
    }
    Button {
        id: many
        spends: "key"
        x: 8
        y: 370
        width: chest.width - 16
        height: 48
        kind: ButtonControl.Green
        icon: chest.key
    }
}
