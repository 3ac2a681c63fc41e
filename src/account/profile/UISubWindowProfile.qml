import Client.Account
import Client.Ui

UISubWindowProfile {
    id: panel

    _header: header
    _changeAvatarButton: header.portrait
    _changeCountryButton: header.country
    _scroller: area
    _ownDoors: own
    _settingsDoors: settings
    implicitHeight: area.y + area.contentHeight

    PlayerHeader {
        id: header
        width: panel.width
    }
    ScrollArea {
        id: area
        y: header.height + 2
        width: panel.width
        height: panel.height - y

        MenuDoors {
            RowRepeater {
                id: own
                delegate: MenuDoor {}
            }
            RowRepeater {
                id: settings
                delegate: MenuDoor {}
            }
        }
    }
}
