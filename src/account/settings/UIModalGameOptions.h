// The options: sound, haptics, snow, language, and buttons to the detailed settings.
#pragma once
#include "account/settings/UIComponentOptionsToggle.h"
#include "ui/controls/ScrollList.h"

class UIModalGameOptions : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(QQuickFlickable, _scroller)
    SCENE_REF(RowRepeater, _switches)
    SCENE_REF(Button, _changeLanguage)
    SCENE_REF(Button, _personalize)
    SCENE_REF(Button, _pushNotifications)
    SCENE_REF(Button, _blockedUsers)

  protected:
    void Awake() override;
    void OnEnable() override;
};
