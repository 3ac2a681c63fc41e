pragma ComponentBehavior: Bound
import QtQuick
import Client.Alliances
import Client.App
import Client.Bonuses
import Client.Commanders
import Client.Items
import Client.Research
import Client.Ui

WidgetSheet {
    id: screen

    cancelSelection: frame.closeButton
    _tabs: tabs
    _values: values
    _bonuses: bonuses
    _comparison: comparison
    _header: header
    _amount: amount
    _countdown: countdown
    _players: players
    _items: items
    _notices: notices
    _commanders: commanders
    _members: members
    _troops: troops

    WindowFrame {
        id: frame
        anchors.centerIn: parent
        width: screen.width - 24
        height: screen.height - 80
        title: "Widgets"
        onCloseClicked: screen.Close()

        TabBar {
            id: tabs
            x: 20
            y: 36
            width: frame.width - 40
        }

        ScrollArea {
            x: 20
            y: 88
            width: frame.width - 40
            height: frame.height - 108
            visible: tabs.current === 0

            ListHeader {
                id: header
                width: parent.width
            }
            Card {
                width: parent.width
                height: lines.height + 8

                Column {
                    id: lines
                    y: 4
                    width: parent.width

                    RowRepeater {
                        id: values
                        ValueRow {
                            width: lines.width
                        }
                    }
                }
            }
            AmountPicker {
                id: amount
                width: parent.width
            }
            Foldout {
                width: parent.width
                title: "Bonuses"
                expanded: true

                RowRepeater {
                    id: bonuses
                    BonusRow {
                        width: frame.width - 40
                    }
                }
            }
            BonusComparison {
                id: comparison
                width: parent.width
            }
            LinkText {
                width: parent.width
                text: "A text with <a href=\"https://example.com\">a link</a> in it, and the time:"
            }
            UtcClock {}
            Countdown {
                id: countdown
            }
            TextArea {
                width: parent.width
                placeholder: "Write to your allies"
                maximumLength: 200
            }
        }

        ScrollList {
            id: players
            x: 20
            y: 88
            width: frame.width - 40
            height: frame.height - 108
            visible: tabs.current === 1
            delegate: ValueRow {}
        }

        ScrollGrid {
            id: items
            x: 20
            y: 88
            width: frame.width - 40
            height: frame.height - 108
            visible: tabs.current === 2
            delegate: ItemTile {}
        }

        ScrollArea {
            x: 20
            y: 88
            width: frame.width - 40
            height: frame.height - 108
            visible: tabs.current === 3
            spacing: 12

            Flow {
                width: parent.width
                topPadding: 6
                spacing: 8

                RowRepeater {
                    id: commanders
                    CommanderTile {
                        width: (frame.width - 72) / 4
                    }
                }
            }
            Column {
                width: parent.width
                spacing: 6

                RowRepeater {
                    id: troops
                    TroopsRow {
                        width: frame.width - 40
                    }
                }
            }
            Column {
                width: parent.width

                RowRepeater {
                    id: members
                    PlayerRow {
                        width: frame.width - 40
                    }
                }
            }
        }

        Flow {
            x: 20
            y: 100
            width: frame.width - 40
            spacing: 8
            visible: tabs.current === 4

            RowRepeater {
                id: notices
                Button {
                    width: (frame.width - 56) / 3
                    kind: ButtonControl.Plain
                }
            }
        }

        ScrollArea {
            id: controls
            x: 20
            y: 88
            width: frame.width - 40
            height: frame.height - 108
            visible: tabs.current === 5

            Item {
                width: parent.width
                height: 1072 * loader.scale

                Loader {
                    id: loader
                    active: controls.visible
                    scale: controls.width / 450
                    transformOrigin: Item.TopLeft
                    source: "qrc:/Client/Ui/ControlSheet.qml"
                }
            }
        }
    }
}
