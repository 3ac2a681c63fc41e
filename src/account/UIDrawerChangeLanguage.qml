import QtQuick
import Client.Account
import Client.Ui

UIDrawerChangeLanguage {
    id: drawer

    readonly property Item group: gameList.visible ? gameGroup : chatGroup

    _title: frame.titleLabel
    _closeButton: frame.closeButton
    cancelSelection: frame.closeButton
    _gameLanguages: gameList
    _chatLanguages: chatList
    _gameGroup: gameGroup
    _chatGroup: chatGroup
    _languageButton: Component {
        Button {
            width: 189
            kind: ButtonControl.Plain
        }
    }

    WindowFrame {
        id: frame
        x: 8
        y: drawer.height - height - 8
        width: drawer.width - 16
        height: Math.min(drawer.height - 72, drawer.group.height + 80)

        Flickable {
            id: gameList
            anchors.fill: parent
            anchors.topMargin: 48
            anchors.bottomMargin: 24
            contentHeight: gameGroup.height
            clip: true

            Flow {
                id: gameGroup
                x: 24
                width: parent.width - 24
                spacing: 8
            }
        }
        Flickable {
            id: chatList
            anchors.fill: gameList
            contentHeight: chatGroup.height
            clip: true

            Flow {
                id: chatGroup
                x: 24
                width: parent.width - 24
                spacing: 8
            }
        }
    }
}
