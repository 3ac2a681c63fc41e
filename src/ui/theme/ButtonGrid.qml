import QtQuick

// For buttons that may be hidden: up to three in a line, but four in two pairs. Three share the line according to their
// texts, and their icons if all of them fit.
Grid {
    id: grid

    readonly property int shown: visibleChildren.length

    function part(button: Item): real {
        const room = width - (columns - 1) * spacing;
        if (shown !== 3)
            return room / columns;
        let buttons = [];
        for (let i = 0; i < children.length; ++i)
            if (children[i].visible)
                buttons.push(children[i]);
        const share = (one, width) => room * width(one) / Math.max(1, buttons.reduce((sum, other) => sum + width(other), 0));
        const withIcon = one => one.implicitWidth;
        const fits = buttons.every(one => share(one, withIcon) >= one.widthWithIcon);
        return share(button, fits ? withIcon : one => one.implicitWidth - one.iconWidth);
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
