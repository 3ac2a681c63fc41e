import QtQuick

// Buttons that may be hidden: three in a line, each as wide as its words ask for, or two where that leaves no gap.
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
