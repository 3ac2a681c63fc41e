import QtQuick

// Light beside a commander, in the colour of its rarity.
Rectangle {
    id: light

    property int rarity: 0 // ItemRarity
    property color hue: ({2: "#3aa0ff", 3: "#b04cff", 4: "#ffb020"})[rarity] ?? "#f0e0c0"

    gradient: Gradient {
        orientation: Gradient.Horizontal

        GradientStop {
            position: 0
            color: Qt.alpha(light.hue, 0.5)
        }
        GradientStop {
            position: 0.3
            color: Qt.alpha(light.hue, 0)
        }
        GradientStop {
            position: 0.7
            color: Qt.alpha(light.hue, 0)
        }
        GradientStop {
            position: 1
            color: Qt.alpha(light.hue, 0.5)
        }
    }

    Behavior on hue {
        ColorAnimation {
            duration: 500
        }
    }
}
