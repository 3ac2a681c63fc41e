// The first tab of a profile: the player's data. In the player's own profile, buttons change it.
#pragma once
#include "account/profile/UIPlayerHeader.h"
#include "account/profile/UIPlayerProfileDescription.h"
#include "account/profile/UIPlayerProfilePlayerOptions.h"
#include "platform/Component.h"
#include "ui/controls/ProgressBar.h"
#include "ui/controls/ScrollList.h"
#include "ui/widgets/Countdown.h"

class UITabContentPlayerProfile : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(QQuickFlickable, _scroller)
    SCENE_REF(UIPlayerHeader, _header)
    SCENE_REF(Button, _changeAvatarButton)
    SCENE_REF(Button, _changeCountryButton)
    SCENE_REF(Button, _changeNameButton)
    SCENE_REF(Button, _changeSideButton)
    SCENE_REF(QQuickItem, _ownButtons)
    SCENE_REF(QQuickItem, _staminaRow)
    SCENE_REF(ProgressBar, _stamina)
    SCENE_REF(Button, _addStaminaButton)
    SCENE_REF(Countdown, _staminaRecovery)
    SCENE_REF(UIPlayerProfilePlayerOptions, _playerOptions)
    SCENE_REF(QQuickItem, _titlesRow)
    SCENE_REF(RowRepeater, _titles)
    SCENE_REF(Button, _openTitlesButton)
    SCENE_REF(Button, _allianceButton)
    SCENE_REF(Image, _allianceFlag)
    SCENE_REF(Label, _allianceName)
    SCENE_REF(Label, _allianceRank)
    SCENE_REF(RowRepeater, _figures)
    SCENE_REF(UIPlayerProfileDescription, _description)

  protected:
    void Awake() override;
    void OnEnable() override;

  private:
    void SetPlayerProfileUi();
    void SetPlayerInfo();
    void SetStamina();
    void SetTitles(const PlayerProfile &profile);
    void SetAlliance(const PlayerProfile &profile);
    void SetFigures(const PlayerProfile &profile);
};
