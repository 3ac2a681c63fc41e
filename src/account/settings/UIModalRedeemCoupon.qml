import QtQuick
import Client.Account
import Client.Ui

UIModalRedeemCoupon {
    id: panel

    _codeInputField: code
    _remainingChars: length
    _pasteButton: paste
    _validateButton: validate
    implicitHeight: validate.y + validate.height

    SpriteImage {
        id: ticket
        anchors.horizontalCenter: parent.horizontalCenter
        y: 12
        width: 112
        height: 112
        sprite: "profile_menu_coupon"
    }
    Label {
        id: description
        y: 132
        width: parent.width
        text: qsTrId("RedeemCodeInputDescription")
        wrapMode: Text.Wrap
        horizontalAlignment: Text.AlignHCenter
    }
    InputField {
        id: code
        y: description.y + description.height + 16
        width: parent.width - paste.width - 8
        content: InputFieldControl.Code
        placeholder: qsTrId("RedeemCode")
        enterButton: validate
    }
    Caption {
        id: length
        x: code.width - width - 12
        y: code.y + code.height + 2
    }
    Button {
        id: paste
        x: parent.width - width
        y: code.y
        kind: ButtonControl.Plain
        text: qsTrId("PasteButton")
    }
    Button {
        id: validate
        anchors.horizontalCenter: parent.horizontalCenter
        y: code.y + 88
        width: 240
        text: qsTrId("RedeemCode")
    }
}
