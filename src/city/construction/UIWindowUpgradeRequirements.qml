import QtQuick
import Client.Bonuses
import Client.City
import Client.Ui

UIWindowUpgradeRequirements {
    id: screen

    cancelSelection: frame.closeButton
    _windowTitleLabel: frame.titleLabel
    _scene: scene
    _typeImage: research
    _scroll: scroll
    _uiUpgradeRequirementsHelper: requirements
    _uiUpgradeStatsHelper: stats
    _uiUpgradeRewardsHelper: rewards
    _uiUpgradeRequirementsStatusHelper: actions

    PageFrame {
        id: frame
        content: scroll.y + scroll.contentHeight + actions.height + 28
        onCloseClicked: screen.Close()

        BuildingScene {
            id: scene
            x: 20
            y: 36
            width: frame.width - 40
            height: 150
            room: research.visible ? "header_study" : ""

            SpriteImage {
                id: research
                anchors.centerIn: parent
                width: 104
                height: 104
            }
            Frame {
                x: 10
                y: parent.height - height - 10
                width: levels.width + 24
                height: 30
                frame: "plate"

                Row {
                    id: levels
                    x: 12
                    height: parent.height
                    spacing: 6

                    Label {
                        id: now
                        height: parent.height
                        tone: Label.Light
                        verticalAlignment: Text.AlignVCenter
                    }
                    SpriteImage {
                        y: 8
                        width: 14
                        height: 14
                        visible: now.visible && next.visible
                        sprite: "next"
                    }
                    Label {
                        id: next
                        height: parent.height
                        tone: Label.LightReady
                        verticalAlignment: Text.AlignVCenter
                    }
                }
            }
        }
        ScrollArea {
            id: scroll
            x: 20
            y: scene.y + scene.height + 8
            width: frame.width - 40
            height: actions.y - y - 8

            UIUpgradeRequirementsHelper {
                id: requirements
                _requirements: needed.rows
                width: scroll.width
                height: needed.height

                RowsPanel {
                    id: needed
                    width: parent.width
                    title: qsTrId("UpgradeRequirementsTitle")
                }
            }
            UIUpgradeStatsHelper {
                id: stats
                _stats: gains.rows
                _currentLevelLabel: now
                _nextLevelLabel: next
                _infoButton: info
                width: scroll.width
                height: gains.height

                RowsPanel {
                    id: gains
                    width: parent.width
                    title: qsTrId("UpgradeGainsTitle")
                    titleRoom: 38
                }
                RoundButton {
                    id: info
                    x: parent.width - width - 6
                    y: 3
                    width: 32
                    height: 32
                    icon: "info"
                }
            }
            UIUpgradeRewardsHelper {
                id: rewards
                _rewards: given.rows
                width: scroll.width
                height: given.height

                RowsPanel {
                    id: given
                    width: parent.width
                    title: qsTrId("Rewards")
                }
            }
        }
        UIUpgradeRequirementsStatusHelper {
            id: actions

            readonly property real half: (width - 8) / 2

            _actionButton: start
            _realTimeLabel: start.priceLabel
            _instantActionButton: instant
            _instantActionCostLabel: instant.priceLabel
            _freeActionButton: free
            _speedUpButton: speedUp
            _originalTimeLabel: normalTime
            _maxLevelText: maxLevel
            x: 20
            y: frame.height - height - 20
            width: frame.width - 40
            height: normalTime.visible ? 82 : 62

            Caption {
                id: normalTime
                width: parent.width
                horizontalAlignment: Text.AlignRight
            }
            Item {
                y: parent.height - 62
                width: parent.width
                height: 62

                PriceButton {
                    id: instant
                    width: actions.half
                    priceIcon: "gold"
                }
                PriceButton {
                    id: start
                    x: instant.visible ? actions.half + 8 : 0
                    width: parent.width - x
                    kind: ButtonControl.Green
                    sound: ButtonControl.StartBuilding
                    priceIcon: "time"
                }
                PriceButton {
                    id: free
                    width: parent.width
                    kind: ButtonControl.Green
                    sound: ButtonControl.StartBuilding
                    price: qsTrId("Free")
                }
                Button {
                    id: speedUp
                    width: parent.width
                    height: 60
                    kind: ButtonControl.Blue
                    icon: "speedup_l"
                    text: qsTrId("SpeedUp")
                }
                Label {
                    id: maxLevel
                    width: parent.width
                    height: parent.height
                    tone: Label.SoftInk
                    text: qsTrId("MaxLevelReached")
                    horizontalAlignment: Text.AlignHCenter
                    verticalAlignment: Text.AlignVCenter
                    wrapMode: Text.Wrap
                }
            }
        }
    }
}
