pragma ComponentBehavior: Bound
import QtQuick
import Client.Ui

// Throws a handful of confetti whenever `thrown` changes.
Item {
    id: sky

    property int thrown: 0
    property real time: 1 // of the fall, from 0 to 1; at 1 nothing is drawn

    clip: true
    onThrownChanged: fall.restart()

    NumberAnimation {
        id: fall
        target: sky
        property: "time"
        from: 0
        to: 1
        duration: 2600
    }

    Repeater {
        model: sky.time < 1 ? 36 : 0

        Rectangle {
            required property int index
            readonly property real side: index * 0.618 % 1

            x: sky.width * (0.5 + (side - 0.5) * Math.min(1, 0.3 + sky.time * 1.4))
            y: sky.height * (0.25 - 0.5 * sky.time + (1.1 + 0.5 * (index * 0.4142 % 1)) * sky.time * sky.time)
            width: 7
            height: 11
            rotation: 360 * sky.time * (1 + index % 4)
            opacity: Math.min(1, 4 * (1 - sky.time))
            color: [Theme.gold, Theme.ready, Theme.missing, Theme.light][index % 4]
        }
    }
}
