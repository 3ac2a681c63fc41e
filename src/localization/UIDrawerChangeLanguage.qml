import QtQuick
import Client.Localization
import Client.Ui

ChangeLanguageScreen {
    id: drawer

    _title: title
    _gameLanguages: gameLanguages
    _chatLanguages: chatLanguages
    _gameGroup: gameGroup
    _chatGroup: chatGroup
    _languageButton: Component {
        Button {
            width: 189
            kind: ButtonControl.Plain
        }
    }
    _closeButton: close
    cancelSelection: close

    Panel {
        id: panel
        anchors { left: parent.left; right: parent.right; bottom: parent.bottom; margins: 8 }
        height: Math.min(parent.height - 96, 80 + (gameLanguages.visible ? gameGroup : chatGroup).height + 16)

        Title {
            id: title
            anchors { left: parent.left; leftMargin: 24; verticalCenter: close.verticalCenter }
        }
        Button {
            id: close
            anchors { right: parent.right; top: parent.top; margins: 16 }
            width: 48
            icon: "close"
            kind: ButtonControl.Plain
        }

        Flickable {
            id: gameLanguages
            anchors { fill: parent; topMargin: 80; bottomMargin: 16 }
            contentHeight: gameGroup.height
            clip: true
            Flow { id: gameGroup; x: 24; width: parent.width - 32; spacing: 8 }
        }
        Flickable {
            id: chatLanguages
            anchors { fill: parent; topMargin: 80; bottomMargin: 16 }
            contentHeight: chatGroup.height
            clip: true
            Flow { id: chatGroup; x: 24; width: parent.width - 32; spacing: 8 }
        }
    }
}
