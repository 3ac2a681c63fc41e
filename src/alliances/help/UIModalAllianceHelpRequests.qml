import QtQuick
import Client.Alliances
import Client.Ui

UIModalAllianceHelpRequests {
    id: panel

    _pointsSlider: points
    _scroller: list
    _nobodyToHelp: nobody
    _helpAllButton: all
    implicitHeight: list.y + list.contentHeight + 8 + (all.visible ? all.height : nobody.height + 8)

    Panel {
        width: panel.width
        height: 60

        SpriteImage {
            x: 12
            y: 8
            width: 44
            height: 44
            sprite: "alliance_points"
        }
        Label {
            x: 64
            width: parent.width - x - 12
            height: 32
            text: qsTrId("AllianceHelpPoints")
            verticalAlignment: Text.AlignVCenter
        }
        ProgressBar {
            id: points
            x: 64
            y: 31
            width: parent.width - x - 12
            kind: ProgressBarControl.Gold
        }
    }
    ScrollList {
        id: list
        y: 68
        width: panel.width
        height: (all.visible ? all : nobody).y - 8 - y
        delegate: HelpRow {}
    }
    Paragraph {
        id: nobody
        x: 16
        y: panel.height - height - 8
        width: panel.width - 32
        text: qsTrId("NobodyNeedsHelp")
        horizontalAlignment: Text.AlignHCenter
    }
    Button {
        id: all
        anchors.horizontalCenter: parent.horizontalCenter
        y: panel.height - height
        width: 200
        kind: ButtonControl.Green
        text: qsTrId("HelpAll")
    }
}
