import QtQuick
import Client.Ava
import Client.Overlay
import Client.Ui

// The buttons that only the kingdom map has, at its left edge, with the compass beside them.
MapUIView {
    id: overlay

    _jumpToKvKButton: kvk
    _openMiniMapKvKButton: kvkMap
    _openMiniMapAvAButton: avaMap
    _openMiniMapOriginalKingdomButton: kingdomMap
    _jumpToWarzoneButton: warZone
    _jumpToLandmarksButton: landmarks
    _bookmarksButton: bookmarks
    _fullscreenToggleButton: fullscreen
    _searchCoordinates: coordinates
    _searchMapButton: search
    _homeButton: home

    readonly property real scoreRoom: score.visible ? score.height + 6 : 0
    readonly property real lowerEdge: height - 142 - (isOnBattlefield ? score.height + 6 : 0) // also in full screen

    anchors.fill: parent
    onScoreRoomChanged: MakeRoom(scoreRoom)

    component MapButton: RoundButton {
        width: 44
        height: 44
        kind: ButtonControl.Plain
    }

    MarchWarning {
        anchors.fill: parent
        visible: overlay.isFullScreen // otherwise the main overlay has it
    }

    // Below the running jobs. Uses a second column if the screen is not high enough.
    Flow {
        readonly property int rows: Math.max(3, Math.floor((overlay.lowerEdge - 232 + spacing) / 50))
        readonly property int shown: {
            let count = 0;
            for (let i = 0; i < children.length; ++i)
                if (children[i].visible)
                    ++count;
            return count;
        }

        x: 8
        y: overlay.lowerEdge - height
        height: Math.min(rows, shown) * 50 - spacing
        flow: Flow.TopToBottom
        spacing: 6

        MapButton { id: kvk; icon: "map_kvk" }
        MapButton { id: warZone; icon: "map_warzone" }
        MapButton { id: landmarks; icon: "map_landmarks" }
        MapButton { id: kvkMap; icon: "map_minimap_event" }
        MapButton { id: avaMap; icon: "map_minimap_event" }
        MapButton { id: kingdomMap; icon: "map_minimap" }
        MapButton { id: coordinates; icon: "map_coordinates" }
        MapButton { id: search; icon: "map_search" }
        MapButton { id: bookmarks; icon: "map_bookmarks" }
        MapButton { id: home; icon: "map_home" }
        MapButton { id: fullscreen; icon: "map_fullscreen" }
    }

    ScoreBoard {
        id: score
        x: 8
        y: overlay.height - 142 - height
        width: overlay.width - 16
        visible: overlay.isOnBattlefield && !overlay.isFullScreen
    }
    UIComponentMapHomeIndicator {
        x: 58 // beside the buttons, where it covers least of the map
        y: overlay.lowerEdge - 64
        width: 64
        height: 68
        _label: distance
        _arrow: arrow
        _button: compass

        RoundButton {
            id: compass
            x: 6
            width: 52
            height: 52
            kind: ButtonControl.Plain

            SpriteImage {
                id: arrow
                anchors.fill: parent
                anchors.margins: 11
                sprite: "map_compass"
            }
            Frame {
                x: -6
                y: 44
                width: 64
                height: 20
                frame: "plate"

                Label {
                    id: distance
                    anchors.centerIn: parent
                    tone: Label.Light
                    font.pixelSize: 12
                }
            }
        }
    }
}
