pragma ComponentBehavior: Bound
import QtQuick
import Client.Store
import Client.Ui

UIWindowVip {
    id: screen

    cancelSelection: points.visible ? points.closeButton : frame.closeButton
    _todayPoints: today
    _claimButton: claim
    _claimLabel: claimLabel
    _notification: dot
    _infoButton: info
    _todaysPointsModal: points
    _activeVipLabel: time
    _activateVipButton: activate
    _selectedVipTitle: level
    _nextVipButton: next
    _prevVipButton: previous
    _dailyChest: daily
    _vipChest: sold
    _scroller: benefits

    PageFrame {
        id: frame
        title: qsTrId("VipDialogTitle")
        onCloseClicked: screen.Close()

        VipLevelStrip {
            x: 20
            y: 36
            width: frame.width - 40
        }
        Card {
            x: 20
            y: 106
            width: daily.width
            height: 104

            Caption {
                x: 10
                y: 8
                width: info.x - x - 4
                text: qsTrId("VipTodaysPoints")
                fontSizeMode: Text.HorizontalFit
                minimumPixelSize: 11
            }
            Title {
                id: today
                x: 10
                y: 26
            }
            RoundButton {
                id: info
                x: parent.width - width - 8
                y: 8
                width: 36
                height: 36
                icon: "info"
            }
            Button {
                id: claim
                x: 10
                y: parent.height - height - 6
                width: parent.width - 20
                height: 44
                kind: ButtonControl.Green
                sound: ButtonControl.Reward

                Countdown {
                    id: claimLabel
                    width: parent.width
                    height: parent.height - 4
                    visible: !claim.loading
                    tone: Label.Light
                    edged: true
                    horizontalAlignment: Text.AlignHCenter
                    verticalAlignment: Text.AlignVCenter
                }
                RedDot {
                    id: dot
                    x: claim.width - width + 4
                    y: -6
                }
            }
        }
        Card {
            x: sold.x
            y: 106
            width: sold.width
            height: 104

            Caption {
                x: 10
                y: 8
                width: parent.width - 20
                text: qsTrId("vipTimeDialogTitle")
            }
            Countdown {
                id: time
                x: 10
                y: 28
                width: parent.width - 20
                height: 24
                fontSizeMode: Text.HorizontalFit
                minimumPixelSize: 12
                verticalAlignment: Text.AlignVCenter
            }
            Button {
                id: activate
                x: 10
                y: parent.height - height - 6
                width: parent.width - 20
                height: 44
            }
        }
        Frame {
            x: 20
            y: 218
            width: frame.width - 40
            height: 40
            frame: "header"

            Title {
                id: level
                x: 48
                width: parent.width - 96
                height: parent.height - 2
                tone: Label.Light
                edged: true
                font.pixelSize: 18
                fontSizeMode: Text.HorizontalFit
                minimumPixelSize: 13
                horizontalAlignment: Text.AlignHCenter
                verticalAlignment: Text.AlignVCenter
            }
            RoundButton {
                id: previous
                y: -2
                width: 44
                height: 44
                icon: "back"
            }
            RoundButton {
                id: next
                x: parent.width - width
                y: -2
                width: 44
                height: 44
                icon: "next"
            }
        }
        VipChest {
            id: daily
            x: 20
            y: 264
            width: (frame.width - 48) / 2
            type: UIVipLevelChest.Daily
        }
        VipChest {
            id: sold
            x: frame.width - width - 20
            y: 264
            width: daily.width
            type: UIVipLevelChest.Vip
        }
        ScrollList {
            id: benefits
            x: 20
            y: 422
            width: frame.width - 40
            height: frame.height - 20 - y
            delegate: VipBenefitRow {}
        }
    }
    VipTodaysPoints {
        id: points
        anchors.fill: parent
        visible: false
    }
}
