pragma ComponentBehavior: Bound
import QtQuick
import Client.Account
import Client.Ui

UIAccountOverlay {
    id: overlay

    signIn: signInView
    forgotPassword: passwordView
    secureAccount: secureView
    _title: title
    _backButton: back
    _loadingOverlay: busy

    anchors.fill: parent
    visible: false

    // Result of the last attempt; transparent during the next one, to keep the layout.
    component Message: Label {
        width: parent.width
        visible: text !== ""
        horizontalAlignment: Text.AlignHCenter
        wrapMode: Text.Wrap
    }
    component Terms: LinkText {
        width: parent.width
        font.pixelSize: 14
        tone: Label.SoftInk
        horizontalAlignment: Text.AlignHCenter
    }
    // Button of a sign-in service.
    component ServiceButton: ButtonControl {
        id: service

        width: (parent.width - 16) / 3
        height: 72
        shape: "tile-"
        kind: ButtonControl.Plain

        SpriteImage {
            anchors.horizontalCenter: parent.horizontalCenter
            y: 10
            width: 28
            height: 28
            sprite: service.icon
        }
        Label {
            x: 6
            y: 42
            width: parent.width - 12
            text: service.text
            tone: Label.Light
            edged: true
            font.pixelSize: 14
            horizontalAlignment: Text.AlignHCenter
            fontSizeMode: Text.HorizontalFit
            minimumPixelSize: 11
        }
    }

    SpriteImage {
        anchors.fill: parent
        sprite: "splash"
        fit: SpriteImage.Cover
    }
    Dim { anchors.fill: parent }
    SafeArea {
        id: area

        Panel {
            id: panel
            anchors.centerIn: parent
            width: Math.min(area.width - 24, 420)
            height: Math.min(area.height - 24, content.contentHeight + content.y + 24)

            Title {
                id: title
                x: 56
                y: 20
                width: parent.width - 112
                horizontalAlignment: Text.AlignHCenter
                fontSizeMode: Text.HorizontalFit
                minimumPixelSize: 14
            }
            RoundButton {
                id: back
                x: 12
                y: 12
                width: 40
                height: 40
                icon: "back"
            }
            ScrollArea {
                id: content
                x: 24
                y: 64
                width: parent.width - 48
                height: parent.height - y - 24

                UIAccountSignIn {
                    id: signInView
                    width: parent.width
                    height: signInForm.height
                    email: emailField
                    password: passwordField
                    termsLabel: signInTerms
                    _message: signInMessage
                    _knownAccounts: known
                    _loginButton: loginButton
                    _forgotPasswordButton: forgot
                    _facebookButton: facebook
                    _googlePlayButton: googlePlay
                    _appleButton: apple
                    _newAccountButton: newAccountButton

                    Column {
                        id: signInForm
                        width: parent.width
                        spacing: 10

                        ScrollArea {
                            width: parent.width
                            height: Math.min(contentHeight, 226) // the half of a row shows that there are more
                            spacing: 10

                            RowRepeater {
                                id: known
                                delegate: KnownAccount {
                                    width: signInForm.width
                                }
                            }
                        }
                        InputField {
                            id: emailField
                            width: parent.width
                            content: InputFieldControl.Email
                            placeholder: qsTrId("ScreenSignInEmail")
                            onAccepted: passwordField.forceActiveFocus()
                        }
                        InputField {
                            id: passwordField
                            width: parent.width
                            content: InputFieldControl.Password
                            placeholder: qsTrId("ScreenSignInPassword")
                            enterButton: loginButton
                        }
                        Message { id: signInMessage; opacity: busy.visible ? 0 : 1 }
                        Button {
                            id: loginButton
                            width: parent.width
                            text: qsTrId("ScreenSignInButton")
                        }
                        ButtonControl {
                            id: forgot
                            width: parent.width
                            height: 32
                            frame: ""
                            text: qsTrId("ForgotPassword")

                            Label {
                                anchors.centerIn: parent
                                text: forgot.text
                                color: Theme.link
                                font.underline: true
                            }
                        }
                        Row {
                            width: parent.width
                            spacing: 8

                            ServiceButton {
                                id: facebook
                                icon: "fb_menu_icon"
                                text: "Facebook"
                            }
                            ServiceButton {
                                id: googlePlay
                                icon: "gp_menu_icon"
                                text: "Google Play"
                            }
                            ServiceButton {
                                id: apple
                                icon: "apple_menu_icon"
                                text: "Apple"
                            }
                        }
                        Button {
                            id: newAccountButton
                            width: parent.width
                            kind: ButtonControl.Plain
                            text: qsTrId("StartNewAccount")
                        }
                        Terms { id: signInTerms }
                    }
                }
                UIResetPassword {
                    id: passwordView
                    width: parent.width
                    height: passwordForm.height
                    visible: false
                    account: accountField
                    actionButton: sendLink
                    _message: passwordMessage

                    Column {
                        id: passwordForm
                        width: parent.width
                        spacing: 12

                        InputField {
                            id: accountField
                            width: parent.width
                            content: InputFieldControl.Email
                            placeholder: qsTrId("ScreenSignInEmail")
                            enterButton: sendLink
                        }
                        Message { id: passwordMessage; opacity: busy.visible ? 0 : 1 }
                        Button {
                            id: sendLink
                            width: parent.width
                            text: qsTrId("ForgotPasswordButton")
                        }
                    }
                }
                UINewAccount {
                    id: secureView
                    width: parent.width
                    height: secureForm.height
                    visible: false
                    email: newEmail
                    password: newPassword
                    passwordRetype: repeated
                    termsToggleLabel: secureTerms
                    _message: secureMessage
                    _submitButton: submit

                    Column {
                        id: secureForm
                        width: parent.width
                        spacing: 12

                        SpriteImage {
                            anchors.horizontalCenter: parent.horizontalCenter
                            width: 96
                            height: 96
                            sprite: "profile_menu_account"
                        }
                        Paragraph {
                            width: parent.width
                            text: qsTrId("SecureAccountDescription")
                            horizontalAlignment: Text.AlignHCenter
                        }
                        InputField {
                            id: newEmail
                            width: parent.width
                            content: InputFieldControl.Email
                            placeholder: qsTrId("ScreenSignInEmail")
                            onAccepted: newPassword.forceActiveFocus()
                        }
                        InputField {
                            id: newPassword
                            width: parent.width
                            content: InputFieldControl.Password
                            placeholder: qsTrId("ScreenSignInPassword")
                            onAccepted: repeated.forceActiveFocus()
                        }
                        InputField {
                            id: repeated
                            width: parent.width
                            content: InputFieldControl.Password
                            placeholder: qsTrId("RepeatPassword")
                            enterButton: submit
                        }
                        Message { id: secureMessage; opacity: busy.visible ? 0 : 1 }
                        Button {
                            id: submit
                            width: parent.width
                            text: qsTrId("SecureAccountTitle")
                        }
                        Terms { id: secureTerms }
                    }
                }
            }
            Item {
                id: busy
                anchors.fill: parent
                visible: false

                Rectangle {
                    anchors.fill: parent
                    anchors.margins: 6
                    color: "#b0f3e2bf"
                }
                Frame { anchors.fill: parent; solid: true }
                Spinner {
                    id: busyRing
                    anchors.centerIn: parent
                    width: 64
                    height: 64
                }
                LateNote { ring: busyRing }
            }
        }
    }
}
