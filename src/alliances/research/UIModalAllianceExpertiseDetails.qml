pragma ComponentBehavior: Bound
import QtQuick
import Client.Alliances
import Client.Bonuses
import Client.Ui

UIModalAllianceExpertiseDetails {
    id: screen

    hideCurrent: false
    cancelSelection: frame.closeButton
    _title: frame.titleLabel
    _icon: head.icon
    _description: head.description
    _recommendButton: head.recommend
    _infoButton: info
    _bonus: bonus
    _duration: duration
    _requirementsPanel: requirements
    _requirement: requirement
    _donate: donate
    _activation: activation
    _costs: costs
    _resourceSelector: selector
    _resources: resources
    _activateButton: activate
    _timeLeft: time

    ResearchSheet {
        id: frame
        anchors.centerIn: parent
        width: screen.width - 24
        room: screen.height - 64
        onCloseClicked: screen.Close()

        ResearchHead {
            id: head
            width: parent.width
        }
        Item {
            width: parent.width
            height: benefits.y + benefits.height

            ListHeader {
                id: header
                width: parent.width
                title: qsTrId("Bonus")
            }
            RoundButton {
                id: info
                x: parent.width - width - 6
                y: 3
                width: 32
                height: 32
                icon: "info"
            }
            Card {
                id: benefits
                y: header.height + 6
                width: parent.width
                height: rows.height + 8

                Column {
                    id: rows
                    y: 4
                    width: parent.width

                    ValueRow { id: bonus; width: parent.width; height: 38 }
                    ValueRow { id: duration; width: parent.width; height: 38 }
                }
            }
        }
        Countdown {
            id: time
            width: parent.width
            horizontalAlignment: Text.AlignHCenter
        }
        Column {
            id: requirements
            width: parent.width
            spacing: 6

            ListHeader {
                width: parent.width
                title: qsTrId("UpgradeRequirementsTitle")
            }
            Card {
                width: parent.width
                height: 48

                ValueRow { id: requirement; y: 2; width: parent.width }
            }
        }
        DonatePanel {
            id: donate
            width: parent.width
        }
        Column {
            id: activation
            width: parent.width
            spacing: 8

            ListHeader {
                width: parent.width
                title: qsTrId("AllianceWarehouseTooltipTitle")
                visible: costs.count > 0
            }
            Flow {
                width: parent.width
                spacing: 6

                RowRepeater {
                    id: costs
                    delegate: ResearchItem {}
                }
            }
            Column {
                id: selector
                width: parent.width
                spacing: 6

                Paragraph {
                    width: parent.width
                    text: qsTrId("ExpertiseSelectResourceErrorText")
                }
                Row {
                    spacing: 6

                    RowRepeater {
                        id: resources

                        ToggleControl {
                            id: resource
                            width: (screen.width - 96) / 5
                            height: 56
                            oneOfMany: true
                            frame: isOn ? "button-gold" : "tile-plain"

                            SpriteImage {
                                anchors.centerIn: parent
                                anchors.verticalCenterOffset: -2
                                width: 40
                                height: 40
                                sprite: resource.icon
                            }
                        }
                    }
                }
            }
            Button {
                id: activate
                width: parent.width
                height: 52
                kind: ButtonControl.Green
                text: qsTrId("VipActivateButton")
            }
        }
    }
}
