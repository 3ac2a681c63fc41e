import QtQuick
import Client.Quests
import Client.Ui

UIChapterBookWidget {
    id: book

    _adviserButton: plate.portrait
    _button: plate.speech
    _chapterNumberLabel: number
    _chapterTitleLabel: title
    _rewardDot: dot
    implicitWidth: plate.implicitWidth
    implicitHeight: plate.implicitHeight
    onProgressed: jump.restart()

    Jump {
        id: jump
        who: plate
        size: 1.08
    }
    AdvisorPlate {
        id: plate
        width: Math.min(book.width, Math.max(number.implicitWidth, title.implicitWidth) + 70)

        Label {
            id: number
            y: 5
            width: parent.width
            tone: Label.Gold
            font.pixelSize: 14
        }
        Label {
            id: title
            y: 23
            width: parent.width
            tone: Label.Light
            font.pixelSize: 14
            fontSizeMode: Text.HorizontalFit
            minimumPixelSize: 11
            elide: Text.ElideRight
        }
    }
    Badge {
        id: dot
        anchors.right: plate.right
        anchors.rightMargin: -6
        y: -8
        text: "!"
    }
}
