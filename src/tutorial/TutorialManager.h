// What a tutorial shows above the game: the adviser with a speech bubble, a hand at the target to tap, and a shade that
// blocks all other touches. Each scene with tutorials contains one; TutorialHandler controls it.
#pragma once
#include "platform/Component.h"
#include "platform/Lazy.h"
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
    // Where the adviser speaks of a target in the lower half.
    Q_PROPERTY(qreal upperPlace MEMBER upperPlace_ NOTIFY changed)
    Q_PROPERTY(qreal lowerRoom MEMBER lowerRoom_ NOTIFY changed) // below her, when she speaks of anything else

  public:
    static TutorialManager *Instance() { return FindFirst<TutorialManager>(); } // that of the visible scene

    // Returns true when the step is done, or false if its target has disappeared or the servers have refused something.
    // Blocks all other touches until Hide.
    static Routine<bool> IShow(TutorialHandler &tutorial, const TutorialStep &step);
    void Hide();

    const QRectF &Target() const { return target_; } // the area to tap
    QQuickItem *TargetItem() const { return hasTarget_ ? item_.data() : nullptr; }
    bool IsRunning() const { return ActiveTutorial != nullptr; }
    bool CanTap() const { return hasTarget_ || canContinue_; } // on the target, or anywhere
    void Skip();

    bool contains(const QPointF &point) const override;

  signals:
    void changed();
    void blocked(); // a tap outside the target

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
    void Speak();
    void OnTapBeside();

    Lazy<TutorialView> view_{this, "Client/Tutorial/TutorialView.qml"};
    TutorialHandler *ActiveTutorial = nullptr;
    QRectF target_, seen_; // seen_: the target's place at the last check
    bool hasTarget_ = false, isDark_ = false, canContinue_ = false, wasTapped_ = false;
    qreal upperPlace_ = 110;                 // below the player's resources
    qreal lowerRoom_ = 130;                  // for chat and menu
    double begun_ = 0;                       // when the step appeared
    bool hasWords_ = false, speaks_ = false; // the step has a text; the adviser says it
    QPointer<QQuickItem> item_, button_;     // the hand points at item_; clicks of button_ count
    QMetaObject::Connection click_;
};

// The visible part of TutorialManager.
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
