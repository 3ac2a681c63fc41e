// Short notices that come and go by themselves, one at a time:
//
//     UINotification::Show(ScriptLocalization::BuildingCompleted(), name, "construction_icon");
//
// The icon is a sprite's name; "" and "_empty" show none, "advisor_circle" the adviser of the player's side.
// "error_icon" makes it a ShowFailure.
#pragma once
#include "core/Singleton.h"
#include "platform/Later.h"
#include "ui/notices/UIComponentNotification.h"
#include <deque>

class UINotification : public Component, public Singleton<UINotification> {
    Q_OBJECT
    QML_ELEMENT

  public:
    Later<UIComponentNotification> _notification{this, "Client/Ui/UIComponentNotification.qml"};

    static constexpr double DISPLAY_DURATION = 3.0; // from one notice to the next
    static constexpr double ANIMATION_DURATION = 0.3;
    static constexpr int mostWaiting = 6; // with the one on display; of more, the last are the ones that matter

    using Rewards = UIComponentNotification::Rewards;

    // While the player is in the tutorial nothing but failures is shown. Where there is no place for notices, before
    // the game has begun, a dialog tells a failure.
    static void Show(const QString &title, const QString &textContent, const QString &iconName);
    static void ShowFailure(const QString &title, const QString &text);
    static void ShowWithRewards(const QString &title, const Rewards &rewards, const QString &iconName);
    static void ShowDoor(UIComponentNotification::Content notice); // a tap on it opens what it tells of
    static void StopShowingNotifications();                        // those that wait too
    static inline Event<> FailureTold;
    Subscription inNextSession; // tells what must not be lost with the notices of this one

  protected:
    void Awake() override;

  private:
    static void QueueOnce(UIComponentNotification::Content content); // however often it is tapped
    static void Queue(UIComponentNotification::Content content);
    Routine<> QueueNotificationRoutine();

    std::deque<UIComponentNotification::Content> _notificationsQueue; // the first is on display
    routine::Owner display_;
};

namespace GameManager {
void ShowComingSoonNotification();
}
