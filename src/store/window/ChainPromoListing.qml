pragma ComponentBehavior: Bound
import QtQuick
import Client.Items
import Client.Store
import Client.Ui

UIComponentChainPromoListing {
    id: row

    _items: items
    _ribbon: ribbon
    _actionButton: action
    _lock: lock
    _checkmark: done
    _links: links
    implicitHeight: card.height + 22

    Item {
        id: links
        y: card.height - 9

        Repeater {
            model: 2
            SpriteImage {
                required property int index
                x: row.width / 4 * (1 + 2 * index) - width / 2
                width: 40
                height: 40
                sprite: "deal_chain"
            }
        }
    }
    Card {
        id: card
        width: row.width
        height: Math.max(96, tiles.height + 24)
    }
    Flow {
        id: tiles
        x: 12
        y: (card.height - height) / 2
        width: action.x - x - 8
        spacing: 6

        RowRepeater {
            id: items
            ItemTile {
                width: 58
                height: 58
            }
        }
    }
    Label {
        id: ribbon
        x: action.x
        y: action.y - 26
        width: action.width
        tone: Label.Ready
        fontSizeMode: Text.HorizontalFit
        minimumPixelSize: 11
        horizontalAlignment: Text.AlignHCenter
    }
    Button {
        id: action
        x: row.width - width - 10
        y: (card.height - height) / 2 + 12
        width: 104
        sound: kind === ButtonControl.Green ? ButtonControl.Reward : ButtonControl.Tap // green claims
    }
    SpriteImage {
        id: lock
        x: action.x + action.width - 22
        y: action.y + action.height - 20
        width: 28
        height: 28
        sprite: "locked_building_indicator"
    }
    SpriteImage {
        id: done
        x: action.x + (action.width - width) / 2
        y: (card.height - height) / 2
        width: 48
        height: 48
        sprite: "check_dropshadow"
    }
}
