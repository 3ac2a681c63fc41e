import QtQuick
import Client.City
import Client.Ui

UIBuildingsStatusHelper {
    id: status

    _scene: scene
    _pictureButton: picture
    _buildingLevelText: level.label
    _troopCountText: troops.label
    _prisonTroopCountText: freed.label
    _buildingInfoButton: info
    _demolishButton: demolish
    _upgradeButton: upgrade
    _maxLevelText: maxLevel
    _speedupUpgradeHolder: job
    _speedupSliderDescription: description
    _speedupSlider: bar
    _speedupButton: help

    implicitHeight: scene.height + (upgrade.visible || maxLevel.visible || job.visible ? 60 : 0)

    component Line: Frame {
        readonly property Label label: text

        width: text.implicitWidth + 24
        height: 28
        frame: "plate"
        visible: text.text !== ""

        Label {
            id: text
            x: 12
            height: parent.height
            tone: Label.Light
            verticalAlignment: Text.AlignVCenter
        }
    }

    BuildingScene {
        id: scene
        width: status.width
    }
    ButtonControl {
        id: picture
        anchors.fill: scene
        frame: ""
    }
    Flow { // side by side, to keep the building's door visible
        x: 10
        y: scene.height - height - 10
        width: status.width - 20
        spacing: 4

        Line { id: level }
        Line { id: troops }
        Line { id: freed }
    }
    RoundButton {
        id: info
        x: status.width - width - 10
        y: 10
        width: 40
        height: 40
        icon: "info"
    }
    UIDemolishBuildingButton {
        id: demolish
        x: info.x
        y: 58
        width: 40
        height: 40
        _button: ruin

        RoundButton {
            id: ruin
            anchors.fill: parent
            kind: ButtonControl.Red
            icon: "demolish_icon"
            dimmed: job.visible
        }
    }

    Button {
        id: upgrade
        y: scene.height + 8
        width: status.width
        height: 52
        kind: ButtonControl.Green
        icon: "upgrade_arrow"
        text: qsTrId("Upgrade")
    }
    Label {
        id: maxLevel
        y: scene.height + 8
        width: status.width
        height: 52
        tone: Label.SoftInk
        text: qsTrId("MaxLevelReached")
        horizontalAlignment: Text.AlignHCenter
        verticalAlignment: Text.AlignVCenter
        wrapMode: Text.Wrap
    }
    Item {
        id: job
        y: scene.height + 8
        width: status.width
        height: 52

        Label {
            id: description
            width: help.x - 12
            fontSizeMode: Text.HorizontalFit
            minimumPixelSize: 12
            elide: Text.ElideRight
        }
        ProgressBar {
            id: bar
            y: 26
            width: help.x - 12
            height: 24
        }
        Button {
            id: help
            x: parent.width - width
            width: 124
            height: 52
        }
    }
}
