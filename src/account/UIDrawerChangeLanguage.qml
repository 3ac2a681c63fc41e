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

        ScrollArea {
            id: gameList
            x: 24
            y: 48
            width: frame.width - 48
            height: frame.height - 72

            Flow {
                id: gameGroup
                width: parent.width
                spacing: 8
            }
        }
        ScrollArea {
            id: chatList
            anchors.fill: gameList

            Flow {
                id: chatGroup
                width: parent.width
                spacing: 8
            }
        }
    }
}
