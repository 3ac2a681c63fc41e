import Client.Alliances
import Client.Ui

UIViewAlliancesList {
    id: view

    _inputField: input
    _searchButton: search
    _cancelSearchButton: cancel
    _scroller: list
    _note: note

    InputField {
        id: input
        width: search.x - 8
        height: 44
        maximumLength: 20
        rightMargin: 40
        placeholder: qsTrId("Alliance")
        enterButton: search
    }
    RoundButton {
        id: cancel
        x: input.width - width - 6
        y: 8
        width: 28
        height: 28
        kind: ButtonControl.Plain
        icon: "close"
    }
    Button {
        id: search
        x: view.width - width
        width: Math.min(implicitWidth, 140)
        height: 44
        text: qsTrId("SearchMapButton")
    }
    ScrollList {
        id: list
        y: 56
        width: view.width
        height: view.height - y
        spacing: 0
        delegate: AllianceRow {}
    }
    LoadingNote {
        id: note
        anchors.fill: list
        nothing: qsTrId("NoAlliancesFound")
    }
}
