// An invitation to an alliance that the servers suggest, with a button to join it.
#pragma once
#include "ui/controls/Button.h"
#include "ui/controls/Image.h"
#include "ui/controls/Label.h"
#include "ui/framework/BaseScreen.h"

class UIModalJoinAlliance : public SimpleTweenScreen {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Image, avatarImage)
    SCENE_REF(Label, joinText)
    SCENE_REF(Button, joinAllianceButton)

  public:
    struct Invitation {
        std::uint32_t leaderAvatarId = 0, leaderSide = 0;
        QString leaderName, allianceAcronym, allianceName;
    };
    void Setup(const Invitation &invitation);

  protected:
    void Awake() override;
    void OnEnable() override;

  private:
    QString AllianceAcronym;
};
