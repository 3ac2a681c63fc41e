import Client.Account
import Client.Bonuses
import Client.Ui

UIPlayerBuff {
    id: buff

    _header: header
    _row: row

    implicitHeight: 40

    ListHeader {
        id: header
        width: buff.width
    }
    ValueRow {
        id: row
        width: buff.width
        height: 40
    }
}
