import QtQuick
import Client.Account
import Client.Ui

UIAccountOverlay {
    signIn: view

    Notice {
        anchors.fill: parent
        title: qsTrId("ScreenSignInTitle")

        UIAccountSignIn {
            id: view
            width: parent.width
            height: form.height
            email: emailField
            password: passwordField
            _loginButton: loginButton
            _newAccountButton: newAccountButton
            _errorLabel: errorLabel

            Column {
                id: form
                width: parent.width
                spacing: 12

                InputField {
                    id: emailField
                    width: parent.width
                    content: InputFieldControl.Email
                    placeholder: qsTrId("ScreenSignInEmail")
                }
                InputField {
                    id: passwordField
                    width: parent.width
                    content: InputFieldControl.Password
                    placeholder: qsTrId("ScreenSignInPassword")
                }
                Label {
                    id: errorLabel
                    width: parent.width
                    visible: text !== ""
                    color: Theme.missing
                    horizontalAlignment: Text.AlignHCenter
                    wrapMode: Text.Wrap
                }
                Button {
                    id: loginButton
                    width: parent.width
                    text: qsTrId("ScreenSignInButton")
                }
                Button {
                    id: newAccountButton
                    width: parent.width
                    kind: ButtonControl.Plain
                    text: qsTrId("StartNewAccount")
                }
            }
        }
    }
}
