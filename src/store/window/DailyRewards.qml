import QtQuick
import Client.Items
import Client.Store
import Client.Ui

UIDailyRewards {
    id: card

    _description: description
    _itemDisplay: item
    _handedOver: flying
    _glory: glory
    _collectButton: collect
    _watchAdButton: watch
    implicitWidth: 386
    implicitHeight: 120

    Card {
        anchors.fill: parent
    }
    ItemTile {
        id: item
        x: 12
        y: 12
        width: 96
        height: 96
    }
    Label {
        id: description
        x: 120
        y: 12
        width: card.width - x - 12
        height: collect.visible ? 44 : 96
        wrapMode: Text.WordWrap
        fontSizeMode: Text.Fit
        minimumPixelSize: 12
        verticalAlignment: Text.AlignVCenter
    }
    Button {
        id: collect
        x: 120
        y: card.height - height - 12
        width: (card.width - x - 20) / 2
        kind: ButtonControl.Green
        sound: ButtonControl.Reward
        text: qsTrId("Collect")
    }
    Button {
        id: watch
        x: collect.x + collect.width + 8
        y: collect.y
        width: collect.width
        kind: ButtonControl.Purple
        icon: "video"
        text: "×2"
    }
    Glory {
        id: glory
        anchors.centerIn: card
        width: 280
        height: 280
    }
    ItemTile {
        id: flying
        y: item.y
        width: item.width
        height: item.height
        visible: false
    }
}
