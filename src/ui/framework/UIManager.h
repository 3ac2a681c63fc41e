// Points the player to what is to be pressed next, with an arrow that goes at the next touch, when a screen opens over
// its target, or after ten seconds.
#pragma once
#include "core/Singleton.h"
#include "platform/Later.h"

class UIManager : public Component, public Singleton<UIManager> {
    Q_OBJECT
    QML_ELEMENT

  public:
    static void AddGuideArrow(QQuickItem *target);          // 0.2 s later; replaces the one on screen
    static void AddRepeatingGuideArrow(QQuickItem *target); // only when nothing else has the player's attention
    static void AddGuideArrowOnMapCenter();
    static void DestroyActiveGuideArrow();
    static bool CanShowGuideArrow(); // no button is held and no screen is open
    static bool IsGuideArrowVisible();

  protected:
    void Awake() override { BecomeInstance(); }
    bool eventFilter(QObject *window, QEvent *event) override;

  private:
    Routine<> IPoint(QPointer<QQuickItem> target);
    void PointAt(const QQuickItem &target);

    Later<QQuickItem> _guideArrow{this, "Client/Ui/UIGuideArrow.qml"};
    QMetaObject::Connection targetHidden_;
    Subscription screens_; // that open over it
    routine::Owner pending_;
};
