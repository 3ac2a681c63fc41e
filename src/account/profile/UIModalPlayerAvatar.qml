import Client.Account
import Client.Ui

UIModalPlayerAvatar {
    id: panel

    _scroller: grid
    implicitHeight: grid.y + grid.contentHeight

    ScrollGrid {
        id: grid
        y: 8
        width: panel.width
        height: panel.height - y
        tileWidth: 120
        tileHeight: 120
        delegate: AvatarTile {}
    }
}
