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

    WindowFrame {
        id: frame
        anchors.centerIn: parent
        width: screen.width - 24
        height: column.height + 68
        title: qsTrId("SendResources")
        onCloseClicked: screen.Close()

        Column {
            id: column
            x: 20
            y: 40
            width: frame.width - 40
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
                    width: column.width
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
            }
        }
    }
}
