pragma ComponentBehavior: Bound
import QtQuick
import Client.Account
import Client.Tutorial
import Client.Ui

// The intro: armies attack a castle at the end of a valley.
GameIntroManager {
    id: intro

    _land: land
    _figures: figures
    _effects: effects
    _castleTile: castle
    _castleOwner: owner
    _castleHealth: health
    _victory: victory
    _glory: glory
    chooseSideWindow: choice
    tileDetails: details

    clip: true

    Item {
        id: land
        transformOrigin: Item.TopLeft

        Repeater {
            model: 2 // two parts, because phones limit the size of a texture

            Image {
                required property int index
                x: -400
                y: index * 880 - 580
                width: 800
                height: 880
                source: "qrc:/assets/pictures/battle/field_" + (index + 1) + ".jpg"
                mipmap: true
            }
        }
        Repeater {
            model: 3

            Image {
                required property int index
                x: -280
                y: -420
                width: 560
                height: 620
                source: "qrc:/assets/pictures/battle/castle_" + (index + 1) + ".jpg"
                mipmap: true
                opacity: intro.ruin > index ? 1 : 0
                visible: opacity > 0

                Behavior on opacity {
                    NumberAnimation { duration: 350 }
                }
            }
        }
        IntroFigures {
            id: figures
        }
        IntroEffects {
            id: effects
        }
        ButtonControl {
            id: castle
            x: -262
            y: -360
            width: 524
            height: 480
            frame: ""
        }
    }

    SafeArea {
        // Above the castle, with the same size at every zoom level.
        Column {
            x: land.x - width / 2
            y: Math.max(12, land.y - parent.y - 410 * land.scale - height) // never above the screen's upper edge
            width: 190
            spacing: 3
            visible: owner.text !== "" && land.y > 60 && !victory.visible

            Frame {
                anchors.horizontalCenter: parent.horizontalCenter
                width: Math.min(parent.width, owner.implicitWidth + 28)
                height: 26
                frame: "plate"

                Label {
                    id: owner
                    x: 8
                    width: parent.width - 16
                    height: parent.height
                    tone: Label.Gold
                    font.pixelSize: 14
                    fontSizeMode: Text.HorizontalFit
                    minimumPixelSize: 11
                    horizontalAlignment: Text.AlignHCenter
                    verticalAlignment: Text.AlignVCenter
                }
            }
            ProgressBar {
                id: health
                width: parent.width
                height: 16
                visible: false
                kind: ProgressBarControl.Red
                fillAmount: 1
            }
        }
        Glory {
            id: glory
            anchors.centerIn: victory
            width: 520
            height: 520
            staysLit: true
        }
        // Shown when the castle has fallen.
        Frame {
            id: victory
            anchors.horizontalCenter: parent.horizontalCenter
            y: parent.height * 0.56
            width: Math.min(parent.width - 64, triumph.implicitWidth + 150)
            height: 66
            visible: false
            frame: "ribbon"

            Title {
                id: triumph
                x: 56
                width: parent.width - 112
                height: 58
                text: qsTrId("Victory")
                tone: Label.Light
                edged: true
                font.pixelSize: 34
                fontSizeMode: Text.HorizontalFit
                minimumPixelSize: 16
                horizontalAlignment: Text.AlignHCenter
                verticalAlignment: Text.AlignVCenter
            }
            NumberAnimation on scale {
                running: victory.visible
                from: 0.1
                to: 1
                duration: 450
                easing.type: Easing.OutBack
            }
        }
        KingdomTileDetailsWindow {
            id: details
            anchors.fill: parent
            visible: false
            titleLabel: frame.titleLabel
            powerLabel: ownerRow
            kingdomLabel: allianceRow
            attackButton: attack

            WindowFrame {
                id: frame
                anchors.horizontalCenter: parent.horizontalCenter
                y: parent.height - height - 48
                width: parent.width - 32
                height: column.height + 64
                closeButton.visible: false

                Column {
                    id: column
                    x: 20
                    y: 36
                    width: frame.width - 40
                    spacing: 12

                    Column {
                        width: parent.width

                        ModalInfoRow { id: ownerRow; width: parent.width; title: qsTrId("Owner") }
                        ModalInfoRow { id: allianceRow; width: parent.width; title: qsTrId("Alliance") }
                    }
                    Button {
                        id: attack
                        anchors.horizontalCenter: parent.horizontalCenter
                        width: 200
                        kind: ButtonControl.Red
                        icon: "attack_icon"
                        text: qsTrId("Attack")
                    }
                }
            }
        }
        TutorialManager {
            anchors.fill: parent
            upperPlace: frame.y - 200 // between the castle and the window with the button
            lowerRoom: 0 // she mustn't hide the armies
        }
    }

    UIModalChoosePlayerSideFullscreenIntro {
        id: choice
        anchors.fill: parent
        visible: false
        opacity: 0
        sides: cards
        outsideButton: dim.button

        Dim {
            id: dim
            readonly property alias button: outside
            anchors.fill: parent

            ButtonControl {
                id: outside
                anchors.fill: parent
                frame: ""
                sound: ButtonControl.None
            }
        }
        SideCards {
            id: cards
            anchors.centerIn: parent
            anchors.verticalCenterOffset: 60 * (1 - choice.opacity)
            visible: choice.opacity > 0
            width: Math.min(parent.width - 48, 420)
        }
    }
}
