import QtQuick

// For buttons that may be hidden: up to three in a line, but four in two pairs. Three share the line according to their
// texts.
Grid {
    id: grid

    readonly property int shown: visibleChildren.length

    function part(button: Item): real {
        const room = width - (columns - 1) * spacing;
        if (shown !== 3)
            return room / columns;
        let wanted = 0;
        for (let i = 0; i < children.length; ++i)
            wanted += children[i].visible ? children[i].implicitWidth : 0;
        return room * button.implicitWidth / Math.max(1, wanted);
    }

    columns: shown === 3 || shown > 4 ? 3 : Math.max(1, Math.min(2, shown))
    spacing: 8
    Component.onCompleted: {
        for (let i = 0; i < children.length; ++i) {
            const button = children[i];
            button.width = Qt.binding(() => part(button));
        }
    }
}
