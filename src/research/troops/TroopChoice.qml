import QtQuick
import Client.Research
import Client.Ui

UIHospitalTroopListingRow {
    id: row

    _troopImage: picture
    _troopName: name
    _troopCount: count
    _slider: slider
    implicitWidth: 386
    implicitHeight: 68

    Card {
        anchors.fill: parent
    }
    SpriteImage {
        id: picture
        x: 6
        y: 6
        width: 56
        height: 56
    }
    Label {
        id: name
        x: 70
        y: 6
        width: count.x - x - 8
        fontSizeMode: Text.HorizontalFit
        minimumPixelSize: 12
        elide: Text.ElideRight
    }
    Label {
        id: count
        x: row.width - implicitWidth - 10
        y: 6
        tone: Label.SoftInk
    }
    Slider {
        id: slider
        x: 66
        y: 24
        width: row.width - x - 8
    }
}
