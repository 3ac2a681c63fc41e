pragma ComponentBehavior: Bound
import QtQuick
import Client.Marches
import Client.Ui

UIModalSendResources {
    id: screen

    cancelSelection: frame.closeButton
    hideCurrent: false
    _receiver: receiver
    _taxRate: tax
    _duration: duration
    _resourcesLoad: load
    _resourceSliders: sliders
    _actionButton: send

    SheetFrame {
        id: frame
        title: qsTrId("SendResources")
        onCloseClicked: screen.Close()
        spacing: 6

        Label {
            id: receiver
            width: parent.width
            wrapMode: Text.WordWrap
            horizontalAlignment: Text.AlignHCenter
        }
        Item {
            width: parent.width
            height: 22

            Caption {
                id: duration
            }
            Caption {
                id: tax
                x: parent.width - implicitWidth
            }
        }
        RowRepeater {
            id: sliders
            ResourceSlider {
                width: frame.inner
            }
        }
        Label {
            id: load
            width: parent.width
            topPadding: 4
            horizontalAlignment: Text.AlignHCenter
        }
        Button {
            id: send
            width: parent.width
            height: 52
            text: qsTrId("SendResources")
            spends: "resources"
        }
    }
}
