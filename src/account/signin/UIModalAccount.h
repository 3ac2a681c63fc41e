// Shows how the player's account is secured, with buttons to link it, log out, change to another one or delete it.
#pragma once
#include "ui/controls/Button.h"
#include "ui/controls/Image.h"
#include "ui/controls/Label.h"
#include "ui/controls/ScrollList.h"
#include "ui/widgets/UIComponentRedDot.h"

class UIModalAccount : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(QQuickFlickable, _scroller)
    SCENE_REF(Label, _username)
    SCENE_REF(Label, _userEmail)
    SCENE_REF(Button, _copyUsernameButton)
    SCENE_REF(QQuickItem, _secureAccount) // the invitation to secure the account
    SCENE_REF(Label, _secureDescription)
    SCENE_REF(Button, _secureAccountButton)
    SCENE_REF(UIComponentRedDot, _emailNotification)
    SCENE_REF(Button, _passwordButton) // resets the password
    SCENE_REF(RowRepeater, _services)
    SCENE_REF(QQuickItem, _webShopTokenGenerator)
    SCENE_REF(Button, _logOutButton)
    SCENE_REF(Button, _deleteAccountButton)

  protected:
    void Awake() override;
    void OnEnable() override;

  private:
    void Set();
    void LogIn();
    void LogOut();
    void DeleteAccount();
};

// A sign-in service that the account can be linked to.
class UIComponentAccountService : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Image, _icon)
    SCENE_REF(Label, _name)
    SCENE_REF(Label, _reward) // for linking it the first time
    SCENE_REF(Button, _button)
    SCENE_REF(Button, _achievementsButton)
    SCENE_REF(Button, _leaderboardsButton)
    SCENE_REF(UIComponentRedDot, _notification)

  public:
    struct Service;
    void Set(const Service &service);
};
