// A number that runs up to its new value, so that players see what they have gained:
//
//     points_.Show(event.id, event.points, [this](std::int64_t points) { Draw(points); });
#pragma once
#include "platform/Routine.h"

class RunningNumber {
  public:
    using Draw = std::function<void(std::int64_t)>;
    // `owner` identifies whose number it is: that of another one appears at once, as do a lower one and the first one
    // of a session. So does what isn't a gain, such as resources that grow by themselves, unless the number still runs.
    void Show(std::size_t owner, std::int64_t value, Draw draw, bool isGain = true);

  private:
    std::optional<std::size_t> owner_;
    std::int64_t value_ = 0, shown_ = 0; // shown_ follows value_
    routine::Owner running_;
};
