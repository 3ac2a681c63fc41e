import QtQuick
import Client.Alliances
import Client.Ui

UIModalJoinAlliance {
    id: screen

    hideCurrent: false
    cancelSelection: frame.closeButton
    avatarImage: avatar
    joinText: text
    joinAllianceButton: join

    SheetFrame {
        id: frame
        width: screen.width - 48
        title: qsTrId("JoinAlliance")
        onCloseClicked: screen.Close()
        spacing: 16

        Frame {
            anchors.horizontalCenter: parent.horizontalCenter
            width: 96
            height: 96
            frame: "picture"

            SpriteImage {
                id: avatar
                anchors.fill: parent
                anchors.margins: 12
            }
        }
        Paragraph {
            id: text
            width: parent.width
            markup: true
            horizontalAlignment: Text.AlignHCenter
        }
        Button {
            id: join
            anchors.horizontalCenter: parent.horizontalCenter
            width: 200
            kind: ButtonControl.Green
            text: qsTrId("Join")
        }
    }
}
