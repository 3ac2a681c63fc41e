import QtQuick
import Client.Events
import Client.Ui

UIModalEventHowToScorePoints {
    id: screen

    cancelSelection: frame.closeButton
    _title: frame.titleLabel
    _description: description
    _pointsList: actions

    WindowFrame {
        id: frame
        anchors.centerIn: parent
        width: screen.width - 32
        height: Math.min(description.height + actions.contentHeight + 90, screen.height - 96)
        onCloseClicked: screen.Close()

        Paragraph {
            id: description
            x: 24
            y: 40
            width: frame.width - 48
        }
        ScrollList {
            id: actions
            x: 20
            y: description.y + description.height + 12
            width: frame.width - 40
            height: frame.height - y - 22
            delegate: EventPointsRow {}
        }
    }
}
