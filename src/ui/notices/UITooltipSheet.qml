pragma ComponentBehavior: Bound
import QtQuick
import Client.Ui

UITooltipSheet {
    id: sheet

    titleLabel: heading
    descriptionLabel: description

    width: 248
    height: column.height + 36
    visible: false

    Rectangle {
        // The pointer: a turned square, of which one corner sticks out from under the sheet.
        x: (sheet.isRight ? 28 : sheet.width - 28) - width / 2
        y: (sheet.isAbove ? sheet.height - 4 : 4) - height / 2
        width: 18
        height: 18
        rotation: 45
        color: "#8a5429"
    }
    Panel {
        anchors.fill: parent

        Column {
            id: column
            x: 18
            y: 18
            width: parent.width - 36
            spacing: 4

            Label {
                id: heading
                width: parent.width
                visible: text !== ""
                wrapMode: Text.Wrap
            }
            Paragraph {
                id: description
                width: parent.width
                visible: text !== ""
                font.pixelSize: 14
            }
            Repeater {
                model: sheet.items

                RewardRow {
                    id: reward
                    required property var modelData
                    width: column.width
                    icon: reward.modelData.icon
                    text: reward.modelData.text
                }
            }
        }
    }
}
