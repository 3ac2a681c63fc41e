import QtQuick
import Client.Alliances
import Client.Ui

UIComponentAllianceItem {
    id: row

    _flag: flag
    _allianceName: name
    _allianceLeader: leader
    _power: power.value
    _members: members.value
    _giftLevel: gifts.value
    _button: join
    _fullButton: open

    implicitWidth: 384
    implicitHeight: 124

    ButtonControl {
        id: open
        width: row.width
        height: 116
        frame: "card"

        SpriteImage {
            id: flag
            x: 12
            y: 14
            width: 44
            height: 33
        }
        Label {
            id: name
            x: 66
            y: 5
            width: open.width - x - (join.visible ? join.width + 20 : 12)
            height: 29
            wrapMode: Text.WordWrap
            lineHeight: 0.85
            fontSizeMode: Text.Fit
            minimumPixelSize: 11
            elide: Text.ElideRight
            verticalAlignment: Text.AlignVCenter
        }
        Caption {
            id: leader
            x: 66
            y: 34
            width: name.width
            elide: Text.ElideRight
        }
        Row {
            id: figures
            readonly property real part: width / 3
            x: 8
            y: 64
            width: open.width - 16

            AllianceFigure {
                id: power
                width: figures.part
                name: qsTrId("AlliancePower")
                isOnPaper: true
            }
            AllianceFigure {
                id: members
                width: figures.part
                name: qsTrId("Members")
                isOnPaper: true
            }
            AllianceFigure {
                id: gifts
                width: figures.part
                name: qsTrId("AllianceGiftLevel")
                isOnPaper: true
            }
        }
    }
    Button {
        id: join
        x: row.width - width - 10
        y: 10
        width: Math.min(implicitWidth, 128)
        height: 44
        spends: name.text
    }
}
