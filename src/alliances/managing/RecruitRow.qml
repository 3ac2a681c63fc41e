import QtQuick
import Client.Alliances
import Client.Ui

UIComponentRecruitmentUser {
    id: row

    _userButton: user
    _userName: name
    _invitedBy: inviter
    _power: power
    _kills: kills
    _expiresIn: expiry
    _coordinatesButton: place
    _actionButton: accept
    _rejectButton: reject

    implicitWidth: 384
    implicitHeight: 152

    Card {
        width: row.width
        height: 144

        ButtonControl {
            id: user
            width: place.x
            height: 78
            frame: ""
        }
        Label {
            id: name
            x: 14
            y: 10
            width: place.x - x - 8
            elide: Text.ElideRight
        }
        Caption {
            id: inviter
            x: 14
            y: 34
            width: place.x - x - 8
            fontSizeMode: Text.HorizontalFit
            minimumPixelSize: 11
            elide: Text.ElideRight
        }
        Caption {
            id: power
            x: 14
            y: 56
            width: parent.width / 2 - 18
            fontSizeMode: Text.HorizontalFit
            minimumPixelSize: 11
        }
        Caption {
            id: kills
            x: parent.width / 2
            y: 56
            width: parent.width / 2 - 14
            fontSizeMode: Text.HorizontalFit
            minimumPixelSize: 11
        }
        Button {
            id: place
            x: parent.width - width - 10
            y: 8
            width: 168
            height: 40
            kind: ButtonControl.Plain
            icon: "map"
        }
        Countdown {
            id: expiry
            x: 14
            y: 84
            width: accept.x - x - 8
            height: 44
            tone: Label.SoftInk
            font.pixelSize: 14
            wrapMode: Text.Wrap
            verticalAlignment: Text.AlignVCenter
        }
        Button {
            id: accept
            spends: name.text
            x: reject.x - width - 8
            y: 84
            width: 148
        }
        RoundButton {
            id: reject
            spends: name.text
            x: parent.width - width - 10
            y: 82
            kind: ButtonControl.Red
            icon: "close"
        }
    }
}
