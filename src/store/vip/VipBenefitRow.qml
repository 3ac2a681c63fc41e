import QtQuick
import Client.Store
import Client.Ui

UIVipBonusRowListing {
    id: row

    _bonusName: name
    _bonusValue: value
    _newBadge: mark
    implicitHeight: 38

    Label {
        id: name
        x: 8
        width: (mark.visible ? mark.x : value.x) - x - 8
        height: row.height
        font.weight: Font.Normal
        fontSizeMode: Text.HorizontalFit
        minimumPixelSize: 13
        elide: Text.ElideRight
        verticalAlignment: Text.AlignVCenter
    }
    Frame {
        id: mark
        x: value.x - width - 8
        y: (row.height - height) / 2
        width: novelty.implicitWidth + 24
        height: 26
        frame: "button-red"

        Label {
            id: novelty
            anchors.centerIn: parent
            text: qsTrId("VipNewBonus")
            tone: Label.Light
            edged: true
            font.pixelSize: 13
        }
    }
    Label {
        id: value
        x: row.width - width - 8
        height: row.height
        verticalAlignment: Text.AlignVCenter
    }
    Divider {
        y: row.height - height
        width: row.width
    }
}
