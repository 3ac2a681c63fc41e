pragma ComponentBehavior: Bound
import QtQuick
import Client.Ui

// A bar of points with the chests that they open. C++ fills the chests, each a ChestButton.
Panel {
    id: panel

    readonly property Label pointsLabel: points
    readonly property ProgressBar pointsBar: bar
    readonly property RowRepeater chestRows: chests

    implicitWidth: 386
    implicitHeight: chests.count > 0 ? 112 : 64

    Label {
        id: points
        x: 14
        y: 6
        width: parent.width - 28
        horizontalAlignment: Text.AlignLeft
    }
    Flickable { // for more chests than have room side by side
        id: area
        anchors.fill: parent
        anchors.leftMargin: 8
        anchors.rightMargin: 8
        contentWidth: Math.max(width, chests.count * 58 + 12)
        interactive: contentWidth > width
        clip: interactive
        flickableDirection: Flickable.HorizontalFlick
        pressDelay: 50
        onContentWidthChanged: showReached()
        onVisibleChanged: if (visible) showReached() // closed windows return all their lists to the start
        onMovementStarted: isPlayers = true

        property bool isPlayers: false // the player has scrolled since then

        function showReached() {
            isPlayers = false;
            contentX = Math.max(0, Math.min(bar.width * bar.fillAmount - width / 2, contentWidth - width));
        }

        ProgressBar {
            id: bar
            x: 6
            y: panel.height - 34
            width: area.contentWidth - 12
            kind: ProgressBarControl.Gold
            onFillAmountChanged: if (!area.isPlayers) area.showReached()
        }
        RowRepeater {
            id: chests

            delegate: ChestControl {
                id: chest

                readonly property bool isReady: canCollect
                x: bar.x + (bar.width - 22) * place - width / 2 // so that the last number ends within the bar
                y: 26
                width: 52
                height: 76
                haptics: true
                frame: ""
                onIsReadyChanged: jump.restart() // also when it has been collected

                Jump {
                    id: jump
                    who: picture
                }
                Rectangle {
                    id: glow
                    x: (chest.width - width) / 2
                    y: 1
                    width: 50
                    height: 50
                    visible: chest.canCollect
                    color: Theme.gold
                    radius: 25

                    SequentialAnimation on opacity {
                        running: glow.visible
                        loops: Animation.Infinite

                        NumberAnimation {
                            from: 0.3
                            to: 0.9
                            duration: 700
                        }
                        NumberAnimation {
                            from: 0.9
                            to: 0.3
                            duration: 700
                        }
                    }
                }
                SpriteImage {
                    id: picture
                    x: 2
                    y: 2
                    width: 48
                    height: 48
                    sprite: chest.loading ? "spinner" : chest.icon
                    spinning: chest.loading
                    opacity: chest.isCollected ? 0.6 : 1
                }
                Frame {
                    x: chest.width - width + 2
                    y: 32
                    width: Math.min(amount.implicitWidth + 12, chest.width + 2)
                    height: 20
                    visible: chest.amount !== ""
                    frame: "count"

                    Label {
                        id: amount
                        anchors.centerIn: parent
                        width: parent.width - 8
                        text: chest.amount
                        tone: Label.Light
                        font.pixelSize: 14
                        fontSizeMode: Text.HorizontalFit
                        minimumPixelSize: 9
                        horizontalAlignment: Text.AlignHCenter
                    }
                }
                Label {
                    y: 53
                    width: chest.width
                    height: 18
                    text: chest.text
                    tone: Label.Light
                    edged: true
                    font.pixelSize: 14
                    horizontalAlignment: Text.AlignHCenter
                    verticalAlignment: Text.AlignVCenter
                }
            }
        }
    }
}
