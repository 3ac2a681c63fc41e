import Client.Account
import Client.Items
import Client.Ui

UIModalChoosePlayerSide {
    id: screen

    hideCurrent: false
    cancelSelection: frame.closeButton
    title: frame.titleLabel
    sideImage: picture
    changeSideItem: action

    WindowFrame {
        id: frame
        anchors.centerIn: parent
        width: screen.width - 24
        height: action.y + action.height + 28
        onCloseClicked: screen.Close()

        Frame {
            id: view
            x: 20
            y: 40
            width: frame.width - 40
            height: width * 3 / 8
            frame: "picture"

            SpriteImage {
                id: picture
                anchors.fill: parent
                anchors.margins: 5
                fit: SpriteImage.Cover
            }
        }
        ItemAction {
            id: action
            x: 20
            y: view.y + view.height + 16
            width: frame.width - 40
        }
    }
}
