// The chests of the tavern.
#pragma once
#include "platform/Event.h"
#include "platform/Json.h"
#include <array>

// A chest that can be opened for free several times a day, with a waiting time in between.
struct TavernChestState {
    DateTime AvailableDate;
    int OpenedCount = 0, DailyCount = 0;
    bool IsAvailableFree() const;
};

class TavernState {
  public:
    enum class ChestKind { Secret = 1, Mystery = 2 };

    std::array<std::optional<TavernChestState>, 3> Chests; // by kind
    static inline Event<> OnRefresh;                       // one of them has changed

    void Read(Node crates);
    void UpdateChest(Node crate);
};

namespace Game {
extern ::TavernState TavernState;
}
