import QtQuick
import Client.Quests
import Client.Ui

UIModalChapterBook {
    id: screen

    cancelSelection: frame.closeButton
    _chapterTitle: frame.titleLabel
    _chapterNumber: number
    _header: header
    _adviser: adviser.picture
    _chestButton: chest
    _chestTitle: chestTitle
    _scroller: list
    onTurned: turn.restart()

    PageFrame {
        id: frame
        content: list.y + list.contentHeight + 20
        onCloseClicked: screen.Close()

        Jump {
            id: turn
            who: top
            size: 1.06
        }
        Frame {
            id: top
            x: 20
            y: 34
            width: frame.width - 40
            height: 136
            frame: "picture"

            SpriteImage {
                id: header
                anchors.fill: parent
                anchors.margins: 4
                fit: SpriteImage.Cover
                clip: true
            }
            Face {
                id: adviser
                x: 8
                y: parent.height - height - 6
                width: 64
                height: 64
            }
            Frame {
                x: 78
                y: parent.height - height - 8
                width: number.implicitWidth + 28
                height: 32
                frame: "plate"

                Label {
                    id: number
                    anchors.centerIn: parent
                    tone: Label.Gold
                }
            }
        }
        Panel {
            id: end
            x: 20
            y: top.y + top.height + 6
            width: frame.width - 40
            height: 84

            Rectangle {
                id: glow
                x: 10
                y: 6
                width: 72
                height: 72
                visible: screen.canOpenChest
                color: Theme.gold
                radius: 36
                onVisibleChanged: if (visible) ready.restart()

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
            ButtonControl {
                id: chest
                anchors.fill: parent
                frame: ""
                haptics: true

                Jump {
                    id: ready
                    who: picture
                }
                SpriteImage {
                    id: picture
                    x: 12
                    y: 8
                    width: 68
                    height: 68
                    sprite: chest.loading ? "spinner" : "chapter_chest"
                    spinning: chest.loading
                }
                Label {
                    id: chestTitle
                    x: 94
                    y: 12
                    width: end.width - x - 12
                    fontSizeMode: Text.HorizontalFit
                    minimumPixelSize: 12
                    elide: Text.ElideRight
                    horizontalAlignment: Text.AlignLeft
                }
                Paragraph {
                    x: 94
                    y: 34
                    width: end.width - x - 12
                    height: 42
                    visible: !screen.canOpenChest
                    text: qsTrId("ChapterBookChapterRewardDescription")
                    font.pixelSize: 14
                    fontSizeMode: Text.Fit
                    minimumPixelSize: 11
                }
                Frame {
                    x: 94
                    y: 36
                    width: 130
                    height: 38
                    visible: screen.canOpenChest
                    frame: "button-green"

                    Label {
                        anchors.centerIn: parent
                        tone: Label.Light
                        text: qsTrId("OpenButton")
                    }
                }
            }
        }
        ScrollList {
            id: list
            x: 20
            y: end.y + end.height + 8
            width: frame.width - 40
            height: frame.height - 20 - y
            delegate: ChapterTaskRow {}
        }
    }
}
