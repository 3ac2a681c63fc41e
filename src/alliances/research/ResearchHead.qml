import QtQuick
import Client.Ui

// A research or an expertise: its tree item, its description, and a button for officers to recommend it.
Card {
    id: head

    readonly property UITreeItemListing icon: icon
    readonly property Label description: description
    readonly property Button recommend: recommend

    height: Math.max(98, texts.height + 20)

    TreeItem {
        id: icon
        x: 8
        y: 10
        width: 84
        height: 84
    }
    Column {
        id: texts
        x: 100
        y: (head.height - height) / 2
        width: head.width - x - 12
        spacing: 8

        Paragraph {
            id: description
            width: parent.width
        }
        Button {
            id: recommend
            height: 40
            kind: ButtonControl.Plain
            icon: "star"
            text: qsTrId("RecommendToAlliance")
        }
    }
}
