import QtQuick
import Client.Events
import Client.Ui

UIWindowPiggyBankEvent {
    id: screen

    cancelSelection: frame.closeButton
    _title: frame.titleLabel
    _description: description
    _timer: time
    _background: scene.picture
    _bank: bank
    _glory: glory
    _coinBar: bar
    _coinAmount: coins
    _firstMilestone: first
    _secondMilestone: second
    _openButton: open
    _price: open.priceLabel
    _shakeButton: shake
    _shakeCooldown: cooldown
    _infoButton: info

    WindowFrame {
        id: frame
        anchors.centerIn: parent
        width: screen.width - 24
        height: 620
        onCloseClicked: screen.Close()

        Scene {
            id: scene
            x: 20
            y: 34
            width: frame.width - 40
            height: 256

            Rectangle {
                anchors.fill: parent
                color: Theme.edge
                opacity: 0.5
            }
            Rectangle {
                anchors.centerIn: bank
                width: 190
                height: 190
                visible: screen.isReady
                color: Theme.gold
                opacity: 0.5
                radius: 95
            }
            Glory {
                id: glory
                anchors.centerIn: bank
                width: 360
                height: 360
            }
            SpriteImage {
                id: bank
                anchors.horizontalCenter: parent.horizontalCenter
                y: 18
                width: 200
                height: 200
                transformOrigin: Item.Bottom

                SequentialAnimation on rotation { // nods three times
                    running: screen.isReady && screen.visible
                    loops: 3

                    NumberAnimation {
                        from: 0
                        to: 6
                        duration: 90
                    }
                    NumberAnimation {
                        to: -6
                        duration: 160
                    }
                    NumberAnimation {
                        to: 0
                        duration: 90
                    }
                    PauseAnimation {
                        duration: 700
                    }
                }
            }
            Frame {
                anchors.centerIn: time
                width: time.contentWidth + 28
                height: 26
                visible: time.visible && time.text !== ""
                frame: "plate"
            }
            Countdown {
                id: time
                y: parent.height - 32
                width: parent.width
                tone: Label.Gold
                edged: true
                horizontalAlignment: Text.AlignHCenter
            }
        }
        RoundButton {
            id: info
            x: 30
            y: 44
            width: 40
            height: 40
            icon: "info"
        }
        Paragraph {
            id: description
            x: 28
            y: 294
            width: frame.width - 56
            height: 76
            fontSizeMode: Text.Fit
            minimumPixelSize: 12
            elide: Text.ElideRight // the pack may contain much
            horizontalAlignment: Text.AlignHCenter
            verticalAlignment: Text.AlignVCenter
        }
        ProgressBar {
            id: bar
            x: 40
            y: 396
            width: frame.width - 80
            height: 30
            kind: ProgressBarControl.Gold

            Label {
                id: coins
                anchors.centerIn: parent
                tone: Label.Light
                edged: true
            }
        }
        Caption {
            id: first
            x: bar.x + bar.width * 0.75 - width / 2
            y: bar.y - 24
        }
        Rectangle {
            x: bar.x + bar.width * 0.75 - 1
            y: bar.y - 3
            width: 3
            height: bar.height + 6
            color: Theme.ink
            radius: 1
        }
        Caption {
            id: second
            x: bar.x + bar.width - width
            y: first.y
        }
        Button {
            id: shake
            anchors.horizontalCenter: parent.horizontalCenter
            y: 440
            width: 200
            kind: ButtonControl.Purple
            icon: "video"
            text: qsTrId("PiggyBankShakeButton")
        }
        Countdown {
            id: cooldown
            y: 490
            width: frame.width
            tone: Label.SoftInk
            font.pixelSize: 14
            horizontalAlignment: Text.AlignHCenter
        }
        PriceButton {
            id: open
            anchors.horizontalCenter: parent.horizontalCenter
            y: frame.height - height - 24
            width: 220
            kind: ButtonControl.Green
            text: qsTrId("OpenButton")
        }
    }
}
