#include "research/tavern/TavernState.h"
#include "localization/Format.h"

namespace Game {
::TavernState TavernState;
}

bool TavernChestState::IsAvailableFree() const {
    return OpenedCount < DailyCount && Utils::GetTimeLeft(AvailableDate) == 0;
}

void TavernState::Read(Node crates) {
    Chests = {};
    ForEach(crates, [this](Node crate) { UpdateChest(crate); });
}

void TavernState::UpdateChest(Node crate) {
    const std::string type = crate["type"] ? ConvertJson::ToUtf8(crate["type"]) : "Secret";
    const int kind = type == "Secret" || type == "1" ? 1 : type == "Mystery" || type == "2" ? 2 : 0;
    if (kind == 0) return;
    TavernChestState &chest = Chests[kind].emplace();
    Fields{crate}("claimed", chest.OpenedCount)("dailyCount", chest.DailyCount);
    if (crate["availableAt"]) chest.AvailableDate = Utils::FromUnixTime(ConvertJson::ToInt64(crate["availableAt"]));
    OnRefresh();
}
