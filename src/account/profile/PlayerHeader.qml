import QtQuick
import Client.Account
import Client.Ui

UIPlayerHeader {
    id: header

    property alias portrait: portrait
    property alias country: country

    _city: city.picture
    _name: name
    _avatar: avatar.picture
    _sideFlag: side
    _countryFlag: flag
    _nameButton: nameTap
    _copyButton: copy

    implicitHeight: 124

    Scene {
        id: city
        width: header.width
        height: header.height

        Frame {
            y: parent.height - height
            width: parent.width
            height: 48
            frame: "plate"

            Title {
                id: name
                x: 112
                width: Math.min(implicitWidth, parent.width - x - 96)
                height: parent.height
                tone: Label.Gold
                edged: true
                fontSizeMode: Text.HorizontalFit
                minimumPixelSize: 13
                elide: Text.ElideRight
                verticalAlignment: Text.AlignVCenter
            }
            ButtonControl {
                id: nameTap
                frame: ""
                x: name.x
                width: name.width
                height: parent.height
            }
            RoundButton {
                id: copy
                x: name.x + name.width + 6
                y: 6
                width: 36
                height: 36
                kind: ButtonControl.Plain
                icon: "copy"
            }
        }
        ButtonControl {
            id: portrait
            x: 7
            y: 7
            width: 100
            height: 100
            frame: ""

            Face {
                id: avatar
                anchors.fill: parent
            }
        }
        SpriteImage {
            id: side
            x: parent.width - width - 5
            y: 5
            width: 52
            height: 52
        }
        ButtonControl {
            id: country
            x: parent.width - width - 7
            y: parent.height - height - 5
            width: 48
            height: 36
            frame: "tile-plain"

            SpriteImage {
                id: flag
                anchors.fill: parent
                anchors.margins: 5
            }
            Frame {
                x: parent.width - width + 5
                y: -8
                width: 22
                height: 22
                visible: country.enabled
                frame: "round-plain"

                SpriteImage {
                    anchors.fill: parent
                    anchors.margins: 4
                    sprite: "edit"
                }
            }
        }
    }
}
