// What can be done about another player who has been tapped in a list, such as the chat's.
//
//     UIModalUserMenu::Open(user);    UIModalUserMenu::Open(userId);
#pragma once
#include "state/PlayerProfile.h"
#include "ui/controls/Button.h"
#include "ui/controls/Image.h"
#include "ui/framework/BaseScreen.h"

struct UserMenuData {
    int AvatarId = 0, UserId = 0;
    QString UserName;
    ::PlayerSide PlayerSide = ::PlayerSide::None;
    int AllianceId = 0;
    QString AllianceAcronym, AllianceName; // the acronym without its brackets
    QString AllianceStatus;                // empty where the list doesn't know it
    QString TextToCopy;                    // what the player has written

    PlayerProfile Profile() const; // as far as the list knows it
};

class UIModalUserMenu : public SimpleTweenScreen {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Image, _avatar)
    SCENE_REF(Button, _avatarButton)
    SCENE_REF(Label, _name)
    SCENE_REF(Button, _openAllianceProfile)
    SCENE_REF(Button, _invite)
    SCENE_REF(Button, _sendMail)
    SCENE_REF(Label, _textToCopy)
    SCENE_REF(Button, _copy)
    SCENE_REF(Button, _blockButton)
    SCENE_REF(Button, _unblockButton)

  public:
    // The menu, or "Modal - Player Profile", which takes its place where players have profiles.
    static void Open(const UserMenuData &user);
    static void Open(int userId); // for a list that knows no more: the servers tell the rest
    void Set(const UserMenuData &user);

  protected:
    void Awake() override;
    void OnEnable() override;

  private:
    void ShowBlocked();

    UserMenuData user_;
};
