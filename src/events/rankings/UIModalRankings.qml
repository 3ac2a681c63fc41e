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
                y: tabs.height + 8
                width: parent.width
                height: parent.height - y

                RankingTypes {
                    id: types
                    width: parent.width
                    room: leaders.height - tabs.height
                }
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
