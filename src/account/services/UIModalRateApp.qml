import QtQuick
import Client.Account
import Client.Ui

UIModalRateApp {
    id: screen

    hideCurrent: false
    cancelSelection: later
    _adviser: adviser
    _description: question
    _rateButton: rate
    _criticiseButton: criticise
    _maybeLaterButton: later
    _giftArea: gift
    _giftDescription: giftText
    _giftAmount: giftAmount

    Panel {
        anchors.centerIn: parent
        width: Math.min(screen.width - 32, 400)
        height: column.height + 52

        Column {
            id: column
            x: 28
            y: 28
            width: parent.width - 56
            spacing: 14

            SpriteImage {
                id: adviser
                anchors.horizontalCenter: parent.horizontalCenter
                width: 112
                height: 112
            }
            Title {
                id: question
                width: parent.width
                horizontalAlignment: Text.AlignHCenter
                wrapMode: Text.Wrap
            }
            Card {
                id: gift
                width: parent.width
                height: giftColumn.height + 20

                SpriteImage {
                    x: 12
                    width: 56
                    height: 56
                    anchors.verticalCenter: parent.verticalCenter
                    sprite: "gold_l"
                }
                Column {
                    id: giftColumn
                    x: 80
                    y: 10
                    width: parent.width - x - 12

                    Paragraph {
                        id: giftText
                        width: parent.width
                    }
                    Title { id: giftAmount }
                }
            }
            Button {
                id: rate
                width: parent.width
            }
            Button {
                id: criticise
                width: parent.width
                kind: ButtonControl.Plain
                text: qsTrId("RateMyAppSupport")
            }
            Button {
                id: later
                width: parent.width
                kind: ButtonControl.Plain
                text: qsTrId("RateMyAppLater")
            }
        }
    }
}
