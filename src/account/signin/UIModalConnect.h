// Invites the player to link the account to a sign-in service, so that the city can't get lost. One screen for each
// service, drawn by ConnectSheet.qml.
#pragma once
#include "net/Response.h"
#include "ui/controls/Button.h"
#include "ui/framework/BaseScreen.h"

class UIModalConnect : public SimpleTweenScreen {
    Q_OBJECT
    QML_ANONYMOUS
    SCENE_REF(Button, _connectButton)
    SCENE_REF(Label, _tos)

  public:
    bool IsUninterrupted() const override { return true; }
    static QString TermsText(); // "I accept …", with links to the terms

  protected:
    void Awake() override;
    void OnShow() override;
    virtual Routine<> IConnect() = 0; // the button shows a loading state meanwhile

  private:
    routine::Owner connecting_;
};

class UIModalFacebookConnect : public UIModalConnect {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(QQuickItem, _introView)
    SCENE_REF(Label, _goldReward)
    SCENE_REF(QQuickItem, _goldRewardHolder)
    // Choice between two accounts, if the person at Facebook is linked to another one
    SCENE_REF(QQuickItem, _selectAccountView)
    SCENE_REF(Label, _mobileUserName)
    SCENE_REF(Label, _mobileUserPower)
    SCENE_REF(Label, _mobileKingdom)
    SCENE_REF(Button, _selectMobileButton)
    SCENE_REF(Label, _facebookUserName)
    SCENE_REF(Label, _facebookUserPower)
    SCENE_REF(Label, _fbKingdom)
    SCENE_REF(Button, _selectFacebookButton)

  protected:
    void Awake() override;
    void OnShow() override;
    void OnHide() override;
    Routine<> IConnect() override;

  private:
    void ShowSelection(Node other);
    void ComeAgain();
    void Confirm(Button *button, bool isOnDevice);

    JsonPtr other_;                          // the other account, while the player chooses
    std::optional<Subscription> comesAgain_; // reopens the screen in the next session
};

class UIModalGooglePlayConnect : public UIModalConnect {
    Q_OBJECT
    QML_ELEMENT

  protected:
    void OnHide() override;
    Routine<> IConnect() override;
};

class UIModalAppleSignIn : public UIModalConnect {
    Q_OBJECT
    QML_ELEMENT

  protected:
    Routine<> IConnect() override;
};
