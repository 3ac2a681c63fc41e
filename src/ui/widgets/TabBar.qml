pragma ComponentBehavior: Bound
import QtQuick
import Client.Ui

TabsControl {
    id: bar

    property color textColor: Theme.light
    property color chosenTextColor: Theme.ink
    readonly property real room: width - 4 * (tabs.length - 1)
    // All have the same width, unless a long text needs some of the room of the short ones.
    readonly property var needs: Array.from(areIcons ? [] : tabs, tab => metrics.advanceWidth(tab) + 20)
    readonly property bool areAlike: needs.every(need => need <= room / tabs.length)
    readonly property real allNeeds: needs.reduce((sum, need) => sum + need, 0)
    readonly property Item chosenTab: row.count > current ? row.itemAt(current) : null

    implicitWidth: 384
    implicitHeight: 44

    FontMetrics {
        id: metrics
        font: Theme.textFont
    }
    Row {
        spacing: 4

        SameTextSize {}

        Repeater {
            id: row
            model: bar.tabs

            Tab {
                id: tab
                required property string modelData
                required property int index
                width: bar.room * (bar.areAlike ? 1 / bar.tabs.length : bar.needs[index] / bar.allNeeds)
                text: bar.areIcons ? "" : modelData
                icon: bar.areIcons ? modelData : ""
                isOn: index === bar.current
                textColor: isOn ? bar.chosenTextColor : bar.textColor
                onClicked: bar.choose(index)

                SpriteImage {
                    x: tab.width - width - 2
                    y: tab.height - height - 2
                    width: 16
                    height: 16
                    visible: tab.index >= bar.open
                    sprite: "locked_building_indicator"
                }
                Badge {
                    x: tab.width - width + 4
                    y: -6
                    text: bar.badges[tab.index] ?? ""
                }
            }
        }
    }
}
