pragma ComponentBehavior: Bound
import Client.Alliances
import Client.Ui

UIModalAllianceBuildings {
    id: panel

    _buildings: buildings
    _note: note
    implicitHeight: Math.max(160, area.contentHeight)

    ScrollArea {
        id: area
        anchors.fill: parent

        RowRepeater {
            id: buildings
            delegate: AllianceBuildingItem { width: area.width }
        }
    }
    LoadingNote {
        id: note
        anchors.fill: area
    }
}
