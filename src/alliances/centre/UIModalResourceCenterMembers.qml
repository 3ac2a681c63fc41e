import QtQuick
import Client.Alliances
import Client.Ui

UIModalResourceCenterMembers {
    id: screen

    cancelSelection: frame.closeButton
    _title: frame.titleLabel
    _description: description
    _icon: icon
    _quantity: quantity
    _membersCount: members
    _expiration: expiration
    _progress: progress
    _list: list
    _note: note
    _actionButton: action

    PageFrame {
        id: frame
        readonly property bool isDeserted: note.shown === UILoadingNote.Nothing && !action.visible // after its end
        content: list.y + (isDeserted ? 16 : (note.visible ? 140 : list.contentHeight) + 80)
        onCloseClicked: screen.Close()

        Column {
            id: column
            x: 20
            y: 38
            width: frame.width - 40
            spacing: 8

            Card {
                width: parent.width
                height: Math.max(112, texts.height + 16)

                SpriteImage {
                    id: icon
                    x: 8
                    y: (parent.height - height) / 2
                    width: 112
                    height: 96
                }
                Column {
                    id: texts
                    x: 128
                    y: (parent.height - height) / 2
                    width: parent.width - x - 12
                    spacing: 6

                    Paragraph {
                        id: description
                        width: parent.width
                    }
                    Countdown {
                        id: expiration
                        width: parent.width
                        tone: Label.Missing
                        horizontalAlignment: Text.AlignLeft
                    }
                }
            }
            Column {
                width: parent.width

                ModalInfoRow { id: quantity; width: parent.width }
                ModalInfoRow { id: members; width: parent.width }
            }
            ProgressBar {
                id: progress
                width: parent.width
                height: 26
            }
        }
        ScrollList {
            id: list
            x: 20
            y: column.y + column.height + 8
            width: frame.width - 40
            height: action.y - y - 8
            delegate: PlayerRow {}
        }
        LoadingNote {
            id: note
            anchors.fill: list
            nothing: frame.isDeserted ? "" : qsTrId("RallyNobodyJoined")
        }
        Button {
            id: action
            x: 20
            y: frame.height - height - 20
            width: frame.width - 40
            height: 52
        }
    }
}
