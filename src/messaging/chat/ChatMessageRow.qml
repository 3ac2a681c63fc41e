import QtQuick
import Client.Messaging
import Client.Ui

UITextChatMessage {
    id: row

    readonly property bool isOwn: kind === UITextChatMessage.Own
    readonly property bool isSaid: isOwn || kind === UITextChatMessage.Others
    readonly property real edge: 60 // where the bubble begins, beside the portrait
    readonly property real room: width - 130 // width for text

    _avatarButton: person
    _avatar: portrait.picture
    _countryFlag: flag
    _sender: sender
    _vipLabel: vip
    _date: date
    _titleLabel: title
    _bubble: bubble
    _body: body
    _translatedBody: translation
    _translateButton: translate
    _announcement: news

    implicitWidth: 450
    implicitHeight: isSaid ? Math.max(58, bubble.y + bubble.height + 10)
                  : kind === UITextChatMessage.Announcement ? news.height + 18 : 0

    // Wraps at the available width, and the bubble adapts to the lines. Binding both ways would be a loop.
    component Words: Paragraph {
        x: effectiveHorizontalAlignment === Text.AlignRight ? parent.width - width : 0
        markup: true
        opensLinks: true
        linkColor: Theme.link
        font.pixelSize: 16
    }

    Item {
        anchors.fill: parent
        visible: row.isSaid

        ButtonControl {
            id: person
            x: row.isOwn ? row.width - 52 : 6
            y: 2
            width: 46
            height: 46
            frame: ""

            Face {
                id: portrait
                anchors.fill: parent
            }
        }

        Row {
            x: row.isOwn ? row.width - row.edge - width - 2 : row.edge + 2
            height: 18
            spacing: 6

            SpriteImage {
                id: flag
                y: 3
                width: 18
                height: 12
            }
            Label {
                id: sender
                width: Math.min(implicitWidth, row.width - 240)
                height: 18
                fontSizeMode: Text.HorizontalFit
                minimumPixelSize: 10
                elide: Text.ElideRight
                verticalAlignment: Text.AlignVCenter
                font.pixelSize: 14
            }
            Label {
                id: vip
                tone: Label.SoftInk
                font.pixelSize: 12
                y: 2
            }
            Label {
                id: date
                tone: Label.SoftInk
                font.pixelSize: 12
                font.weight: Font.Normal
                y: 2
            }
        }
        Label {
            id: title
            x: row.isOwn ? row.width - row.edge - width - 2 : row.edge + 2
            y: 18
            font.pixelSize: 12
        }

        Frame {
            id: bubble
            x: row.isOwn ? row.width - row.edge - width + 6 : row.edge - 6
            y: title.visible ? 36 : 22
            width: Math.max(24, body.contentWidth, translation.contentWidth) + 32
            height: Math.max(34, words.height + 16)

            // Not a Column, which would get its height only in the next frame, after the list has scrolled to its end.
            Item {
                id: words
                x: row.isOwn ? 11 : 19
                y: (bubble.height - height) / 2 - 1
                width: bubble.width - 30
                height: translation.visible ? translation.y + translation.height : body.height

                Words {
                    id: body
                    width: row.room
                }
                Divider {
                    id: line
                    y: body.height + 4
                    width: words.width
                    visible: translation.visible
                }
                Words {
                    id: translation
                    y: line.y + line.height + 4
                    width: row.room
                    font.italic: true
                }
            }
        }
        RoundButton {
            id: translate
            x: bubble.x + bubble.width + 4
            y: bubble.y + 1
            width: 32
            height: 32
            kind: ButtonControl.Plain
            icon: loading ? "spinner" : "chat_language"
        }
    }

    Label {
        id: news
        x: 24
        y: 8
        width: row.width - 48
        visible: row.kind === UITextChatMessage.Announcement
        markup: true
        opensLinks: true
        linkColor: Theme.link
        font.pixelSize: 14
        font.weight: Font.Normal
        tone: Label.SoftInk
        wrapMode: Text.Wrap
        horizontalAlignment: Text.AlignHCenter
    }
}
