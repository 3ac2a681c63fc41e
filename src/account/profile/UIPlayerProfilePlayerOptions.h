// Actions for another player: show the whole profile, write, block. Hidden in the player's own profile. Drawn by
// PlayerOptions.qml.
#pragma once
#include "platform/Component.h"
#include "state/PlayerProfile.h"
#include "ui/controls/Button.h"

class UIPlayerProfilePlayerOptions : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Button, _openProfileButton)
    SCENE_REF(Button, _sendMailButton)
    SCENE_REF(Button, _blockButton)

  public:
    void Set(const PlayerProfile &profile, bool showProfileButton);

  protected:
    void Awake() override;
    void OnEnable() override;

  private:
    void SetBlockedStatus();

    PlayerProfile playerProfile_;
    bool isBlocked_ = false;
};
