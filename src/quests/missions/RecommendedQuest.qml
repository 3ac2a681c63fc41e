import QtQuick
import Client.Quests
import Client.Ui

UIComponentRecommendedQuest {
    id: quest

    _adviserButton: plate.portrait
    _titleButton: plate.speech
    _questTitle: title
    implicitWidth: plate.implicitWidth
    implicitHeight: plate.implicitHeight

    AdvisorPlate {
        id: plate
        width: Math.min(quest.width, title.implicitWidth + 72)

        Label {
            id: title
            anchors.fill: parent
            tone: Label.Light
            font.pixelSize: 14
            wrapMode: Text.Wrap
            maximumLineCount: 2
            lineHeight: 0.9
            elide: Text.ElideRight
            verticalAlignment: Text.AlignVCenter
        }
    }
}
