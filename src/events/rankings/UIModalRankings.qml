import QtQuick
import Client.Events
import Client.Ui

UIModalRankings {
    id: screen

    cancelSelection: back.visible ? back : frame.closeButton
    _title: frame.titleLabel
    _tabs: tabs
    _leaders: leaders
    _power: types.power
    _resources: types.resources
    _troops: types.troops
    _monsters: types.monsters
    _note: note
    _list: list
    _backButton: back

    PageFrame {
        id: frame
        title: qsTrId("Rankings")
        onCloseClicked: screen.Close()

        RoundButton {
            id: back
            x: -8
            y: -12
            width: 40
            height: 40
            visible: false
            icon: "back"
        }
        Item {
            id: leaders
            x: 20
            y: 36
            width: frame.width - 40
            height: frame.height - y - 20

            TabBar {
                id: tabs
                width: parent.width
            }
            ScrollArea {
                id: scroller
                y: tabs.height + 8
                width: parent.width
                height: parent.height - y
                visible: !note.visible

                RankingTypes {
                    id: types
                    width: parent.width
                    room: leaders.height - tabs.height
                }
            }
            LoadingNote {
                id: note
                anchors.fill: scroller
            }
        }
        RankingsList {
            id: list
            x: 20
            y: 36
            width: frame.width - 40
            height: frame.height - y - 20
            visible: false
        }
    }
}
