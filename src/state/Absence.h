// What subsystems need to tell players who return what has happened. session/Homecoming.cpp lists all of it.
#pragma once
#include "platform/Event.h"
#include <memory>
#include <utility>

namespace Absence {

// The player has returned after an hour or more, and the servers have sent their whole state.
inline Event<> Ended;

// News that the player hasn't seen yet: whatever tells it shares this object until they have. If the session ends
// before, the next one tells it again. Notices, scenes and signs keep the current one when they are made. A routine
// that has to wait first keeps it, too, and makes it the current one again.
using Unseen = std::shared_ptr<const void>;
inline Unseen current; // null while no such news is told

class Telling {
  public:
    explicit Telling(Unseen news) : before_(std::exchange(current, std::move(news))) {}
    ~Telling() { current = std::move(before_); }
    Telling(const Telling &) = delete;

  private:
    Unseen before_;
};

} // namespace Absence
