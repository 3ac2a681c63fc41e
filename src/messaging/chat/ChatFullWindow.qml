import QtQuick
import Client.Messaging
import Client.Ui

ChatFullWindow {
    id: chat

    anchors.fill: parent
    _closeButton: close
    _personalizeButton: personalize
    _tabs: rooms
    _changeLanguageButton: language
    _changeLanguageLabel: languageName
    _messages: messages
    _loader: spinner
    _advice: advice
    _retryButton: retry
    _chatArrow: arrow
    _messageInput: input
    _sendButton: send

    // Covers the whole screen; its edges lie behind notches and system bars.
    Frame {
        anchors.fill: parent
        anchors.margins: -112
        frame: "window"
        solid: true
    }
    Frame {
        x: -4
        y: -100
        width: chat.width + 8
        height: 156
        frame: "wood"
        solid: true
    }
    TabBar {
        id: rooms
        x: 8
        y: 10
        width: chat.width - 112
    }
    RoundButton {
        id: personalize
        x: chat.width - 96
        y: 6
        width: 40
        height: 40
        kind: ButtonControl.Plain
        icon: "edit"
    }
    RoundButton {
        id: close
        x: chat.width - 48
        y: 6
        width: 40
        height: 40
        kind: ButtonControl.Red
        icon: "close"
    }

    ButtonControl {
        id: language
        x: 8
        y: 60
        width: chat.width - 16
        height: 34
        frame: "card"

        SpriteImage {
            x: 8
            y: 4
            width: 24
            height: 24
            sprite: "chat_language"
            tint: Theme.softInk
        }
        Label {
            id: languageName
            x: 40
            width: parent.width - 80
            height: 32
            font.pixelSize: 14
            elide: Text.ElideRight
            verticalAlignment: Text.AlignVCenter
        }
        SpriteImage {
            x: parent.width - 28
            y: 8
            width: 16
            height: 16
            sprite: "next"
            tint: Theme.softInk
        }
    }

    Item {
        id: space
        y: language.visible ? 98 : 58
        width: chat.width
        height: foot.y - y + 4

        ScrollList {
            id: messages
            y: space.height - height // a few messages stand next to the input field
            width: space.width
            height: Math.min(space.height, contentHeight + topMargin)
            topMargin: 8
            spacing: 0
            followsEnd: true
            delegate: ChatMessageRow {}
        }
    }
    Spinner {
        id: spinner
        anchors.centerIn: space
        width: 48
        height: 48
    }
    Column {
        anchors.centerIn: space
        width: chat.width - 96
        spacing: 12
        visible: !spinner.visible

        Paragraph {
            id: advice
            width: parent.width
            tone: Label.SoftInk
            horizontalAlignment: Text.AlignHCenter
        }
        Button {
            id: retry
            anchors.horizontalCenter: parent.horizontalCenter
            width: 180
            kind: ButtonControl.Plain
            text: qsTrId("TryAgain")
        }
    }

    ButtonControl {
        id: arrow
        x: chat.width - 60
        y: foot.y - 56
        width: 44
        height: 44
        visible: chat.unseen > 0
        shape: "round-"
        kind: ButtonControl.Gold

        SpriteImage {
            anchors.centerIn: parent
            width: 22
            height: 22
            rotation: 90
            sprite: "next"
        }
        Badge {
            x: 28
            y: -6
            text: chat.unseen
        }
    }

    Frame {
        id: foot
        x: -4
        y: chat.height - input.height - 16
        width: chat.width + 8
        height: input.height + 116
        frame: "wood"
        solid: true
    }
    TextArea {
        id: input
        x: 8
        y: foot.y + 8
        width: chat.width - 72
        height: Math.min(116, Math.max(48, textHeight + 24))
        placeholder: qsTrId("MessageSystemWriteBody")
        maximumLength: 500
        showsLength: text.length > 400
        enterButton: send
    }
    RoundButton {
        id: send
        x: chat.width - 56
        y: chat.height - 56
        kind: ButtonControl.Green
        icon: loading ? "spinner" : "next"
        dimmed: input.text === ""
    }
}
