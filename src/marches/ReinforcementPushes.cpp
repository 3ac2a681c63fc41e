// Pushes about troops that allies station with each other.
#include "city/Embassy.h"
#include "localization/ScriptLocalization.h"
#include "marches/MarchEvents.h"
#include "marches/OwnMarches.h"
#include "marches/Reinforcements.h"
#include "messaging/chat/ChatManager.h"
#include "net/PushHandlers.h"
#include "platform/Numbers.h"
#include "ui/notices/UINotification.h"

using namespace GameManager;

namespace {

void RefreshEmbassy(Node data) {
    Game::EmbassyDetails = {};
    Game::EmbassyDetails.Read(data);
    UpdateReinforcements();
}

void Notify(const QString &title, const QString &text) { UINotification::Show(title, text, "reinforce_icon"); }

// The ally whose troops have just come. Their number follows with the embassy's state, which names nobody.
struct {
    QString ally;
    double time = 0;
} arrival;

void OnReinforcementsReceived(Node data) {
    constexpr double together = 1; // seconds
    const std::uint32_t before = Game::EmbassyDetails.TotalReinforcementsReceived;
    RefreshEmbassy(data);
    if (before >= Game::EmbassyDetails.TotalReinforcementsReceived) return;
    const QString ally = FrameLoop::Now() < arrival.time + together ? arrival.ally : QString();
    UINotification::Show({.title = ScriptLocalization::ReinforcementReceivedMessageTitle(),
                          .description = ScriptLocalization::ReinforcementReceivedMessage(),
                          .iconName = "reinforce_icon",
                          .portrait = ChatManager::PortraitOfAlly(ally),
                          .name = ally});
}

void OnReinforcementsReleased(Node data) {
    RefreshEmbassy(data);
    Notify(ScriptLocalization::ReinforcementsSentHomeTitle(), ScriptLocalization::ReinforcementsSentHomeMessage());
}

bool IsSamePlayer(const Reinforcements &a, const Reinforcements &b) { return a.PlayerDetails.Id == b.PlayerDetails.Id; }
bool IsSamePlace(const Reinforcements &old, const Reinforcements &news) {
    if (news.AreReleased && news.WonderId && !news.WonderType) return IsSamePlayer(old, news);
    return old.WonderId ? old.WonderId == news.WonderId && old.WonderType == news.WonderType
                        : !news.WonderId && IsSamePlayer(old, news);
}

// Returns the player who has sent more troops; the last one, if there are several.
QString Update(std::vector<Reinforcements> &list, Node data,
               bool (*isSame)(const Reinforcements &, const Reinforcements &)) {
    QString sender;
    ForEach(data, [&](Node element) {
        Reinforcements news;
        news.Read(element);
        const auto isKnown = [&](const Reinforcements &old) { return isSame(old, news); };
        const auto known = std::ranges::find_if(list, isKnown);
        const int before = known == list.end() ? 0 : known->TroopsCount;
        if (!news.AreReleased && news.TroopsCount > before) sender = news.PlayerDetails.Name;
        if (news.AreReleased && isSame == IsSamePlayer) {
            std::erase_if(list, isKnown); // an ally's groups leave together
        } else if (news.AreReleased) {
            if (known != list.end()) list.erase(known);
        } else if (known == list.end()) {
            list.push_back(std::move(news));
        } else {
            known->Troops = news.Troops;
            known->TroopsCount = news.TroopsCount;
        }
    });
    Game::Reinforcements.GetAggregatedPlayerReinforcements();
    Game::Reinforcements.GetAggregatedWonderReinforcements();
    OnUpdateReinforcements();
    return sender;
}

void OnUpdateReinforcementsSent(Node data) {
    Update(Game::Reinforcements.ReinforcementsSent, data, IsSamePlace);
    UpdateReinforcements(); // enemies who rally against a wonder threaten the player only while these stand there
    UpdateMarchMenu();
}

void OnUpdateReinforcementsReceived(Node data) {
    const QString sender = Update(Game::Reinforcements.ReinforcementsReceived, data, IsSamePlayer);
    if (!sender.isEmpty()) arrival = {sender, FrameLoop::Now()};
    UpdateMarchMenuSoon();
}

// Only the troops of one wonder are stored: the one that the player viewed last.
void OnUpdateWonderReinforcements(Node data) {
    if (ConvertJson::ToInt32(data["wonder"]["id"]) != Game::Reinforcements.WonderId) return;
    auto &groups = Game::Reinforcements.WonderReinforcements;
    Update(groups, data["players"], IsSamePlayer);
    std::uint32_t &total = Game::WonderDetails.TotalReinforcementsReceived = 0;
    for (const Reinforcements &group : groups) total += Unsigned(group.TroopsCount);
}

const PushHandlers pushes{{"onReinforcementsReceived", OnReinforcementsReceived},
                          {"onReinforcementsReleased", OnReinforcementsReleased},
                          {"onRefreshEmbassy", RefreshEmbassy},
                          {"onUpdateReinforcementsSent", OnUpdateReinforcementsSent},
                          {"onUpdateReinforcementsReceived", OnUpdateReinforcementsReceived},
                          {"onUpdateWonderReinforcements", OnUpdateWonderReinforcements}};

} // namespace
