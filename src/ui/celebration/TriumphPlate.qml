pragma ComponentBehavior: Bound
import QtQuick
import Client.Ui

TriumphPlate {
    id: plate

    _title: title
    _text: words
    _picture: picture
    _glory: glory

    readonly property real widest: Math.min(parent.width - 32, 400)

    // The size of a part that pops up when so much of the opening is over. Never 0, as Qt can't map touches to such a
    // part: it would take those in the corner of the window.
    function grown(start: real): real {
        const t = Math.min(1, Math.max(0, (opened - start) / 0.5)) - 1;
        return Math.max(0.001, 1 + 2.7 * t * t * t + 1.7 * t * t);
    }

    anchors.horizontalCenter: parent.horizontalCenter
    y: Math.max(180, parent.height * 0.4 - height / 2)
    width: picture.width // the ribbon and the text stick out; beside the picture, taps reach the buttons behind it
    height: faces.count > 0 ? 388 : 276
    visible: false
    frame: ""
    sound: ButtonControl.None

    Glory {
        id: glory
        anchors.horizontalCenter: parent.horizontalCenter
        anchors.verticalCenter: picture.verticalCenter
        width: 520
        height: 520
        staysLit: true

        SpriteImage {
            anchors.centerIn: parent
            width: 900
            height: 900
            z: -2 // behind the rays
            opacity: Math.min(1, 3 * plate.opened)
            sprite: "dusk"
        }
    }
    SpriteImage {
        id: picture
        anchors.horizontalCenter: parent.horizontalCenter
        anchors.horizontalCenterOffset: (0.5 - plate.middle) * width * scale
        width: 200
        height: 200
        scale: plate.grown(0) * 0.5 / plate.middle // a shadow beside the object doesn't make it smaller
    }
    Frame {
        anchors.horizontalCenter: parent.horizontalCenter
        y: 216
        width: Math.min(plate.widest - 40, words.implicitWidth + 64)
        height: 60
        visible: words.text !== ""
        scale: plate.grown(0.5)
        frame: "wood"

        Label {
            id: words
            x: 16
            y: 14
            width: parent.width - 32
            height: 40
            tone: Label.Gold
            edged: true
            font.pixelSize: 18
            fontSizeMode: Text.Fit
            minimumPixelSize: 12
            wrapMode: Text.Wrap
            horizontalAlignment: Text.AlignHCenter
            verticalAlignment: Text.AlignVCenter
        }
    }
    Frame {
        anchors.horizontalCenter: parent.horizontalCenter
        y: 172
        width: Math.min(plate.widest, Math.max(260, title.implicitWidth + 124))
        height: 56
        scale: plate.grown(0.25)
        frame: "ribbon"

        Title {
            id: title
            x: 44
            width: parent.width - 88
            height: 49
            tone: Label.Light
            edged: true
            font.pixelSize: 24
            fontSizeMode: Text.HorizontalFit
            minimumPixelSize: 12
            horizontalAlignment: Text.AlignHCenter
            verticalAlignment: Text.AlignVCenter
        }
    }
    Frame { // the battlefield's score may lie behind
        anchors.fill: people
        anchors.margins: -8
        visible: faces.count > 0
        scale: people.scale
        frame: "wood"
    }
    Row {
        id: people
        anchors.horizontalCenter: parent.horizontalCenter
        y: 286
        spacing: 8
        scale: plate.grown(0.5)

        Repeater {
            id: faces
            model: plate.people

            Column {
                id: person
                required property var modelData
                width: 120

                Face {
                    anchors.horizontalCenter: parent.horizontalCenter
                    width: 64
                    height: 64
                    sprite: person.modelData.portrait
                }
                Label {
                    width: person.width
                    height: 20
                    text: person.modelData.name
                    tone: Label.Light
                    edged: true
                    fontSizeMode: Text.HorizontalFit
                    minimumPixelSize: 12
                    elide: Text.ElideRight
                    horizontalAlignment: Text.AlignHCenter
                }
                Label {
                    width: person.width
                    height: 18
                    text: person.modelData.feat
                    tone: Label.Gold
                    edged: true
                    font.pixelSize: 14
                    horizontalAlignment: Text.AlignHCenter
                }
            }
        }
    }
}
