// The game's version, and links to its web pages.
#pragma once
#include "platform/Component.h"
#include "ui/controls/Button.h"
#include "ui/controls/Label.h"

class UIModalAbout : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Label, _gameName)
    SCENE_REF(Label, _gameVersion)
    SCENE_REF(Button, _moreGames)
    SCENE_REF(Button, _website)
    SCENE_REF(Button, _privacyPolicy)
    SCENE_REF(Button, _termsOfService)

  protected:
    void Awake() override;
    void OnEnable() override;
};
