pragma ComponentBehavior: Bound
import Client.Messaging
import Client.Ui

UIModalChatSettings {
    id: screen

    cancelSelection: frame.closeButton
    _bubbles: bubbles

    WindowFrame {
        id: frame
        anchors.centerIn: parent
        width: screen.width - 24
        height: Math.min(screen.height - 120, list.contentHeight + 64)
        title: qsTrId("ChatBubblePersonalize")
        onCloseClicked: screen.Close()

        ScrollArea {
            id: list
            x: 20
            y: 40
            width: frame.width - 40
            height: frame.height - 60

            RowRepeater {
                id: bubbles
                ChatBubbleRow {
                    width: screen.width - 64
                }
            }
        }
    }
}
