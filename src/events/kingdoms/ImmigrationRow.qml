import QtQuick
import Client.Events
import Client.Ui

UIEventImmigrationListing {
    id: row

    _kingdomName: name
    _kingdomStatus: state
    _topKingdomIndicator: crown
    _immigrateButton: move
    implicitHeight: 68

    Card {
        anchors.fill: parent
    }
    SpriteImage {
        id: crown
        x: 10
        y: 12
        width: 44
        height: 44
        sprite: "VIP_market_indicator"
    }
    SpriteImage {
        anchors.fill: crown
        visible: !crown.visible
        sprite: "castleSkin"
    }
    Label {
        id: name
        x: 64
        y: 10
        width: move.x - x - 8
        fontSizeMode: Text.HorizontalFit
        minimumPixelSize: 11
        elide: Text.ElideRight
        horizontalAlignment: Text.AlignLeft
    }
    Caption {
        id: state
        x: 64
        y: 36
        width: name.width
        elide: Text.ElideRight
    }
    Button {
        id: move
        x: row.width - width - 10
        y: 10
        width: 128
        kind: ButtonControl.Green
        text: qsTrId("ImmigrateButton")
    }
}
