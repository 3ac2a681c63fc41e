import QtQuick
import Client.City

CityView {
    _ground: ground
    _tile: tile
    _shop: shop
    _traffic: traffic
    _smoke: smoke
    _plates: plates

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
        CityScenery {
            id: smoke
            z: 10000
            above: true
        }
        Item {
            id: plates
            z: 10001
        }
    }
}
