import QtQuick
import Client.Account
import Client.Items
import Client.Ui

UIModalChangePlayerName {
    id: panel

    _currentName: current
    _toSetName: field
    _remainingChars: left
    _action: action
    implicitHeight: rows.y + rows.height

    Column {
        id: rows
        y: 16
        width: panel.width
        spacing: 12

        Title {
            id: current
            width: parent.width
            fontSizeMode: Text.HorizontalFit
            minimumPixelSize: 13
            horizontalAlignment: Text.AlignHCenter
        }
        InputField {
            id: field
            x: 40
            width: parent.width - 80

            Label {
                id: left
                x: field.width - width - 12
                height: field.height
                tone: Label.SoftInk
                font.pixelSize: 14
                verticalAlignment: Text.AlignVCenter
            }
        }
        Caption {
            width: parent.width
            text: qsTrId("UserChangeNameDescription")
            wrapMode: Text.Wrap
            horizontalAlignment: Text.AlignHCenter
        }
        Card {
            width: parent.width
            height: action.height + 24

            ItemAction {
                id: action
                x: 8
                y: 12
                width: parent.width - 16
            }
        }
    }
}
