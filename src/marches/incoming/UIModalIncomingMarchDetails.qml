pragma ComponentBehavior: Bound
import QtQuick
import Client.Bonuses
import Client.Marches
import Client.Ui

UIModalIncomingMarchDetails {
    id: screen

    cancelSelection: frame.closeButton
    hideCurrent: false
    _title: frame.titleLabel
    _typeIcon: icon
    _avatar: avatar.picture
    _banner: banner
    _date: date
    _senderName: sender
    _senderCoordinates: place
    _goToSender: goTo
    _progress: progress
    _noDetailsAvailable: noDetails
    _details: details
    _commander: commander
    _troopsHeader: troopsHeader
    _troops: troops
    _researchesHeader: researchesHeader
    _researches: researches

    WindowFrame {
        id: frame
        anchors.centerIn: parent
        width: screen.width - 24
        height: Math.min(column.height + 72, screen.height - 100)
        title: " "
        onCloseClicked: screen.Close()

        ScrollArea {
            id: area
            x: 20
            y: 40
            width: frame.width - 40
            height: frame.height - 60

            Column {
                id: column
                width: area.width
                spacing: 8

                Card {
                    width: parent.width
                    height: Math.max(96, banner.height + date.height + 28)

                    Face {
                        id: avatar
                        x: 10
                        y: 10
                        width: 76
                        height: 76
                    }
                    SpriteImage {
                        id: icon
                        x: 60
                        y: 58
                        width: 36
                        height: 36
                    }
                    Paragraph {
                        id: banner
                        x: 104
                        y: 10
                        width: parent.width - 114
                    }
                    Caption {
                        id: date
                        x: 104
                        y: banner.height + 14
                    }
                }
                Item {
                    width: parent.width
                    height: !sender.visible ? 0 : place.visible || goTo.visible ? 48 : 24

                    Label {
                        id: sender
                        x: 8
                        width: parent.width - 72
                        elide: Text.ElideRight
                    }
                    Caption {
                        id: place
                        x: 8
                        y: 24
                    }
                    RoundButton {
                        id: goTo
                        x: parent.width - 48
                        width: 44
                        height: 44
                        icon: "world_view_icon"
                    }
                }
                ProgressBar {
                    id: progress
                    width: parent.width
                    height: 24
                }
                Paragraph {
                    id: noDetails
                    width: parent.width
                    text: qsTrId("WatchTowerMoreInfoTooptip")
                    horizontalAlignment: Text.AlignHCenter
                }
                Column {
                    id: details
                    width: parent.width

                    RowRepeater {
                        id: commander
                        ValueRow {
                            width: details.width
                        }
                    }
                    ListHeader {
                        id: troopsHeader
                        width: details.width
                    }
                    RowRepeater {
                        id: troops
                        ValueRow {
                            width: details.width
                        }
                    }
                    ListHeader {
                        id: researchesHeader
                        width: details.width
                    }
                    RowRepeater {
                        id: researches
                        ValueRow {
                            width: details.width
                        }
                    }
                }
            }
        }
    }
}
