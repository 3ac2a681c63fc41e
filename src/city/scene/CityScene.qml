import QtQuick
import Client.City

CityView {
    _ground: ground
    _tile: tile
    _shop: shop
    _traffic: traffic
    _plates: plates
    _snow: snow
    _herald: herald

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
    CityHerald {
        // Moves with the ground, but no snow falls in front of its texts.
        id: herald
        x: ground.x
        y: ground.y
        scale: ground.scale
        transformOrigin: Item.TopLeft
    }
}
