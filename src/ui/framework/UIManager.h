// Points the player to what is to be pressed next, with an arrow that goes at the next touch, when a screen opens over
// its target, or after ten seconds.
#pragma once
#include "core/Singleton.h"

class UIManager : public Component, public Singleton<UIManager> {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(QQuickItem, _guideArrow)
    Q_PROPERTY(bool pointsUp MEMBER pointsUp_ NOTIFY pointsUpChanged)

  public:
    static void AddGuideArrow(QQuickItem *target);          // 0.2 s later; replaces the one on screen
    static void AddRepeatingGuideArrow(QQuickItem *target); // only when nothing else has the player's attention
    static void AddGuideArrowOnMapCenter();
    static void DestroyActiveGuideArrow();
    static bool CanShowGuideArrow(); // no button is held and no screen is open
    static bool IsGuideArrowVisible();

  signals:
    void pointsUpChanged();

  protected:
    void Awake() override;
    bool eventFilter(QObject *window, QEvent *event) override;

  private:
    Routine<> IPoint(QPointer<QQuickItem> target);
    void Point(QPointF place, bool up);

    bool pointsUp_ = false;
    QMetaObject::Connection targetHidden_;
    Subscription screens_; // that open over it
    routine::Owner pending_;
};
