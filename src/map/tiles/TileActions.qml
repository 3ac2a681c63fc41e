import QtQuick

// The buttons of a tile: three in a line, or two where that leaves no gap.
Grid {
    id: actions

    readonly property int shown: visibleChildren.length
    readonly property real cell: (width - (columns - 1) * spacing) / columns

    columns: shown === 3 || shown > 4 ? 3 : Math.max(1, Math.min(2, shown))
    spacing: 8
}
