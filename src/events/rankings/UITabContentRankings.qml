import Client.Events
import Client.Ui

UITabContentRankings {
    id: panel

    _power: types.power
    _resources: types.resources
    _troops: types.troops
    _monsters: types.monsters
    _note: note

    ScrollArea {
        y: 8
        width: panel.width
        height: panel.height - y
        visible: !note.visible

        RankingTypes {
            id: types
            width: parent.width
            room: panel.height
        }
    }
    LoadingNote {
        id: note
        anchors.fill: parent
    }
}
