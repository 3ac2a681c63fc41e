import QtQuick
import Client.Messaging
import Client.Ui

UIMailReportHeader {
    id: header

    _outcome: outcome
    _title: title
    _subtitle: subtitle
    _date: date
    _picture: picture
    _previousButton: previous
    _nextButton: next

    implicitWidth: 360
    implicitHeight: Math.max(picture.sprite === "" ? 88 : 136, texts.height + 20)

    Frame {
        anchors.fill: parent
        frame: "picture"
    }
    SpriteImage {
        id: picture
        anchors.fill: parent
        anchors.margins: 4
        fit: SpriteImage.Cover
        clip: true
    }
    Rectangle {
        anchors.fill: parent
        anchors.margins: 4
        gradient: Gradient {
            GradientStop {
                position: 0
                color: picture.sprite === "" ? Qt.alpha(header.light, 0.7) : "transparent" // dark enough for the title
            }
            GradientStop {
                position: 1
                color: header.light
            }
        }
    }
    Rectangle {
        x: 4
        y: texts.y - 24
        width: parent.width - 8
        height: parent.height - y - 4
        visible: picture.sprite !== ""
        gradient: Gradient {
            GradientStop {
                position: 0
                color: Qt.alpha(Theme.edge, 0)
            }
            GradientStop {
                position: 0.5
                color: Theme.edge
            }
        }
    }
    Column {
        id: texts
        anchors.left: parent.left
        anchors.right: parent.right
        anchors.bottom: parent.bottom
        anchors.margins: 10
        anchors.leftMargin: 52
        anchors.rightMargin: 52

        Title {
            id: outcome
            width: parent.width
            visible: text !== ""
            markup: true
            tone: Label.Light
            edged: true
            horizontalAlignment: Text.AlignHCenter
        }
        Title {
            id: title
            width: parent.width
            font: outcome.visible ? Theme.textFont : Theme.titleFont
            markup: true
            tone: Label.Light
            edged: true
            horizontalAlignment: Text.AlignHCenter
            wrapMode: Text.Wrap
            maximumLineCount: 8 // leaves room for the report
            elide: Text.ElideRight
        }
        Label {
            id: subtitle
            width: parent.width
            visible: text !== ""
            markup: true
            tone: Label.Light
            edged: true
            horizontalAlignment: Text.AlignHCenter
            wrapMode: Text.Wrap
            maximumLineCount: 2
        }
        Label {
            id: date
            width: parent.width
            tone: Label.SoftLight
            edged: true
            font.pixelSize: 14
            horizontalAlignment: Text.AlignHCenter
        }
    }
    RoundButton {
        id: previous
        x: 8
        y: 26 // in all headers, for those who tap it again and again
        width: 36
        height: 36
        icon: "back"
    }
    RoundButton {
        id: next
        x: header.width - width - 8
        y: previous.y
        width: 36
        height: 36
        icon: "next"
    }
}
