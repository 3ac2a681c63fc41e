pragma ComponentBehavior: Bound
import QtQuick
import Client.Commanders
import Client.Ui

UIModalCommanderItemSetDetails {
    id: screen

    hideCurrent: false
    cancelSelection: frame.closeButton
    _title: frame.titleLabel
    _equipmentsGroup: pieces
    _bonusesGroup: tiers

    SheetFrame {
        id: frame
        onCloseClicked: screen.Close()

        ScrollList {
            id: pieces
            width: parent.width
            height: Math.min(contentHeight, Math.max(240, screen.height - tiers.parent.height - 240))
            delegate: CommanderItemRow {}
        }
        Paragraph {
            width: parent.width
            visible: tiers.count > 0
            text: qsTrId("EquipmentSetMenuBonusesTooltip")
            horizontalAlignment: Text.AlignHCenter
        }
        Column {
            width: parent.width
            spacing: 8

            RowRepeater {
                id: tiers
                Label {
                    id: tier
                    width: frame.inner
                    leftPadding: 24
                    wrapMode: Text.Wrap

                    SpriteImage {
                        width: 20
                        height: 20
                        visible: tier.tone === Label.Ready
                        sprite: "check_dropshadow"
                    }
                }
            }
        }
    }
}
