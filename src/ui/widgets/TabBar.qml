pragma ComponentBehavior: Bound
import QtQuick
import Client.Ui

TabsControl {
    id: bar

    property color textColor: Theme.light
    property color chosenTextColor: Theme.ink

    implicitWidth: 384
    implicitHeight: 44

    Row {
        spacing: 4

        SameTextSize {}

        Repeater {
            model: bar.tabs

            Tab {
                id: tab
                required property string modelData
                required property int index
                width: (bar.width + 4) / bar.tabs.length - 4
                text: bar.areIcons ? "" : modelData
                icon: bar.areIcons ? modelData : ""
                isOn: index === bar.current
                textColor: isOn ? bar.chosenTextColor : bar.textColor
                onClicked: {
                    bar.choose(index)
                    isOn = Qt.binding(() => index === bar.current)
                }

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
