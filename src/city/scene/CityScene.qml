import QtQuick
import Client.City

CityView {
    _ground: ground
    _tile: tile
    _shop: shop
    _traffic: traffic
    _plates: plates
    _snow: snow

    Component {
        id: tile
        CityTile {}
    }
    Component {
        id: shop
        CityShop {}
    }
    Item {
        id: ground

        CityScenery {
            id: traffic
            z: -1
        }
        Item {
            id: plates
            z: 10000
        }
    }
    SnowFX {
        id: snow
        anchors.fill: parent
    }
}
