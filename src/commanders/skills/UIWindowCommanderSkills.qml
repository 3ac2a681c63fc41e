import QtQuick
import Client.Commanders
import Client.Ui

UIWindowCommanderSkills {
    id: screen

    cancelSelection: frame.closeButton
    _title: frame.titleLabel
    _pointsLeft: points
    _tree: tree
    _resetButton: reset
    _autoAssignButton: autoAssign

    PageFrame {
        id: frame
        onCloseClicked: screen.Close()

        Label {
            id: points
            y: 34
            width: frame.width
            horizontalAlignment: Text.AlignHCenter
        }
        TreeView {
            id: tree
            x: 14
            y: 60
            width: frame.width - 28
            height: frame.height - 140
        }
        Row {
            id: buttons
            x: 16
            y: frame.height - 72
            spacing: 8

            Button {
                id: autoAssign
                width: reset.visible ? (frame.width - 40) / 2 : frame.width - 32
                text: qsTrId("SkillPointsAutoassign")
            }
            Button {
                id: reset
                width: (frame.width - 40) / 2
                kind: ButtonControl.Plain
                text: qsTrId("ResetHeroSkillTreeItem")
            }
        }
    }
}
