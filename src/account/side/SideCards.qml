import QtQuick
import Client.Account
import Client.Ui

UISideCards {
    id: cards

    northSideButton: north
    southSideButton: south

    implicitHeight: column.height

    Column {
        id: column
        width: cards.width
        spacing: 24

        Frame {
            anchors.horizontalCenter: parent.horizontalCenter
            width: Math.min(parent.width, heading.implicitWidth + 112)
            height: 48
            frame: "ribbon"

            Title {
                id: heading
                x: 40
                width: parent.width - 80
                height: 42
                text: qsTrId("ChooseSideTitle")
                tone: Label.Light
                edged: true
                fontSizeMode: Text.HorizontalFit
                minimumPixelSize: 13
                horizontalAlignment: Text.AlignHCenter
                verticalAlignment: Text.AlignVCenter
            }
        }
        SideCard {
            id: north
            width: parent.width
            picture: "header_north"
            text: qsTrId("PlayerSideNorth")
            description: qsTrId("ChooseSideNorth")
        }
        SideCard {
            id: south
            width: parent.width
            picture: "header_south"
            text: qsTrId("PlayerSideSouth")
            description: qsTrId("ChooseSideSouth")
        }
        Paragraph {
            width: parent.width
            text: qsTrId("ChooseSideMeaning")
            tone: Label.Light
            horizontalAlignment: Text.AlignHCenter
        }
    }
}
