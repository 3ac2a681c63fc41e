// The base of every screen. Concrete screens override OnShow and OnHide, and choose how they open by their base class:
// SimpleTweenScreen (most of them), TweenedScreen or AnimatorScreen.
#pragma once
#include "platform/Component.h"
#include "platform/Tween.h"
#include "ui/controls/Button.h"
#include "ui/controls/Label.h"
#include <QPointer>

class ScreenManager;

void MoveToFront(QQuickItem *item); // drawn above its siblings

// Serial numbers, counted separately for each class: 1, 2, 3 …
template<class T> class UniqueID {
  public:
    static std::int32_t NextUID() { return ++last; }

  private:
    static inline std::int32_t last = 0;
};

class BaseScreen : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF_OPTIONAL(Button, cancelSelection) // the back or close button
    SCENE_REF_OPTIONAL(QQuickItem, defaultSelection)
    Q_PROPERTY(bool hideCurrent MEMBER hideCurrent)
    Q_PROPERTY(bool keepOnTopWhenHiding MEMBER keepOnTopWhenHiding)
    Q_PROPERTY(int layerPriority MEMBER layerPriority)
    Q_PROPERTY(bool showChat MEMBER showChat)
    Q_PROPERTY(bool showGoldButton MEMBER showGoldButton)
    Q_PROPERTY(bool stacks MEMBER stacks)

  public:
    explicit BaseScreen(QQuickItem *parent = nullptr);

    const std::int32_t ID = UniqueID<BaseScreen>::NextUID();
    bool hideCurrent = true;         // whether the screen below is hidden, or stays visible without input
    bool keepOnTopWhenHiding = true; // drawn above the next screen while it closes
    int layerPriority = 0;           // ScreenManager::LayerPriority
    // Parts of the overlay that stay usable: the chat bar, for which the screen leaves room, and the gold button.
    bool showChat = false, showGoldButton = false;
    // For screens that lead to others of their kind, for instance from one player's profile to the next: a copy opens
    // in front. Each copy must keep what it shows in members.
    bool stacks = false;
    // true where the player writes, or looks something up in another app: on return, the session and the open screens
    // are still the same (platform/SessionLock.h).
    virtual bool IsUninterrupted() const { return false; }

    Event<BaseScreen *> onShow, onHide; // begins to show; has finished hiding

    bool IsTransitioning() const { return isVisible() && (isTransitioningIn || isTransitioningOut); }
    bool IsShown() const { return isShown; }
    Q_INVOKABLE void Close();                        // for the close button
    static void CloseAround(const QQuickItem &part); // the screen that contains this item, even if others are in front
    int CompareTo(const BaseScreen &other) const { return layerPriority - other.layerPriority; }

  protected:
    // A screen that another one hides stays active and comes back as the player left it. Therefore OnShow is called
    // when the player opens it, and OnHide when it is closed for good, but neither when it is only hidden for a while.
    virtual void OnShow() {}
    virtual void OnHide() {}
    virtual void OnClosed() {} // after OnHide, once it is invisible
    virtual void OnAnimationIn() { OnAnimationInEnd(); }
    virtual void OnAnimationOut() { OnAnimationOutEnd(); }
    virtual void OnAnimationInEnd();
    virtual void OnAnimationOutEnd();

    // Stops the running transition, so that a screen that is closed while it opens doesn't run both.
    void StartTransition(Routine<> transition);
    ScreenManager *screenManager = nullptr;

  private:
    friend class ScreenManager;
    friend class OpenScreens;
    void Initialize(ScreenManager *manager, bool isCopy);
    void OnActivated();
    void OnDeactivated(bool destroy);
    void PrepareToOpen();
    void StopWaiting();
    void FinishClosing();
    void ScheduleSelection();
    Routine<> ISelect();
    void Cancel();

    bool isInit = false, isDuplicate = false, canBeDestroyed = false;
    bool isTransitioningIn = false, isTransitioningOut = false;
    bool isShown = false; // true from the start of the opening transition to the start of the closing one
    bool waits_ = false;
    static inline int openings = 0;
    int opening_ = 0; // serial number of its latest opening
    QPointer<QQuickItem> selectedObject;
    routine::Owner transition_;
};

// Scales up from its middle in 0.2 s.
class SimpleTweenScreen : public BaseScreen {
    Q_OBJECT
    QML_ELEMENT

  protected:
    void OnAnimationIn() override;
    void OnAnimationOut() override;

  private:
    Routine<> IAnimate(bool in);
};

// Its parts pop up one after the other; fades out as a whole.
class TweenedScreen : public BaseScreen {
    Q_OBJECT
    QML_ELEMENT

  protected:
    void OnAnimationIn() override;
    void OnAnimationOut() override;

  private:
    Routine<> IPopUpAll();
    Routine<> IPopUp(QPointer<QQuickItem> part);
    Routine<> IFade();
};

// Plays the states of its QML file named by animationIn and animationOut.
class AnimatorScreen : public BaseScreen {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QString animationIn MEMBER animationIn)
    Q_PROPERTY(QString animationOut MEMBER animationOut)
    Q_PROPERTY(double duration MEMBER duration)

  public:
    QString animationIn = "In", animationOut = "Out";
    double duration = 0.3; // of both transitions, in seconds

  protected:
    void OnAnimationIn() override;
    void OnAnimationOut() override;

  private:
    Routine<> IPlay(bool in);
};

// A message in a box, which must be the screen's second child.
class MessagePopup : public BaseScreen {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF_OPTIONAL(Label, textMessage)

  public:
    QString Message;

  protected:
    void OnShow() override;
    void OnAnimationIn() override;
    void OnAnimationOut() override;

  private:
    Routine<> IAnimate(bool in);
};

namespace ScreenMgr {
using ::AnimatorScreen, ::BaseScreen, ::ScreenManager, ::SimpleTweenScreen, ::TweenedScreen, ::UniqueID;
using Popup = ::MessagePopup;
} // namespace ScreenMgr
