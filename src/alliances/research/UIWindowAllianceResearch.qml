import QtQuick
import Client.Alliances
import Client.Items
import Client.Ui

UIWindowAllianceResearch {
    id: screen

    cancelSelection: frame.closeButton
    _title: frame.titleLabel
    _timerProgress: job
    _todayPoints: today
    _dailyReset: reset
    _tabs: tabs
    _tree: tree
    _expertiseInfoButton: info

    PageFrame {
        id: frame
        onCloseClicked: screen.Close()

        Item {
            id: sheet
            x: 16
            y: 36
            width: frame.width - 32
            height: frame.height - y - 20

            TimerProgress {
                id: job
                width: sheet.width
            }
            Label {
                id: today
                y: job.visible ? job.height + 6 : 0
                width: sheet.width - daily.width - 8
                height: 26
                fontSizeMode: Text.HorizontalFit
                minimumPixelSize: 12
                elide: Text.ElideRight
                horizontalAlignment: Text.AlignLeft
                verticalAlignment: Text.AlignVCenter
            }
            Row {
                id: daily
                x: sheet.width - width
                y: today.y
                height: 26
                spacing: 4

                SpriteImage {
                    y: 2
                    width: 22
                    height: 22
                    sprite: "time"
                }
                Countdown {
                    id: reset
                    height: parent.height
                    tone: Label.SoftInk
                    verticalAlignment: Text.AlignVCenter
                }
            }
            TabBar {
                id: tabs
                y: today.y + today.height + 8
                width: sheet.width
            }
            TreeView {
                id: tree
                y: tabs.y + tabs.height + 4
                width: sheet.width
                height: sheet.height - y
            }
            RoundButton {
                id: info
                x: sheet.width - width
                y: sheet.height - height
                width: 40
                height: 40
                icon: "info"
            }
        }
    }
}
