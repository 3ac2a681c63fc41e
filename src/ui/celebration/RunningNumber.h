// A number that runs up to its new value, so that players see what they have gained:
//
//     points_.Show(*_points, event.id, event.points, Utils::FormatNumber<std::int64_t>);
#pragma once
#include "platform/Routine.h"

class Label;

class RunningNumber {
  public:
    using Format = std::function<QString(std::int64_t)>;
    // `owner` identifies whose number it is: that of another one appears at once, as do a lower one and the first one
    // of a session.
    void Show(Label &label, std::size_t owner, std::int64_t value, Format format);

  private:
    std::optional<std::size_t> owner_;
    std::int64_t value_ = 0, shown_ = 0; // shown_ follows value_
    routine::Owner running_;
};
