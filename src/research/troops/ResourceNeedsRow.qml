pragma ComponentBehavior: Bound
import QtQuick
import Client.Research
import Client.Ui

ResourceNeeds {
    id: needs

    _resourceHelpers: plates
    implicitWidth: 386
    implicitHeight: 40

    Row {
        anchors.horizontalCenter: parent.horizontalCenter
        spacing: 4

        RowRepeater {
            id: plates

            UIResourceHelper {
                id: plate

                _resourceLabel: amount
                width: (needs.width + 4) / Math.max(3, plates.count) - 4
                height: 40
                frame: "card"

                SpriteImage {
                    x: 3
                    y: (plate.height - height) / 2
                    width: plates.count > 3 ? 22 : 28
                    height: width
                    sprite: plate.icon
                }
                Label {
                    id: amount
                    x: plates.count > 3 ? 26 : 34
                    width: plate.width - x - 4
                    height: 40
                    font.pixelSize: plates.count > 3 ? 13 : 14
                    fontSizeMode: Text.HorizontalFit
                    minimumPixelSize: 11
                    horizontalAlignment: Text.AlignHCenter
                    verticalAlignment: Text.AlignVCenter
                }
            }
        }
    }
}
