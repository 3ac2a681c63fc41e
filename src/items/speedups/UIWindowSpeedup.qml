import QtQuick
import Client.Items
import Client.Ui

UIWindowSpeedup {
    id: screen

    cancelSelection: frame.closeButton
    _uiSpeedUpItemsHelper: list
    _timerDisplay: timer
    _nothing: nothing

    PageFrame {
        id: frame
        content: list.y + (nothing.visible ? nothing.height : list.contentHeight) + 20
        title: qsTrId("SpeedUps")
        onCloseClicked: screen.Close()

        UISpeedupQueueTimer {
            id: timer
            x: 20
            y: 40
            width: frame.width - 40
            height: 72
            _queueTimerProgressBar: bar
            _queueTimerIcon: icon
            _queueTimerDescriptionLabel: description
            _speedUpFx: shine

            SpriteImage {
                id: icon
                width: 64
                height: 64
            }
            Label {
                id: description
                x: 72
                y: 6
                width: parent.width - x
                fontSizeMode: Text.HorizontalFit
                minimumPixelSize: 12
                elide: Text.ElideRight
            }
            ProgressBar {
                id: bar
                x: 72
                y: 32
                width: parent.width - x
                height: 28
            }
            Frame {
                id: shine
                anchors.fill: bar
                frame: "fill-gold"
                opacity: 0.5
            }
        }
        ScrollList {
            id: list
            x: 20
            y: 120
            width: frame.width - 40
            height: frame.height - 140
            delegate: SpeedUpRow {}
        }
        Label {
            id: nothing
            x: 44
            y: list.y
            width: frame.width - 88
            height: implicitHeight + 48
            text: qsTrId("InventoryEmpty")
            wrapMode: Text.Wrap
            horizontalAlignment: Text.AlignHCenter
            verticalAlignment: Text.AlignVCenter
        }
    }
}
