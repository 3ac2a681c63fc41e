// Shows an arrow at what the player should tap next. It disappears at the next touch, when a screen covers the target,
// or after ten seconds.
#pragma once
#include "core/Singleton.h"
#include "platform/Lazy.h"

class UIManager : public Component, public Singleton<UIManager> {
    Q_OBJECT
    QML_ELEMENT

  public:
    // Appears after 0.2 s, and replaces the current one. `part` is the part of the target to point at; empty for all.
    static void AddGuideArrow(QQuickItem *target, const QRectF &part = {});
    static void AddRepeatingGuideArrow(QQuickItem *target); // only if CanShowGuideArrow()
    static void AddGuideArrowOnMapCenter();
    static void DestroyActiveGuideArrow();
    static bool CanShowGuideArrow(); // no button is held and no screen is open
    static bool IsGuideArrowVisible();

  protected:
    void Awake() override { BecomeInstance(); }
    bool eventFilter(QObject *window, QEvent *event) override;

  private:
    Routine<> IPoint(QPointer<QQuickItem> target, QRectF part);
    void PointAt(const QQuickItem &target, const QRectF &part);

    Lazy<QQuickItem> guideArrow_{this, "Client/Ui/UIGuideArrow.qml"};
    QMetaObject::Connection targetHidden_;
    Subscription screens_; // for screens that open over the target
    routine::Owner pending_;
};
