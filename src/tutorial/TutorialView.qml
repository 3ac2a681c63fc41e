pragma ComponentBehavior: Bound
import QtQuick
import Client.Tutorial
import Client.Ui

// The adviser at the lower edge, or at the upper one if the target is in the lower half; a shade around the target, and
// a hand that taps it.
TutorialView {
    id: view

    readonly property point middle: Qt.point(view.manager.target.x + view.manager.target.width / 2, view.manager.target.y + view.manager.target.height / 2)

    _advisor: adviser
    _chatBubbleBody: words
    _skipButton: skip

    anchors.fill: parent

    Connections {
        target: view.manager

        function onBlocked() {
            flash.restart();
            if (!pulse.running)
                pulse.start();
        }
    }

    Item {
        id: shade

        readonly property real beyond: 200 // also covers what is outside the safe area
        readonly property rect hole: view.manager.hasTarget ? view.manager.target : Qt.rect(0, 0, 0, 0)

        anchors.fill: parent
        visible: view.manager.isDark
        opacity: 0.45

        SequentialAnimation {
            id: flash
            NumberAnimation { target: shade; property: "opacity"; to: 0.9; duration: 250 }
            NumberAnimation { target: shade; property: "opacity"; to: 0.45; duration: 400 }
        }

        // One border around the hole: several pieces would leave seams between them.
        Rectangle {
            readonly property real thickness: shade.width + shade.height + shade.beyond

            x: shade.hole.x - thickness
            y: shade.hole.y - thickness
            width: shade.hole.width + 2 * thickness
            height: shade.hole.height + 2 * thickness
            color: "transparent"
            border.width: thickness
            border.color: "#140a04"
        }
    }

    Rectangle {
        id: ring
        x: view.manager.target.x - 4
        y: view.manager.target.y - 4
        width: view.manager.target.width + 8
        height: view.manager.target.height + 8
        visible: view.manager.hasTarget
        color: "transparent"
        border.color: Theme.gold
        border.width: 5
        radius: 12

        SequentialAnimation on scale {
            running: ring.visible
            loops: Animation.Infinite
            NumberAnimation { from: 1.06; to: 1; duration: 500 }
            PauseAnimation { duration: 700 }
        }
    }
    SpriteImage {
        id: hand

        // The fingertip is at the upper left of the picture, which is turned round for targets near the lower edge,
        // where there is no room below. A button's text stays readable.
        readonly property bool isAbove: view.middle.y > view.height - 60
        readonly property bool isButton: view.manager.target.width > 2 * view.manager.target.height
        readonly property point tip: Qt.point(view.middle.x + (isButton ? view.manager.target.width * 0.36 : Math.min(view.manager.target.width * 0.15, 24)), view.manager.target.y + view.manager.target.height * (isAbove ? 0.35 : 0.65))
        property real away

        x: tip.x - width * (isAbove ? 0.84 : 0.16) + (isAbove ? -away : away) / 3
        y: tip.y - height * (isAbove ? 0.96 : 0.04) + (isAbove ? -away : away)
        width: 76
        height: 76
        visible: view.manager.hasTarget
        rotation: isAbove ? 180 : 0
        sprite: "tutorial_hand"

        SequentialAnimation on away {
            running: hand.visible
            loops: Animation.Infinite
            NumberAnimation { from: 0; to: 18; duration: 450 }
            NumberAnimation { from: 18; to: 0; duration: 300 }
        }
    }

    Item {
        id: speech

        property bool isAbove

        // Stays where it is while the hand is away.
        Binding on isAbove {
            when: view.manager.hasTarget || !view.manager.isDark
            value: view.manager.hasTarget && view.middle.y > view.height / 2
            restoreMode: Binding.RestoreNone
        }

        y: isAbove ? view.manager.upperPlace : view.height - height - view.manager.lowerRoom
        width: view.width
        height: 190
        visible: view.manager.speaks
        onVisibleChanged: appear.restart()
        transformOrigin: Item.Center

        SequentialAnimation {
            id: pulse
            NumberAnimation { target: speech; property: "scale"; to: 1.06; duration: 250 }
            NumberAnimation { target: speech; property: "scale"; to: 1; duration: 250 }
        }

        NumberAnimation {
            id: appear
            target: speech
            property: "opacity"
            from: 0
            to: 1
            duration: 250
        }

        Panel {
            id: bubble
            solid: false // a tap on the text continues, too
            x: 10
            y: speech.height - height - 14
            width: speech.width - x - 10
            height: Math.max(column.height + 44, 110)

            Column {
                id: column
                x: 160
                y: (bubble.height - height) / 2
                width: bubble.width - x - 22
                spacing: 6

                Paragraph {
                    id: words
                    width: parent.width
                    onTextChanged: appear.restart()
                }
                Caption {
                    width: parent.width
                    visible: view.manager.canContinue
                    text: qsTrId("OnboardingTapAnywhere")
                    horizontalAlignment: Text.AlignRight
                }
            }
        }
        SpriteImage {
            id: adviser
            x: 4
            y: bubble.y + bubble.height - height - 7 // she stands behind the frame's lower edge
            width: 168
            height: 168
        }
    }

    Button {
        id: skip
        x: view.width - width - 8
        y: 8
        width: 100
        text: "Skip" // only for developers
        visible: false
    }
}
