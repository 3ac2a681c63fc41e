import QtQuick
import Client.Bonuses
import Client.Map
import Client.Ui

UIModalGather {
    id: panel

    _head: head
    _description: description
    _quantity: quantity
    _owner: owner
    _totalLoad: load
    _eventPointsStatus: status
    _note: note
    _resourceCenterGatherers: gatherers
    _bonus: bonus
    _expireTimer: expiry
    _slider: progress
    _goldSlider: gold
    _items: items
    _itemCells: cells.tiles
    _injuredTroopsWarning: warning
    _attack: attack
    _scout: scout
    _occupy: occupy
    _recall: recall
    _info: info
    _enter: enter

    implicitHeight: column.height

    Column {
        id: column
        width: panel.width
        spacing: 10

        TileHead { id: head; width: parent.width }
        Paragraph {
            id: description
            width: parent.width
            horizontalAlignment: Text.AlignHCenter
        }
        Countdown {
            id: expiry
            width: parent.width
            visible: text !== ""
            tone: Label.Missing
            horizontalAlignment: Text.AlignHCenter
        }
        Column {
            width: parent.width

            ModalInfoRow { id: owner; width: parent.width }
            ModalInfoRow { id: quantity; width: parent.width }
            ModalInfoRow { id: load; width: parent.width }
            ModalInfoRow { id: gatherers; width: parent.width }
            ModalInfoRow { id: status; width: parent.width; title: qsTrId("MonumentAlreadyGathered") }
            LoadingNote {
                id: note
                width: parent.width
                height: 110
                visible: status.visible && shown === UILoadingNote.Failed
            }
            ValueRow { id: bonus; width: parent.width }
        }
        ProgressBar { id: progress; width: parent.width; height: 26 }
        ProgressBar { id: gold; width: parent.width; height: 14; kind: ProgressBarControl.Gold }
        Column {
            id: items
            width: parent.width
            spacing: 8

            ListHeader { width: parent.width; title: qsTrId("PossibleRewards") }
            RewardCells { id: cells; width: parent.width }
        }
        Caption {
            id: warning
            width: parent.width
            text: qsTrId("TileFightWarning")
            wrapMode: Text.Wrap
            horizontalAlignment: Text.AlignHCenter
        }
        ButtonGrid {
            width: parent.width

            Button { id: scout; kind: ButtonControl.Plain; icon: "scout_icon"; text: qsTrId("ScoutButton") }
            Button { id: attack; kind: ButtonControl.Red; icon: "attack_icon"; text: qsTrId("Attack") }
            Button { id: occupy; icon: "gather_icon"; text: qsTrId("AllianceBuildingSendTroopsButton") }
            Button { id: recall; icon: "gather_icon"; text: qsTrId("RecallTroops") }
            Button { id: enter; text: qsTrId("OpenButton") }
            Button { id: info; kind: ButtonControl.Plain; icon: "info"; text: qsTrId("KvkHowItWorksButton") }
        }
    }
}
