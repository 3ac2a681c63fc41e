// Menu of actions for another player, who was tapped in a list or in the chat.
#pragma once
#include "account/AccountDoors.h"
#include "state/PlayerProfile.h"
#include "ui/controls/Button.h"
#include "ui/controls/Image.h"
#include "ui/framework/BaseScreen.h"
#include "ui/notices/UILoadingNote.h"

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
    SCENE_REF(UILoadingNote, _note)

  public:
    void Set(const PlayerProfile &player, const QString &textToCopy = {});
    void Ask(int userId); // requests the player's data

  protected:
    void Awake() override;
    void OnEnable() override;

  private:
    void ShowActions();

    PlayerProfile player_;
    QString textToCopy_; // the chat message that was tapped
};
