import QtQuick
import Client.Map
import Client.Ui

UIWindowWonderInfo {
    id: screen

    cancelSelection: frame.closeButton
    _title: frame.titleLabel
    _tip: tip
    _kingContainer: king
    _noKing: noKing
    _kingName: name
    _bonus: bonus
    _avatar: avatar.picture
    _locationButton: location
    _reinforcementsButton: reinforcements
    _scrollRect: list
    _note: note

    PageFrame {
        id: frame
        content: list.y + Math.max(110, list.contentHeight) + 20
        onCloseClicked: screen.Close()

        Column {
            id: top
            x: 20
            y: 36
            width: frame.width - 40
            spacing: 8

            Caption {
                id: tip
                width: parent.width
                visible: text !== ""
                wrapMode: Text.Wrap
                horizontalAlignment: Text.AlignHCenter
            }
            Label {
                id: noKing
                width: parent.width
                visible: text !== ""
                wrapMode: Text.Wrap
                horizontalAlignment: Text.AlignHCenter
            }
            Card {
                id: king
                width: parent.width
                height: Math.max(88, bonus.y + bonus.height + 8)

                Face { id: avatar; x: 10; y: 12; width: 64; height: 64 }
                Label {
                    id: name
                    x: 84
                    y: 12
                    width: (reinforcements.visible ? reinforcements.x : location.x) - x - 8
                    wrapMode: Text.Wrap
                    horizontalAlignment: Text.AlignLeft
                }
                Caption {
                    id: bonus
                    x: 84
                    y: name.y + name.height + 4
                    width: (reinforcements.visible ? reinforcements.x : location.x) - x - 8
                    tone: Label.Ready
                    wrapMode: Text.WordWrap
                    horizontalAlignment: Text.AlignLeft
                }
                RoundButton {
                    id: reinforcements
                    x: king.width - 108
                    y: 20
                    icon: "reinforce_icon"
                }
                RoundButton {
                    id: location
                    x: king.width - 56
                    y: 20
                    kind: ButtonControl.Plain
                    icon: "map_coordinates"
                }
            }
        }
        ScrollList {
            id: list
            x: 20
            y: top.y + top.height + 12
            width: frame.width - 40
            height: frame.height - y - 20
            delegate: WonderTitleRow {}
        }
        LoadingNote {
            id: note
            anchors.fill: list
            nothing: ""
        }
    }
}
