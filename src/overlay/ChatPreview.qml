pragma ComponentBehavior: Bound
import QtQuick
import Client.Overlay
import Client.Ui

ChatPreviewWindow {
    id: chat

    _notificationBubble: unread
    implicitHeight: 46

    Frame {
        x: -14
        width: chat.width + 28
        height: chat.height + 14 // its lower edge is behind the menu
        frame: "plate"
        solid: true
    }

    ListView {
        id: pages
        anchors.fill: parent
        orientation: ListView.Horizontal
        maximumFlickVelocity: 0 // it glides to a page by itself
        highlightRangeMode: ListView.StrictlyEnforceRange
        preferredHighlightBegin: 0
        preferredHighlightEnd: width
        highlightMoveDuration: 0 // only swipes are animated, not changes by the game
        boundsBehavior: Flickable.DragOverBounds
        cacheBuffer: 0
        clip: true
        model: ["alliance", "kingdom_view_icon", "chat_language"]
        currentIndex: chat.currentScreen
        // The list doesn't scroll to the room of the last session by itself.
        Component.onCompleted: positionViewAtIndex(currentIndex, ListView.Beginning)
        // The room changes after a quarter of the page. Qt's own snapping would change it after 30 px.
        onDragStarted: glide.complete()
        onDragEnded: {
            // Qt returns from beyond the ends.
            if (chat.currentScreen === 0 && atXBeginning || chat.currentScreen === count - 1 && atXEnd) return;
            const swiped = (contentX - originX) / width - chat.currentScreen;
            glide.from = contentX;
            if (Math.abs(swiped) >= 0.25) chat.SwipeTo(chat.currentScreen + Math.sign(swiped));
            glide.to = originX + chat.currentScreen * width;
            glide.start();
        }

        NumberAnimation {
            id: glide
            target: pages
            property: "contentX"
            duration: 300
            easing.type: Easing.OutQuad
        }

        delegate: ChatPreviewScreen {
            id: page

            required property int index
            required property string modelData

            room: index
            _button: door
            _textDisplay: words
            _loader: spinner
            width: pages.width
            height: pages.height

            ButtonControl {
                id: door
                anchors.fill: parent
                frame: ""

                SpriteImage {
                    x: 35
                    y: 1
                    width: 26
                    height: 26
                    sprite: page.modelData
                }
                Label {
                    id: words
                    x: 96
                    width: door.width - x - 12
                    height: door.height
                    markup: true
                    linkColor: Theme.gold
                    font.pixelSize: 14
                    font.weight: Font.Normal
                    lineHeight: 0.95
                    wrapMode: text.includes("<br>") ? Text.NoWrap : Text.Wrap // two messages have one line each
                    fontSizeMode: wrapMode === Text.NoWrap ? Text.HorizontalFit : Text.FixedSize
                    minimumPixelSize: 11
                    maximumLineCount: 2
                    clip: true
                    elide: Text.ElideRight
                    verticalAlignment: Text.AlignVCenter
                }
                Spinner {
                    id: spinner
                    x: 96
                    y: 9
                    width: 28
                    height: 28
                }
            }
        }
    }

    Row {
        x: 48 - width / 2
        y: 29
        spacing: 4

        Repeater {
            model: pages.count

            Rectangle {
                required property int index
                width: 5
                height: 5
                radius: 2.5
                color: index === chat.currentScreen ? Theme.gold : Theme.softLight
                opacity: index === chat.currentScreen ? 1 : 0.5
            }
        }
    }
    RedDot {
        id: unread
        x: 56
        y: -3
    }
}
