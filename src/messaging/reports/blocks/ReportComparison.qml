import QtQuick
import Client.Messaging
import Client.Ui

UIReportComparison {
    id: row

    _attackerValueLabel: attacker
    _nameLabel: name
    _defenderValueLabel: defender
    _separator: separator

    implicitWidth: 360
    implicitHeight: 34

    Label {
        id: attacker
        x: 12
        width: row.width * 0.2
        height: row.height
        fontSizeMode: Text.HorizontalFit
        minimumPixelSize: 11
        horizontalAlignment: Text.AlignLeft
        verticalAlignment: Text.AlignVCenter
    }
    Label {
        id: name
        x: row.width * 0.2 + 14
        width: row.width - 2 * x
        height: row.height
        tone: Label.SoftInk
        font.pixelSize: 15
        font.weight: Font.Normal
        fontSizeMode: Text.HorizontalFit
        minimumPixelSize: 11
        elide: Text.ElideRight
        horizontalAlignment: Text.AlignHCenter
        verticalAlignment: Text.AlignVCenter
    }
    Label {
        id: defender
        x: row.width - width - 12
        width: row.width * 0.2
        height: row.height
        fontSizeMode: Text.HorizontalFit
        minimumPixelSize: 11
        horizontalAlignment: Text.AlignRight
        verticalAlignment: Text.AlignVCenter
    }
    Divider {
        id: separator
        y: row.height - 2
        width: row.width
    }
}
