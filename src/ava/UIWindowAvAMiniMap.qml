pragma ComponentBehavior: Bound
import QtQuick
import Client.Ava
import Client.Ui

UIWindowAvAMiniMap {
    id: screen

    cancelSelection: frame.closeButton
    _title: frame.titleLabel
    _mapZone: map
    _markers: markers
    _playerMarker: pin
    _note: note
    _namesButton: names
    _pointsButton: points
    _statusButton: score

    PageFrame {
        id: frame
        // The height for the score, the map and the switches. Without the score, the switches stay where they are.
        content: 140 + bounds.width * 8 / 5 + 8 + switches.height + 20
        onCloseClicked: screen.Close()

        ScoreBoard {
            x: 14
            y: 34
            width: frame.width - 28
            visible: score.isOn
        }
        // The arena's aspect ratio is 5:8.
        Item {
            id: bounds
            x: 14
            y: score.isOn ? 140 : 34
            width: frame.width - 28
            height: switches.y - y - 8

            Item {
                id: map
                anchors.centerIn: parent
                width: Math.min(bounds.width, bounds.height * 5 / 8)
                height: width * 8 / 5

                SpriteImage {
                    anchors.fill: parent
                    sprite: "battlefield"
                    fit: SpriteImage.Cover
                }
                Frame {
                    anchors.fill: parent
                    frame: "picture"
                }
                RowRepeater {
                    id: markers
                    MiniMapMarker {}
                }
                SpriteImage {
                    id: pin
                    width: 34
                    height: 34
                    sprite: "map_home"
                }
                LoadingNote {
                    id: note
                    anchors.fill: parent
                    tone: Label.Light
                }
            }
        }
        Row {
            id: switches
            x: 18
            y: frame.height - height - 20
            width: frame.width - 36
            spacing: 8

            CheckBox {
                id: names
                width: (switches.width - 16) / 3
                text: qsTrId("MinimapShowNames")
            }
            CheckBox {
                id: points
                width: names.width
                text: qsTrId("Points")
            }
            CheckBox {
                id: score
                width: names.width
                text: qsTrId("MinimapShowScore")
            }
        }
    }
}
