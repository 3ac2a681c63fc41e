import QtQuick
import Client.Store
import Client.Ui

UIComponentPermanentEventRewardRow {
    id: row

    _image: picture
    _title: title
    _description: description
    _claimButton: claim
    _checkmark: done
    _lock: lock
    implicitHeight: 84

    Card {
        anchors.fill: parent
    }
    SpriteImage {
        id: picture
        x: 10
        y: 8
        width: 68
        height: 68
    }
    SpriteImage {
        id: lock
        x: picture.x + (picture.width - width) / 2
        y: picture.y + (picture.height - height) / 2
        width: 28
        height: 28
        sprite: "locked_building_indicator"
    }
    Label {
        id: title
        x: 90
        y: 14
        width: claim.x - x - 8
        fontSizeMode: Text.HorizontalFit
        minimumPixelSize: 13
    }
    Caption {
        id: description
        x: 90
        y: 38
        width: title.width
        height: 38
        wrapMode: Text.WordWrap
        fontSizeMode: Text.Fit
        minimumPixelSize: 11
    }
    Button {
        id: claim
        x: row.width - width - 10
        y: (row.height - height) / 2
        width: 110
        kind: ButtonControl.Green
        sound: ButtonControl.Reward
        text: qsTrId("EventClaimButton")
    }
    SpriteImage {
        id: done
        x: claim.x + (claim.width - width) / 2
        y: (row.height - height) / 2
        width: 44
        height: 44
        sprite: "check_dropshadow"
    }
}
