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

// Serial numbers, one row for each class: 1, 2, 3 …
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
    // What the player can still use of the overlay: the chat's strip, for which the screen leaves room, and the gold.
    bool showChat = false, showGoldButton = false;
    // For what the player can go on from to another of its kind, as from one player's profile to the next: it opens
    // once more in front of itself. Each keeps what it shows, in members.
    bool stacks = false;
    // True where the player writes, or looks something up elsewhere: who comes back from another app finds the same
    // session and the same screens (platform/Errand.h).
    virtual bool IsUninterrupted() const { return false; }

    Event<BaseScreen *> onShow, onHide; // begins to show; has finished hiding

    bool IsTransitioning() const { return isVisible() && (isTransitioningIn || isTransitioningOut); }
    bool IsShown() const { return isShown; }
    Q_INVOKABLE void Close();                        // for the close button
    static void CloseAround(const QQuickItem &part); // the screen that this is in, whatever lies on top of it
    int CompareTo(const BaseScreen &other) const { return layerPriority - other.layerPriority; }

  protected:
    // Behind another one a screen waits, to come back as the player left it: it stays awake, only out of the picture.
    // It opens when the player comes to it by a door, and closes when it is left for good.
    virtual void OnShow() {}
    virtual void OnHide() {}
    virtual void OnClosed() {} // after OnHide, when it is no longer seen
    virtual void OnAnimationIn() { OnAnimationInEnd(); }
    virtual void OnAnimationOut() { OnAnimationOutEnd(); }
    virtual void OnAnimationInEnd();
    virtual void OnAnimationOutEnd();

    // Replaces the transition that runs, so that a screen that is closed while it opens does not do both.
    void StartTransition(Routine<> transition);
    ScreenManager *screenManager = nullptr;

  private:
    friend class ScreenManager;
    friend class OpenScreens;
    void Initialize(ScreenManager *manager, bool isCopy);
    void OnActivated();
    void OnDeactivated(bool destroy);
    void BeginAnew();
    void StopWaiting();
    void Rest();
    void SelectSoon();
    Routine<> ISelect();
    void Cancel();

    bool isInit = false, isDuplicate = false, canBeDestroyed = false;
    bool isTransitioningIn = false, isTransitioningOut = false;
    bool isShown = false; // logically: true from the beginning of the opening to that of the closing
    bool waits_ = false;
    static inline int openings = 0;
    int opening_ = 0; // which of them all was its own last one
    QPointer<QQuickItem> selectedObject;
    routine::Owner transition_;
};

// Grows out of its middle in 0.2 s.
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

// A message on a box of its own, which is the screen's second child.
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
