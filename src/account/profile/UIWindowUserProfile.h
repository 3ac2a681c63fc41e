// "User Profile": who the player is, and all that can be set up. One view at a time; ProfileContent.h tells how to add
// one.
#pragma once
#include "account/profile/ProfileContent.h"
#include "ui/controls/Button.h"
#include "ui/framework/BaseScreen.h"

class UIWindowUserProfile : public SimpleTweenScreen {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Label, _windowName)
    SCENE_REF(QQuickItem, _windowHolder)
    SCENE_REF(Button, _backButton)

  public:
    // Of an open window at once, of one that opens from its beginning.
    void SetWindowContentType(PlayerProfileModal type);
    bool IsAccountEnabled() const {
        return !_windowTypes.empty() && _windowTypes.back() == PlayerProfileModal::Account;
    }

  protected:
    void Awake() override;
    void OnShow() override;
    void OnAnimationOutEnd() override;
    virtual QString HomeFile() const { return ProfileContent::FileOf(PlayerProfileModal::Profile); }

  private:
    void InstantiateOrEnable();
    void GoBack();
    QString FileOf(PlayerProfileModal type) const;

    Panels _panels;
    std::vector<PlayerProfileModal> _windowTypes; // the way to the one in sight, which is the last
};
