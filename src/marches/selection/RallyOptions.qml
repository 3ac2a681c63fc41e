pragma ComponentBehavior: Bound
import QtQuick
import Client.Marches
import Client.Ui

UIRallyOptionsSelector {
    id: selector

    _times: times
    _troops: troops
    _recommendedTroops: recommended

    signal closeClicked

    visible: false

    WindowFrame {
        anchors.centerIn: parent
        width: selector.width - 32
        height: options.height + 60
        title: qsTrId("Rally")
        onCloseClicked: selector.closeClicked()

        Column {
            id: options
            x: 20
            y: 36
            width: parent.width - 40
            spacing: 8

            Title {
                id: recommended
                width: parent.width
                text: qsTrId("RecommendedTroops")
                horizontalAlignment: Text.AlignHCenter
            }
            Row {
                spacing: 8

                RowRepeater {
                    id: troops
                    ToggleControl {
                        id: choice
                        width: (options.width - 24) / 4
                        height: 84
                        frame: isOn ? "tile-gold" : "tile-plain"

                        SpriteImage {
                            x: (choice.width - 48) / 2
                            y: 8
                            width: 48
                            height: 48
                            sprite: choice.icon
                        }
                        Caption {
                            x: 4
                            y: 58
                            width: choice.width - 8
                            text: choice.text
                            tone: Label.Light
                            edged: true
                            fontSizeMode: Text.HorizontalFit
                            minimumPixelSize: 11
                            horizontalAlignment: Text.AlignHCenter
                        }
                    }
                }
            }
            Title {
                width: parent.width
                topPadding: 8
                text: qsTrId("RallyStartsProgressBar")
                horizontalAlignment: Text.AlignHCenter
            }
            RowRepeater {
                id: times
                Button {
                    width: options.width
                    height: 44
                }
            }
        }
    }
}
