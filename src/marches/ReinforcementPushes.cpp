// What the servers tell of the troops that allies station with each other.
#include "city/Embassy.h"
#include "core/ChangeEvents.h"
#include "localization/ScriptLocalization.h"
#include "marches/OwnMarches.h"
#include "marches/Reinforcements.h"
#include "net/PushHandlers.h"
#include "ui/notices/UINotification.h"

using namespace GameManager;

namespace {

void RefreshEmbassy(Node data) {
    Game::EmbassyDetails = {};
    Game::EmbassyDetails.Read(data);
    UpdateReinforcements();
}

void Notify(const QString &title, const QString &text) { UINotification::Show(title, text, "reinforce_icon"); }

void OnReinforcementsReceived(Node data) {
    const std::uint32_t before = Game::EmbassyDetails.TotalReinforcementsReceived;
    RefreshEmbassy(data);
    if (before < Game::EmbassyDetails.TotalReinforcementsReceived)
        Notify(ScriptLocalization::ReinforcementReceivedMessageTitle(),
               ScriptLocalization::ReinforcementReceivedMessage());
}

void OnReinforcementsReleased(Node data) {
    RefreshEmbassy(data);
    Notify(ScriptLocalization::ReinforcementsSentHomeTitle(), ScriptLocalization::ReinforcementsSentHomeMessage());
}

bool IsSamePlace(const Reinforcements &a, const Reinforcements &b) {
    return a.WonderId ? a.WonderId == b.WonderId && a.WonderType == b.WonderType
                      : !b.WonderId && a.PlayerDetails.Id == b.PlayerDetails.Id;
}
bool IsSamePlayer(const Reinforcements &a, const Reinforcements &b) { return a.PlayerDetails.Id == b.PlayerDetails.Id; }

void Update(std::vector<Reinforcements> &list, Node data,
            bool (*isSame)(const Reinforcements &, const Reinforcements &)) {
    for (const json::value &element : data.Elements()) {
        Reinforcements news;
        news.Read(element);
        const auto known = std::find_if(list.begin(), list.end(), [&](const auto &old) { return isSame(old, news); });
        if (news.AreReleased) {
            if (known != list.end()) list.erase(known);
        } else if (known == list.end()) {
            list.push_back(std::move(news));
        } else {
            known->TroopsData = news.TroopsData;
            known->TroopsCount = news.TroopsCount;
        }
    }
    Game::Reinforcements.GetAggregatedPlayerReinforcements();
    OnUpdateReinforcements();
}

void OnUpdateReinforcementsSent(Node data) {
    Update(Game::Reinforcements.ReinforcementsSent, data, IsSamePlace);
    UpdateMarchMenu();
}

void OnUpdateReinforcementsReceived(Node data) {
    Update(Game::Reinforcements.ReinforcementsReceived, data, IsSamePlayer);
    UpdateMarchMenuSoon();
}

const PushHandlers pushes{{"onReinforcementsReceived", OnReinforcementsReceived},
                          {"onReinforcementsReleased", OnReinforcementsReleased},
                          {"onRefreshEmbassy", RefreshEmbassy},
                          {"onUpdateReinforcementsSent", OnUpdateReinforcementsSent},
                          {"onUpdateReinforcementsReceived", OnUpdateReinforcementsReceived}};

} // namespace
