import Client.Ui

// A question that shows its answer when it is tapped.
Foldout {
    id: row

    required property var modelData

    width: parent ? parent.width : 0
    title: modelData.question

    Paragraph {
        x: 14
        width: row.width - 28
        text: row.modelData.answer
    }
}
