// A page of rules: how something on the map or in an event works.
#pragma once
#include "ui/controls/Label.h"
#include "ui/framework/BaseScreen.h"

class UIModalHowItWorks : public SimpleTweenScreen {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Label, _title)
    SCENE_REF(Label, _content)

  public:
    void Set(const QString &title, const QStringList &paragraphs); // in the marks that Label::Marked knows
};
