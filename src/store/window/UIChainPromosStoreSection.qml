pragma ComponentBehavior: Bound
import QtQuick
import Client.Store
import Client.Ui

UIChainPromosStoreSection {
    id: section

    _timeLeft: time
    _howItWorksButton: help
    _scroller: deals

    Label {
        id: description
        x: 8
        width: help.x - x - 8
        text: qsTrId("ChainPromoEventDescription")
        fontSizeMode: Text.HorizontalFit
        minimumPixelSize: 12
    }
    Countdown {
        id: time
        x: 8
        y: 24
        width: description.width
        tone: Label.SoftInk
        font.pixelSize: 15
    }
    RoundButton {
        id: help
        x: section.width - width - 4
        width: 44
        height: 44
        icon: "info"
    }
    ScrollList {
        id: deals
        y: 54
        width: section.width
        height: section.height - y
        delegate: ChainPromoListing {}
    }
}
