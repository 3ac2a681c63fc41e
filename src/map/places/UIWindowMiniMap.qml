import QtQuick
import Client.Map
import Client.Ui

UIWindowMiniMap {
    id: screen

    cancelSelection: frame.closeButton
    _map: places
    _wonders: wonders
    _myLocationPin: pin
    _title: frame.titleLabel
    _note: note

    WindowFrame {
        id: frame
        anchors.centerIn: parent
        width: screen.width - 24
        height: width + 72
        onCloseClicked: screen.Close()

        Item {
            id: map
            x: 14
            y: 34
            width: frame.width - 28
            height: frame.height - 50
            clip: true

            SpriteImage {
                anchors.fill: parent
                sprite: "land"
                fit: SpriteImage.Cover
            }
            Item {
                id: places
                width: map.width
                height: map.height - 24 // long names of alliances need more lines below the lowest wonder

                RowRepeater {
                    id: wonders
                    MiniMapWonder {}
                }
                RoundButton {
                    id: pin
                    width: 40
                    height: 40
                    icon: "map_home"
                }
            }
            LoadingNote {
                id: note
                anchors.fill: parent
                tone: Label.Light
            }
        }
        Frame {
            x: map.x
            y: map.y
            width: map.width
            height: map.height
            frame: "picture"
        }
    }
}
