pragma ComponentBehavior: Bound
import QtQuick
import Client.Account
import Client.Ui

UIModalSetCountry {
    id: screen

    hideCurrent: false
    cancelSelection: frame.closeButton
    _scroller: grid

    PageFrame {
        id: frame
        title: qsTrId("ChooseFlag")
        onCloseClicked: screen.Close()

        ScrollGrid {
            id: grid
            x: 20
            y: 36
            width: frame.width - 40
            height: frame.height - y - 20
            tileWidth: 86
            tileHeight: 110
            gap: 8
            delegate: ButtonControl {
                id: tile
                shape: "tile-"
                kind: ButtonControl.Plain

                SpriteImage {
                    anchors.horizontalCenter: parent.horizontalCenter
                    y: 8
                    width: 60
                    height: 42
                    sprite: tile.loading ? "spinner" : tile.icon
                    spinning: tile.loading
                }
                Label {
                    x: 3
                    y: 50
                    width: parent.width - 6
                    height: 58
                    text: tile.text
                    tone: Label.Light
                    edged: true
                    font.pixelSize: 13
                    lineHeight: 0.85
                    wrapMode: Text.WordWrap
                    fontSizeMode: Text.Fit
                    minimumPixelSize: 11
                    elide: Text.ElideRight
                    horizontalAlignment: Text.AlignHCenter
                    verticalAlignment: Text.AlignVCenter
                }
            }
        }
    }
}
