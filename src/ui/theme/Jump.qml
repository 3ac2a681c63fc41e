import QtQuick

// Lets an item jump for half a second, when something in it can be claimed or has just been.
SequentialAnimation {
    id: jump

    required property Item who
    property real size: 1.2

    NumberAnimation {
        target: jump.who
        property: "scale"
        to: jump.size
        duration: 80
        easing.type: Easing.OutCirc
    }
    NumberAnimation {
        target: jump.who
        property: "scale"
        to: 1
        duration: 420
        easing.type: Easing.OutElastic
    }
}
