import QtQuick
import Client.Bonuses
import Client.Ui

UIBonusListing {
    id: row

    component Stars: Row {
        anchors.verticalCenter: parent?.verticalCenter

        SpriteImage { width: 18; height: 18; sprite: "star" }
        SpriteImage { width: 18; height: 18; sprite: "star" }
        SpriteImage { width: 18; height: 18; sprite: "star" }
    }

    bonusLabel: name
    userStatus: attacker
    opponentStatus: defender
    attackerDiferential: attackerMark
    defenderDiferential: defenderMark

    implicitWidth: 384
    implicitHeight: 36

    Stars {
        id: attacker
        x: 8
    }
    SpriteImage {
        id: attackerMark
        x: 66
        y: (row.height - 16) / 2
        width: 16
        height: 16
        sprite: "upgrade_arrow"
    }
    Label {
        id: name
        x: 88
        width: row.width - 2 * x
        height: row.height
        font.weight: Font.Normal
        fontSizeMode: Text.HorizontalFit
        minimumPixelSize: 13
        elide: Text.ElideRight
        horizontalAlignment: Text.AlignHCenter
        verticalAlignment: Text.AlignVCenter
    }
    SpriteImage {
        id: defenderMark
        x: row.width - 82
        y: (row.height - 16) / 2
        width: 16
        height: 16
        sprite: "upgrade_arrow"
    }
    Stars {
        id: defender
        x: row.width - width - 8
    }
}
