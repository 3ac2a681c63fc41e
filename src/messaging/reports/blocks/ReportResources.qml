pragma ComponentBehavior: Bound
import QtQuick
import Client.Messaging
import Client.Ui

UIReportComponentResources {
    id: block

    _header: header
    _resources: resources

    implicitWidth: 360
    implicitHeight: header.height + cells.height + 10

    ListHeader {
        id: header
        width: block.width
    }
    Row {
        id: cells
        y: header.height + 8
        width: block.width
        spacing: 6

        RowRepeater {
            id: resources

            ButtonControl {
                id: resource
                width: (cells.width - 4 * cells.spacing) / 5
                height: 76
                frame: "tile-plain"

                SpriteImage {
                    x: (resource.width - width) / 2
                    y: 6
                    width: 42
                    height: 42
                    sprite: resource.icon
                }
                Label {
                    x: 4
                    y: 50
                    width: resource.width - 8
                    text: resource.text
                    tone: Label.Light
                    edged: true
                    font.pixelSize: 15
                    fontSizeMode: Text.HorizontalFit
                    minimumPixelSize: 11
                    horizontalAlignment: Text.AlignHCenter
                }
            }
        }
    }
}
