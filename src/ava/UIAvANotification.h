// Banners with news from the battlefield, shown one after the other. A tap closes one. They are behind all windows
// except the battlefield's minimap while that shows the score.
#pragma once
#include "core/Singleton.h"
#include "platform/Lazy.h"
#include "ui/controls/Button.h"
#include "ui/controls/Image.h"
#include "ui/controls/Label.h"
#include <deque>

class UIAvABanner : public Button {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Label, _title)
    SCENE_REF(Label, _infoText)
    SCENE_REF(Image, _icon)
    Q_PROPERTY(Side side MEMBER side NOTIFY sideChanged) // the side that caused the news

  public:
    enum Side { Nobody, Own, Enemy };
    Q_ENUM(Side)
    Side side = Nobody;

  signals:
    void sideChanged();
};

class UIAvANotification : public Component, public Singleton<UIAvANotification> {
    Q_OBJECT
    QML_ELEMENT

  public:
    Lazy<UIAvABanner> _banner{this, "Client/Ava/UIAvABanner.qml"};

    // Durations are in seconds. A fixed banner can't be closed by a tap. `then` is called once the banner is gone.
    static void ShowOneLine(const QString &title, double duration);
    static void ShowWithInfo(const QString &title, const QString &infoText, double duration,
                             std::function<void()> then = {}, bool isFixed = false);
    // Shows a countdown of `seconds`.
    static void ShowWithTimer(const QString &title, double seconds, double duration, bool isFixed = false);
    // The title is markup, because it names an alliance.
    static void ShowBuildingOccupied(const QString &title, const QString &infoText, const QString &iconName,
                                     bool byUserAlliance, double duration, bool isFixed = false);
    // Warns of the battle's end after so many seconds, or not at all if there are none left. Replaces an earlier
    // schedule.
    static void ScheduleNotification(double seconds);
    static void StopShowingNotifications(); // including those that are waiting
    static void SetInFront(bool isInFront) {
        if (UIAvANotification *self = Instance()) self->setZ(isInFront ? 1 : 0);
    }

  protected:
    void Awake() override;

  private:
    struct Banner {
        QString title, infoText = {}, iconName = {};
        UIAvABanner::Side side = UIAvABanner::Nobody;
        double duration = 0;
        double endOfCountdown = 0; // by FrameLoop::Now
        bool isFixed = false;
        std::function<void()> then = {};
    };
    static void Queue(Banner banner);
    Routine<> IShowBanners();

    std::deque<Banner> _notifications;
    bool isFixed_ = false; // of the current banner
    routine::Owner display_;
    FrameLoop::Ticker countdown_;
    FrameLoop::Pending ending_;
};
