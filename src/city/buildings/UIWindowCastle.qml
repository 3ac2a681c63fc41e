pragma ComponentBehavior: Bound
import QtQuick
import Client.City
import Client.Ui

UIWindowCastle {
    id: panel

    _toggleGroup: tabs
    _leadersView: leaders
    _skinsView: skins
    _economyView: economy

    TabBar {
        id: tabs
        width: panel.width
    }
    ScrollArea {
        id: leaders
        y: 52
        width: panel.width
        height: panel.height - y

        CastleLeader {
            width: leaders.width
            isMayor: true
        }
        CastleLeader {
            width: leaders.width
        }
    }
    CastleSkins {
        id: skins
        y: 52
        width: panel.width
        height: panel.height - y
    }
    ScrollArea {
        id: economy
        y: 52
        width: panel.width
        height: panel.height - y

        UIViewCastleEconomics {
            width: economy.width
            height: resources.height
            _verticalGroup: rows

            Column {
                id: resources
                width: parent.width
                spacing: 10

                RowRepeater {
                    id: rows
                    EconomyPanel {
                        width: tabs.width
                    }
                }
            }
        }
    }
}
