import QtQuick
import Client.Store
import Client.Ui

UIVipTodaysPoints {
    id: sheet

    readonly property Button closeButton: ok

    component Fact: Item {
        id: fact
        property string name
        readonly property Label value: number
        width: parent?.width ?? 0
        height: 34

        Label {
            width: number.x - 8
            height: fact.height
            text: fact.name
            font.weight: Font.Normal
            fontSizeMode: Text.HorizontalFit
            minimumPixelSize: 12
            verticalAlignment: Text.AlignVCenter
        }
        Label {
            id: number
            x: fact.width - width
            height: fact.height
            verticalAlignment: Text.AlignVCenter
        }
    }

    _todayPoints: today.value
    _tomorrowPoints: tomorrow.value
    _daysInaRow: streak.value

    Dim {
        anchors.fill: parent
        onClicked: sheet.visible = false
    }
    Panel {
        anchors.centerIn: parent
        width: 320
        height: 200

        Column {
            x: 24
            y: 22
            width: parent.width - 48

            Fact {
                id: streak
                name: qsTrId("VipLoginStreak")
            }
            Fact {
                id: today
                name: qsTrId("VipTodaysPoints")
            }
            Fact {
                id: tomorrow
                name: qsTrId("VipTomorrowsPoints")
            }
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
