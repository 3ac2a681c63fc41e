import QtQuick
import Client.Messaging
import Client.Ui

UIMailConversationView {
    id: view

    _avatar: avatar.picture
    _title: title
    _subtitle: members
    _date: date
    _count: count
    _previousButton: previous
    _nextButton: next
    _messages: messages
    _replyArea: reply
    _replyField: field
    _replyButton: send

    Card {
        id: header
        width: view.width
        height: date.y + 27

        RoundButton {
            id: previous
            x: 8
            y: 24
            width: 36
            height: 36
            icon: "back"
        }
        Face {
            id: avatar
            x: 52
            y: 16
            width: 52
            height: 52
        }
        Label {
            id: title
            x: 112
            y: 4
            width: header.width - x - 52
            height: Math.max(31, implicitHeight) // a long subject takes several lines
            markup: true
            wrapMode: Text.Wrap
            font.pixelSize: text.length > 20 ? 13 : 16
            verticalAlignment: Text.AlignVCenter
        }
        Label {
            id: members
            x: 112
            y: title.y + title.height
            width: title.width
            markup: true
            tone: Label.SoftInk
            font.pixelSize: 14
            wrapMode: Text.Wrap
            maximumLineCount: 4
            elide: Text.ElideRight
        }
        Caption {
            id: date
            x: 112
            y: members.y + members.height + 4
        }
        SpriteImage {
            x: count.x - 20
            y: date.y
            width: 16
            height: 16
            sprite: "mail"
        }
        Caption {
            id: count
            x: next.x - 8 - width
            y: date.y
        }
        RoundButton {
            id: next
            x: header.width - 44
            y: 24
            width: 36
            height: 36
            icon: "next"
        }
    }
    ScrollList {
        id: messages
        y: header.height + 8
        width: view.width
        height: view.height - y - (reply.visible ? reply.height + 8 : 0)
        clip: true
        followsEnd: true
        delegate: ConversationMessage {}
    }
    Item {
        id: reply
        y: view.height - height
        width: view.width
        height: 96

        TextArea {
            id: field
            width: reply.width - 60
            height: reply.height
            maximumLength: 1000
        }
        RoundButton {
            id: send
            x: reply.width - 50
            y: 23
            width: 50
            height: 50
            kind: ButtonControl.Green
            icon: "mail"
        }
    }
}
