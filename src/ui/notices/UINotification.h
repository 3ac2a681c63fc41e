// Short notices that come and go by themselves, one at a time:
//
//     UINotification::Show(ScriptLocalization::BuildingCompleted(), name, "construction_icon");
//
// The icon is a sprite's name; "" and "_empty" show none, "advisor_circle" the adviser of the player's side.
// "error_icon" makes it a ShowFailure.
#pragma once
#include "core/Singleton.h"
#include "platform/Lazy.h"
#include "ui/notices/UIComponentNotification.h"
#include <deque>
#include <map>

class UINotification : public Component, public Singleton<UINotification> {
    Q_OBJECT
    QML_ELEMENT

  public:
    Lazy<UIComponentNotification> _notification{this, "Client/Ui/UIComponentNotification.qml"};

    static constexpr double DISPLAY_DURATION = 3.0; // from one notice to the next
    static constexpr double ANIMATION_DURATION = 0.3;
    static constexpr int mostWaiting = 6; // including the visible one; beyond that, the oldest news are dropped

    using Rewards = UIComponentNotification::Rewards;

    // News, which may have an ally's face or open something. The same news wait only once. During the tutorial, only
    // fights, prizes and failures are shown.
    static void Show(UIComponentNotification::Content notice);
    static void Show(const QString &title, const QString &textContent, const QString &iconName, bool isFeat = false);
    // What many allies do at the same time. The first one is shown at once. Those who follow within half a minute share
    // a notice, so that other news needn't wait for all of them. It names the latest, and counts the others.
    static void ShowTogether(UIComponentNotification::Content notice);
    static void ShowFeat(UIComponentNotification::Content notice);  // the player has worked for it: with light
    static void ShowFight(UIComponentNotification::Content notice); // each one; a tap opens nothing in the tutorial
    static void ShowWithRewards(const QString &title, const Rewards &rewards, const QString &iconName,
                                bool isFeat = false);
    // Before the game has begun there is no place for notices, and a dialog shows failures.
    static void ShowFailure(const QString &title, const QString &text);
    // For something large that players should see first: news wait meanwhile, but never for long, and 0 lets them come.
    // Failures and warnings don't wait.
    static void HoldBack(double seconds);
    static void Withdraw(const UIComponentNotification::Content &notice); // the player sees the same elsewhere
    static void StopShowingNotifications();                               // including those that wait
    static bool IsAny() { return Instance() && !Instance()->_notificationsQueue.empty(); } // including those that wait
    static inline Event<> FailureShown;
    Subscription inNextSession; // repeats a failure that the player might miss, as the notices end with the session

  protected:
    void Awake() override;

  private:
    static void QueueOnce(UIComponentNotification::Content content); // the same notice waits only once
    static void Queue(UIComponentNotification::Content content);
    struct Group {
        UIComponentNotification::Content latest;
        int allies = 0; // who wait for the next notice
        routine::Owner notices;
    };
    static Routine<> IShowGroup(Group &group);
    void PutBack(); // the visible notice, which appears again later if it is still in the queue
    Routine<> QueueNotificationRoutine();

    std::deque<UIComponentNotification::Content> _notificationsQueue;
    bool isFirstShown_ = false; // otherwise, the first one waits
    double shownAt_ = 0;        // when the visible notice appeared
    double heldBackUntil_ = 0;
    std::map<QString, Group> groups_; // by their icon
    routine::Owner display_;
};

namespace GameManager {
void ShowComingSoonNotification();
}
