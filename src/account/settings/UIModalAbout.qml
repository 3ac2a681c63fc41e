import QtQuick
import Client.Account
import Client.Ui

UIModalAbout {
    id: panel

    _gameName: name
    _gameVersion: version
    _moreGames: store
    _website: website
    _privacyPolicy: privacy
    _termsOfService: terms
    implicitHeight: area.contentHeight

    ScrollArea {
        id: area
        anchors.fill: parent

        Item {
            width: area.width
            height: 168

            SpriteImage {
                anchors.horizontalCenter: parent.horizontalCenter
                y: 4
                width: 96
                height: 96
                sprite: "castleSkin"
            }
            Title {
                id: name
                y: 102
                width: parent.width
                horizontalAlignment: Text.AlignHCenter
            }
            Caption {
                id: version
                y: 132
                width: parent.width
                horizontalAlignment: Text.AlignHCenter
            }
        }
        Button {
            id: website
            width: area.width
            kind: ButtonControl.Plain
            text: qsTrId("AboutWebsite")
        }
        Button {
            id: store
            width: area.width
            kind: ButtonControl.Plain
            text: qsTrId("AboutStorePage")
        }
        Button {
            id: terms
            width: area.width
            kind: ButtonControl.Plain
            text: qsTrId("TermsOfService")
        }
        Button {
            id: privacy
            width: area.width
            kind: ButtonControl.Plain
            text: qsTrId("PrivacyPolicy")
        }
    }
}
