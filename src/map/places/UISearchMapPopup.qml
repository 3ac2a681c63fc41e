pragma ComponentBehavior: Bound
import QtQuick
import Client.Map
import Client.Ui

UISearchMapPopup {
    id: screen

    layerPriority: ScreenManager.Low // the map around it stays usable
    cancelSelection: frame.closeButton
    _elements: elements
    _searchElementDescription: frame.titleLabel
    _sliderValue: value
    _searchResource: resource
    _searchOnMap: form
    _level: level
    _search: search

    component Kind: UISearchMapElement {
        id: element
        oneOfMany: true
        width: (elements.width - 8 * elements.spacing) / 9
        height: width + 4
        frame: isOn ? "tile-gold" : "tile-plain"

        SpriteImage {
            anchors.fill: parent
            anchors.margins: 5
            fit: SpriteImage.Cover
            sprite: element.icon
        }
    }

    WindowFrame {
        id: frame
        x: 8
        y: screen.height - height - 8
        width: screen.width - 16
        height: sheet.y + sheet.height + 20
        onCloseClicked: screen.Close()

        Row {
            id: elements
            x: 16
            y: 36
            width: frame.width - 32
            spacing: 4

            Kind { resource: 8; icon: "map_dragon"; description: qsTrId("SearchMapMonsters") }
            Kind { resource: 9; icon: "map_fort"; description: qsTrId("SearchMapMonsterForts") }
            Kind { resource: 4; icon: "food_l"; description: qsTrId("SearchMapFood") }
            Kind { resource: 2; icon: "wood_l"; description: qsTrId("SearchMapWood") }
            Kind { resource: 1; icon: "stone_l"; description: qsTrId("SearchMapStone") }
            Kind { resource: 3; icon: "iron_l"; description: qsTrId("SearchMapIron") }
            Kind { resource: 5; icon: "silver_l"; description: qsTrId("SearchMapSilver") }
            Kind { resource: 6; icon: "gold_l"; description: qsTrId("SearchMapGold") }
            Kind { resource: 7; icon: "map_coordinates"; description: qsTrId("SearchMapCoordinates") }
        }
        Item {
            id: sheet
            x: 20
            y: elements.y + elements.height + 12
            width: frame.width - 40
            height: form.visible ? form.height : resource.height

            CoordinatesForm {
                id: form
                width: parent.width
            }
            Column {
                id: resource
                width: parent.width
                spacing: 8

                Label {
                    id: value
                    width: parent.width
                    horizontalAlignment: Text.AlignHCenter
                }
                AmountPicker {
                    id: level
                    width: parent.width
                }
                Button {
                    id: search
                    anchors.horizontalCenter: parent.horizontalCenter
                    width: 200
                    icon: "map_search"
                    text: qsTrId("SearchMapButton")
                }
            }
        }
    }
}
