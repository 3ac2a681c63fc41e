import QtQuick
import Client.Store
import Client.Ui

UIVipTodaysPoints {
    id: sheet

    readonly property Button closeButton: ok

    // A number with its meaning below.
    component Fact: Column {
        id: fact
        property string name
        property int size: 25
        property alias tone: number.tone
        readonly property Label value: number

        Title {
            id: number
            width: fact.width
            height: fact.size * 1.4
            font.pixelSize: fact.size
            horizontalAlignment: Text.AlignHCenter
            verticalAlignment: Text.AlignVCenter
        }
        Label {
            width: fact.width
            height: 34
            text: fact.name
            tone: Label.SoftInk
            font.pixelSize: 14
            wrapMode: Text.WordWrap
            fontSizeMode: Text.Fit
            minimumPixelSize: 11
            horizontalAlignment: Text.AlignHCenter
        }
    }

    _todayPoints: today.value
    _tomorrowPoints: tomorrow.value
    _daysInaRow: streak
    _glory: glory

    Dim {
        anchors.fill: parent
        onClicked: sheet.visible = false

        NumberAnimation on opacity { // late, since the bar with the points still fills
            running: sheet.visible
            from: 0
            to: 1
            duration: 1200
            easing.type: Easing.InCubic
        }
    }
    Panel {
        anchors.centerIn: parent
        width: 320
        height: 270

        Glory {
            id: glory
            anchors.horizontalCenter: parent.horizontalCenter
            y: -150
            width: 420
            height: 420
            staysLit: true
        }
        SpriteImage {
            anchors.horizontalCenter: parent.horizontalCenter
            y: -54
            width: 92
            height: 92
            sprite: "vip"
        }
        Label { // above the number, with which it would have to agree below ("1 days")
            y: 46
            width: parent.width
            text: qsTrId("VipLoginStreak")
            tone: Label.SoftInk
            font.pixelSize: 14
            horizontalAlignment: Text.AlignHCenter
        }
        Title {
            id: streak
            y: 64
            width: parent.width
            font.pixelSize: 44
            horizontalAlignment: Text.AlignHCenter
        }
        Fact {
            id: today
            x: 24
            y: 133
            width: 126
            name: qsTrId("VipTodaysPoints")
        }
        SpriteImage {
            anchors.horizontalCenter: parent.horizontalCenter
            y: 136
            width: 30
            height: 30
            rotation: 90
            sprite: "upgrade_arrow"
        }
        Fact {
            id: tomorrow
            x: parent.width - width - 24
            y: 126
            width: 126
            size: 30
            tone: Label.Ready
            name: qsTrId("VipTomorrowsPoints")
        }
        Button {
            id: ok
            anchors.horizontalCenter: parent.horizontalCenter
            y: parent.height - height - 18
            width: 140
            text: qsTrId("Ok")
            onClicked: sheet.visible = false
        }
    }
}
