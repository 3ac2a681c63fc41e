pragma ComponentBehavior: Bound
import QtQuick
import Client.Map
import Client.Ui

UIModalWonderInformation {
    id: screen

    cancelSelection: frame.closeButton
    _title: frame.titleLabel
    _info: info
    _title1: title1
    _paragraph1: paragraph1
    _title2: title2
    _paragraph2: paragraph2
    _note: note

    component Lines: Paragraph {
        width: frame.width - 48
        horizontalAlignment: undefined // left or right, depending on the script
    }
    component Heading: Title {
        width: frame.width - 48
        wrapMode: Text.Wrap
        horizontalAlignment: undefined // left or right, depending on the script
    }

    WindowFrame {
        id: frame
        anchors.centerIn: parent
        width: screen.width - 24
        height: Math.min(area.contentHeight + 72, screen.height - 64)
        onCloseClicked: screen.Close()

        ScrollArea {
            id: area
            x: 24
            y: 44
            width: frame.width - 48
            height: frame.height - 68

            Lines { id: info }
            Heading { id: title1 }
            Lines { id: paragraph1 }
            Heading { id: title2 }
            Lines { id: paragraph2 }
            Lines { id: note }
        }
    }
}
