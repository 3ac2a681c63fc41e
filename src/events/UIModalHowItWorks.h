// A page of rules: how something on the map or in an event works.
#pragma once
#include "events/EventRules.h"
#include "ui/controls/Button.h"
#include "ui/controls/Label.h"
#include "ui/framework/BaseScreen.h"

class UIModalHowItWorks : public SimpleTweenScreen {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Label, _title)
    SCENE_REF(Label, _content)
    SCENE_REF(Button, _moreButton)

  public:
    void Set(const EventRules &rules);
};
