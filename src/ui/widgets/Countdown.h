// A label that counts down to a moment of the servers' clock, second by second while it is seen.
//
//     _renewal->CountTo(endOfDay, [this] { Refresh(); });
//     _renewal->CountTo(endOfDay, {}, [](int seconds) { return EndsIn().replace("{TIME}", Utils::FormatTime(seconds));
//     });
//
// Nothing else in a window needs a timer of its own for that.
#pragma once
#include "platform/FrameLoop.h"
#include "ui/controls/Label.h"

class Countdown : public Label {
    Q_OBJECT
    QML_ELEMENT

  public:
    using Format = std::function<QString(int seconds)>; // Utils::FormatTime unless another is given

    explicit Countdown(QQuickItem *parent = nullptr) : Label(parent) {}

    // The action runs once, at the end; for one that ended out of sight, as soon as it is seen. A moment that had
    // passed before shows nothing and tells nobody: whoever sets it up anew from the action would never come to rest.
    void CountTo(DateTime end, std::function<void()> atEnd = {}, Format format = {});
    void Stop(const QString &text = {}); // shows that instead

  protected:
    void itemChange(ItemChange change, const ItemChangeData &data) override;

  private:
    void Tick();

    std::optional<DateTime> end_;
    std::function<void()> atEnd_;
    Format format_;
    FrameLoop::Pending next_;
};
