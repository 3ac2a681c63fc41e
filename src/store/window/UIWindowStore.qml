pragma ComponentBehavior: Bound
import QtQuick
import Client.Core
import Client.Store
import Client.Ui

UIWindowStore {
    id: screen

    cancelSelection: frame.closeButton
    showGoldButton: true
    _storeBackground: season
    _storeTabs: tabs
    _subTabs: subTabs
    _storeSections: sections

    PageFrame {
        id: frame
        y: 84 // keeps the player's gold visible
        content: screen.height - 104
        title: qsTrId("Store")
        onCloseClicked: screen.Close()

        SpriteImage {
            id: season
            x: 10
            y: 10
            width: frame.width - 20
            height: 74
            visible: sprite !== ""
            fit: SpriteImage.Cover

            Rectangle {
                anchors.fill: parent
                gradient: Gradient {
                    GradientStop { position: 0; color: "transparent" }
                    GradientStop { position: 1; color: Theme.edge }
                }
            }
        }
        Flickable {
            id: strip
            x: 20
            y: 30
            width: frame.width - 40
            height: 54
            contentWidth: tabs.width
            clip: true
            flickableDirection: Flickable.HorizontalFlick
            onVisibleChanged: if (visible) showChosen() // closed windows return all their lists to the start

            function showChosen() {
                contentX = Math.max(0, Math.min(tabs.width - width, tabs.middle - width / 2));
            }

            TabBar {
                id: tabs
                y: 10
                width: strip.width * Math.max(1, tabs.tabs.length / 2.5) // half a tab shows that there are more
                textColor: plain.activeColor
                chosenTextColor: chosen.activeColor
                readonly property real middle: chosenTab ? chosenTab.x + chosenTab.width / 2 : 0
                onMiddleChanged: strip.showChosen()

                ProjectSpecificColor { id: plain; colorKey: "Store - Tab Text" }
                ProjectSpecificColor { id: chosen; colorKey: "Store - Tab Text Selected" }
            }
        }
        TabBar {
            id: subTabs
            x: 32
            y: 88
            width: frame.width - 64
            textColor: tabs.textColor
            chosenTextColor: tabs.chosenTextColor
        }
        Item {
            id: sections
            x: 20
            y: subTabs.visible ? 136 : 90
            width: frame.width - 40
            height: frame.height - y - 20
        }
    }
}
