// Small components that lists and forms share. C++ fills them; a QML file of the theme or of this folder draws each.
#pragma once
#include "platform/Component.h"
#include "ui/controls/Button.h"
#include "ui/controls/Image.h"
#include "ui/controls/Label.h"

// The heading of a part of a list, perhaps with a button. Drawn by ListHeader.qml.
class UIComponentListHeader : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Label, _title)
    SCENE_REF(Image, _icon)
    SCENE_REF(Button, _button)

  public:
    void Set(const QString &text, const QString &icon = {});
    void Set(const QString &text, const QString &buttonText, std::function<void()> action);
};

// A bonus and what the next level adds to it. Drawn by BonusRow.qml.
class BonusItem : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Label, bonusNameLabel)
    SCENE_REF(Label, bonusValueLabel)
    SCENE_REF(QQuickItem, upgradeArrow)
    SCENE_REF(Label, upgradeValueLabel)

  public:
    void SetupForPercentage(const QString &name, int value, int upgrade);
    void Setup(const QString &name, int value, int upgrade);
    void Setup(const QString &name, const QString &upgrade);
    void Show(const QString &name, const QString &value, const QString &upgrade);
};

// The servers' time. Drawn by UtcClock.qml. Players compare it with the times of battles, which are in UTC, too.
class UIComponentUtcTime : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Label, _utcTime)

  public:
    static QString Describe(DateTime time); // UTC 05 Mar 18:00

  protected:
    void OnEnable() override;
    void OnDisable() override { timer_.Stop(); }

  private:
    FrameLoop::Ticker timer_;
};

// Covers the selection of troops and says why no march can begin. Drawn by TroopSelectorOverlay.qml. Not in
// use.
class UITroopSelectorOverlay : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(QQuickItem, noTroops)
    SCENE_REF(QQuickItem, noReinforcements)
    SCENE_REF_OPTIONAL(Button, startMarchButton)
    SCENE_REF_OPTIONAL(Button, autoSelectTroopsButton)

  public:
    enum class State { None, NoTroops, NoEmbassy };
    void SetState(State state);
};
