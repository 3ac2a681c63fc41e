import QtQuick
import Client.City
import Client.Ui

UIComponentCastleLeader {
    id: card

    _portrait: portrait
    _commanderName: name
    _commanderRole: role
    _specializationItem: specialization
    _specializationName: talent
    _switchButton: change
    _bonusesButton: bonuses
    _unfocusedIndicator: cover

    implicitHeight: 182

    Card {
        anchors.fill: parent
    }
    Frame {
        x: 10
        y: 10
        width: 104
        height: 108
        frame: "picture"

        SpriteImage {
            id: portrait
            anchors.fill: parent
            anchors.margins: 12
        }
    }
    Caption {
        id: role
        x: 126
        y: 14
        width: card.width - x - 12
    }
    Title {
        id: name
        x: 126
        y: 34
        width: card.width - x - 12
        height: 44
        fontSizeMode: Text.Fit
        minimumPixelSize: 14
        wrapMode: Text.WordWrap
    }
    SpriteImage {
        id: specialization
        x: 126
        y: 80
        width: 32
        height: 32
    }
    Label {
        id: talent
        x: 166
        y: 80
        width: card.width - x - 12
        height: 32
        verticalAlignment: Text.AlignVCenter
    }
    Button {
        id: change
        x: 10
        y: 126
        width: (card.width - 28) / 2
        height: 46
        text: qsTrId("ChooseCommander")
    }
    Button {
        id: bonuses
        x: change.x + change.width + 8
        y: 126
        width: change.width
        height: 46
        kind: ButtonControl.Blue
        text: qsTrId("Bonuses")
    }
    Rectangle {
        id: cover
        anchors.fill: parent
        radius: 8
        color: "#90140a04"
    }
}
