// A page of rules: how something on the map or in an event works.
#pragma once
#include "ui/controls/Label.h"
#include "ui/framework/BaseScreen.h"

class GameEvent;
class ShopEvent;

class UIModalHowItWorks : public SimpleTweenScreen {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Label, _title)
    SCENE_REF(Label, _content)

  public:
    enum class ModalType {
        MonumentGather = 1,
        Monster,
        NormalMiniWonder,
        AvABuilding,
        SuperMiniWonder,
        AllianceExpertise
    };
    void Set(const QString &title, const QStringList &paragraphs); // in the marks that Label::Marked knows
};

// The name is the wonder's, where the page speaks of one.
void OpenModalHowItWorks(UIModalHowItWorks::ModalType type, const QString &name = {});
void OpenModalHowItWorks(const GameEvent &event);
void OpenModalHowItWorks(const ShopEvent &shop);
