import QtQuick
import Client.Messaging
import Client.Ui

UIMailListing {
    id: row

    _button: button
    _icon: icon
    _title: title
    _subtitle: subtitle
    _date: date
    _count: count

    readonly property bool wasRead: isThread && isRead
    readonly property bool isHint: isThread && date.text === "" // a text below a heading without threads

    implicitHeight: isThread && !isHint ? 76 : 46

    ButtonControl {
        id: button
        anchors.fill: parent
        frame: "card"
        opacity: row.wasRead ? 0.4 : 1
    }
    Rectangle {
        anchors.fill: parent
        visible: row.isSelected
        color: Theme.gold
        opacity: 0.35
        radius: 6
    }
    Rectangle {
        x: 4
        y: 10
        width: 5
        height: row.height - 20
        radius: 2
        visible: row.isThread && !row.isRead
        color: Theme.gold
    }
    Item {
        anchors.fill: parent

        Frame {
            x: 14
            y: 10
            width: 56
            height: 56
            visible: icon.sprite !== ""
            opacity: row.wasRead ? 0.6 : 1
            frame: "picture"

            SpriteImage {
                id: icon
                anchors.fill: parent
                anchors.margins: 6
            }
        }
        Label {
            id: title
            x: icon.sprite !== "" ? 80 : 16
            y: !row.isThread ? 0 : row.isHint ? 11 : subtitle.text === "" ? 16 : 8
            width: (row.isThread ? side.x : row.width - 40) - x - 6
            height: row.isThread ? 22 : row.height
            markup: true
            font.weight: row.wasRead ? Font.Normal : Font.Bold
            fontSizeMode: Text.HorizontalFit
            minimumPixelSize: 13
            elide: Text.ElideRight
            verticalAlignment: Text.AlignVCenter
        }
        Label {
            id: subtitle
            x: title.x
            y: 30
            width: side.x - x - 6
            height: 20
            markup: true
            tone: Label.SoftInk
            font.pixelSize: 14
            elide: Text.ElideRight
        }
        Caption {
            id: date
            x: title.x
            y: subtitle.text === "" ? 40 : 50
            width: side.x - x - 6
            font.pixelSize: 13
        }
        Row {
            id: side
            x: row.width - width - 12
            height: row.height
            spacing: 8

            SpriteImage {
                anchors.verticalCenter: parent.verticalCenter
                width: 32
                height: 32
                visible: row.hasGift
                sprite: "alliance_gift"
            }
            Label {
                id: count
                anchors.verticalCenter: parent.verticalCenter
                visible: text !== ""
                markup: true
                font.pixelSize: 15
            }
            CheckBox {
                anchors.verticalCenter: parent.verticalCenter
                visible: row.isSelecting
                enabled: false
                opacity: 1
                isOn: row.isSelected
            }
        }
    }
    SpriteImage {
        x: row.width - 34
        y: 13
        width: 20
        height: 20
        visible: !row.isThread
        sprite: "next"
        tint: Theme.softInk
        rotation: row.isExpanded ? 90 : 0
    }
    Badge {
        x: row.width - width - 4
        y: 4
        text: row.hasNotification ? "!" : ""
    }
}
