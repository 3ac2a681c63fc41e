import QtQuick
import Client.Items
import Client.Ui

UIModalGetUseItemNeeded {
    id: screen

    hideCurrent: false
    cancelSelection: frame.closeButton
    _headerLabel: frame.titleLabel
    _statementLabel: statement
    _okButtonIcon: item
    _okButton: ok
    _okCostLabel: ok.priceLabel

    WindowFrame {
        id: frame
        anchors.centerIn: parent
        width: screen.width - 48
        height: ok.y + ok.height + 24
        onCloseClicked: screen.Close()

        ItemTile {
            id: item
            anchors.horizontalCenter: parent.horizontalCenter
            y: 48
            width: 88
            height: 88
        }
        Label {
            id: statement
            x: 28
            y: 148
            width: frame.width - 56
            wrapMode: Text.Wrap
            horizontalAlignment: Text.AlignHCenter
        }
        PriceButton {
            id: ok
            anchors.horizontalCenter: parent.horizontalCenter
            y: statement.y + statement.height + 16
            width: 200
            text: qsTrId("BuyAndUse")
            priceIcon: "gold"
        }
    }
}
