// A label that counts down to a time of the servers' clock, every second while it is visible.
//
//     _renewal->CountTo(endOfDay, [this] { Refresh(); });
//     _renewal->CountTo(endOfDay, {}, [](int seconds) { return EndsIn().replace("{TIME}", Utils::FormatTime(seconds));
//     });
//
// Windows need no timers of their own for that.
#pragma once
#include "platform/FrameLoop.h"
#include "ui/controls/Label.h"

class Countdown : public Label {
    Q_OBJECT
    QML_ELEMENT

  public:
    using Format = std::function<QString(int seconds)>; // Utils::FormatTime unless another is given

    explicit Countdown(QQuickItem *parent = nullptr) : Label(parent) {}

    // The action runs once, at the end; if the label is hidden then, as soon as it is visible. If the time has already
    // passed, the label is cleared and the action doesn't run: an action that starts the countdown again would never
    // stop.
    void CountTo(DateTime end, std::function<void()> atEnd = {}, Format format = {});
    void Stop(const QString &text = {}); // shows this text instead

  protected:
    void itemChange(ItemChange change, const ItemChangeData &data) override;

  private:
    void Tick();

    std::optional<DateTime> end_;
    std::function<void()> atEnd_;
    Format format_;
    FrameLoop::Pending next_;
};
