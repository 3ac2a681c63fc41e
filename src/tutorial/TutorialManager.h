// What a tutorial shows over the whole game: the adviser with a speech bubble, a hand at what is to be tapped, and a
// shade that keeps every other touch away. Each scene that has tutorials holds one; TutorialHandler tells it what to
// show.
#pragma once
#include "platform/Component.h"
#include "platform/Later.h"
#include "state/PlayerSide.h"
#include "tutorial/TutorialStep.h"
#include "ui/controls/Button.h"
#include "ui/controls/Image.h"
#include "ui/controls/Label.h"

class TutorialHandler;
class TutorialView;

class TutorialManager : public Component {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QRectF target READ Target NOTIFY changed)
    Q_PROPERTY(bool hasTarget MEMBER hasTarget_ NOTIFY changed)
    Q_PROPERTY(bool isDark MEMBER isDark_ NOTIFY changed)
    Q_PROPERTY(bool speaks MEMBER speaks_ NOTIFY changed)
    Q_PROPERTY(bool canContinue MEMBER canContinue_ NOTIFY changed) // by a tap anywhere

  public:
    static TutorialManager *Instance() { return FindFirst<TutorialManager>(); } // that of the scene in sight

    // Ends when the step is done, or with false when its target has gone or the player was refused something. Nothing
    // else can be touched until Hide.
    static Routine<bool> IShow(TutorialHandler &tutorial, const TutorialStep &step);
    void Hide();

    const QRectF &Target() const { return target_; } // that can be tapped
    QQuickItem *TargetItem() const { return hasTarget_ ? item_.data() : nullptr; }
    bool Leads() const { return ActiveTutorial != nullptr; }
    bool CanTap() const { return hasTarget_ || canContinue_; } // there, or anywhere
    void Skip();

    bool contains(const QPointF &point) const override;

  signals:
    void changed();
    void blocked(); // a tap on nothing

  protected:
    void Awake() override;
    void mousePressEvent(QMouseEvent *event) override { event->accept(); }
    void mouseReleaseEvent(QMouseEvent *event) override;
    void touchEvent(QTouchEvent *event) override;
    void wheelEvent(QWheelEvent *event) override { event->accept(); }

  private:
    void Begin(const TutorialStep &step);
    void ListenTo(QQuickItem *target); // to its clicks, if it is a button
    void PointAt(const TutorialTarget &target);
    void OnTapBeside();

    Later<TutorialView> _view{this, "Client/Tutorial/TutorialView.qml"};
    TutorialHandler *ActiveTutorial = nullptr;
    QRectF target_, seen_; // seen: where it was a moment ago
    bool hasTarget_ = false, isDark_ = false, speaks_ = false, canContinue_ = false, wasTapped_ = false;
    QPointer<QQuickItem> item_, button_; // that is pointed at, and that is listened to
    QMetaObject::Connection click_;
};

// All that is seen of it.
class TutorialView : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Image, _advisor)
    SCENE_REF(Label, _chatBubbleBody)
    SCENE_REF(Button, _skipButton)
    Q_PROPERTY(TutorialManager *manager READ Manager CONSTANT)

  public:
    TutorialManager *Manager() const { return qobject_cast<TutorialManager *>(parent()); }

  protected:
    void Awake() override;
};
