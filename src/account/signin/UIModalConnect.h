// Invites the player to link the account with a service outside of the game, so that the city can't get lost: one
// screen for each service, drawn by ConnectSheet.qml.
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
    static QString TermsText(); // "I accept …", with links to what is accepted

  protected:
    void Awake() override;
    void OnShow() override;
    virtual Routine<> IConnect() = 0; // while the button waits

  private:
    routine::Owner connecting_;
};

class UIModalFacebookConnect : public UIModalConnect {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(QQuickItem, _introView)
    SCENE_REF(Label, _goldReward)
    SCENE_REF(QQuickItem, _goldRewardHolder)
    // Where the person at Facebook has a city already: which of the two goes on?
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
    void Confirm(Button *button, bool isOnDevice);

    std::optional<Subscription> comesAgain_; // with the next session
};

class UIModalGooglePlayConnect : public UIModalConnect {
    Q_OBJECT
    QML_ELEMENT

  protected:
    Routine<> IConnect() override;
};

class UIModalAppleSignIn : public UIModalConnect {
    Q_OBJECT
    QML_ELEMENT

  protected:
    Routine<> IConnect() override;
};
