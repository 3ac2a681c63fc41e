pragma ComponentBehavior: Bound
import QtQuick
import Client.Items
import Client.Messaging
import Client.Ui

UIReportTroopDetailsInfoListing {
    id: member

    // Picture, then four columns of numbers.
    readonly property real column: (width - 72) / 4

    component Count: Label {
        width: member.column
        height: 60
        fontSizeMode: Text.HorizontalFit
        minimumPixelSize: 11
        horizontalAlignment: Text.AlignHCenter
        verticalAlignment: Text.AlignVCenter
    }

    _toggleButton: heading
    _nameLabel: name
    _troopCountLabel: count
    _killedByLabel: killedBy
    _injuredByLabel: injuredBy
    _commanderArea: leader
    _commander: commander
    _deadHeader: dead
    _injuredHeader: injured
    _imprisonedHeader: imprisoned
    _survivedHeader: survived
    _troops: troops

    implicitWidth: 384
    implicitHeight: heading.height + (expanded ? details.height + 12 : 0)

    ButtonControl {
        id: heading
        width: member.width
        height: 56
        frame: "card"

        Label {
            id: name
            x: 14
            y: 8
            width: heading.width - 60
            elide: Text.ElideRight
        }
        Caption {
            id: count
            x: 14
            y: 31
            width: heading.width - 60
        }
        SpriteImage {
            x: heading.width - 34
            y: 18
            width: 20
            height: 20
            sprite: "next"
            tint: Theme.softInk
            rotation: member.expanded ? 90 : 0

            Behavior on rotation {
                NumberAnimation {
                    duration: 160
                }
            }
        }
    }
    Column {
        id: details
        y: heading.height + 6
        width: member.width
        visible: member.expanded
        spacing: 6

        Paragraph {
            id: killedBy
            x: 10
            width: parent.width - 20
            markup: true
        }
        Paragraph {
            id: injuredBy
            x: 10
            width: parent.width - 20
            markup: true
        }
        Item {
            id: leader
            width: parent.width
            height: commander.height

            ReportCommander {
                id: commander
                x: 10
                width: parent.width - 20
            }
        }
        Row {
            x: 68
            visible: member.hasTroops

            component Heading: ButtonControl {
                id: column
                width: member.column
                height: 42
                frame: "card"

                SpriteImage {
                    x: (column.width - width) / 2
                    y: 5
                    width: 32
                    height: 32
                    sprite: column.icon
                }
            }

            Heading {
                id: dead
                icon: "troops_killed"
            }
            Heading {
                id: injured
                icon: "troops_injured"
            }
            Heading {
                id: imprisoned
                icon: "troops_imprisoned"
            }
            Heading {
                id: survived
                icon: "troops_survived"
            }
        }
        Column {
            width: parent.width

            RowRepeater {
                id: troops

                UIReportTroopDetailsRowListing {
                    id: line

                    _troop: troop
                    _deadLabel: deadCount
                    _injuredLabel: injuredCount
                    _imprisonedLabel: imprisonedCount
                    _survivedLabel: survivedCount
                    _separator: separator

                    width: member.width
                    height: 64

                    ItemTile {
                        id: troop
                        x: 4
                        y: 2
                        width: 60
                        height: 60
                    }
                    Row {
                        x: 68

                        Count {
                            id: deadCount
                        }
                        Count {
                            id: injuredCount
                        }
                        Count {
                            id: imprisonedCount
                        }
                        Count {
                            id: survivedCount
                        }
                    }
                    Divider {
                        id: separator
                        y: line.height - 2
                        width: line.width
                    }
                }
            }
        }
    }
}
