// Pushes about troops that allies station with each other.
#include "city/Embassy.h"
#include "core/ChangeEvents.h"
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

void Notify(const QString &title, const QString &text, const QString &ally = {}) {
    UINotification::Show({.title = title,
                          .description = text,
                          .iconName = "reinforce_icon",
                          .portrait = ChatManager::PortraitOfAlly(ally),
                          .name = ally});
}

constexpr double together = 1; // seconds between pushes about the same troops

// The ally whose troops have just come. Their number follows with the embassy's state, which names nobody.
struct {
    QString ally;
    double time = 0;
} arrival;

void OnReinforcementsReceived(Node data) {
    const std::uint32_t before = Game::EmbassyDetails.TotalReinforcementsReceived;
    RefreshEmbassy(data);
    if (before >= Game::EmbassyDetails.TotalReinforcementsReceived) return;
    const QString ally = FrameLoop::Now() < arrival.time + together ? arrival.ally : QString();
    Notify(ScriptLocalization::ReinforcementReceivedMessageTitle(), ScriptLocalization::ReinforcementReceivedMessage(),
           ally);
}

// Allies whose troops are gone. The player is told a moment later, unless the push comes that the player has sent them
// home; it may also come first.
struct {
    QStringList allies;
    FrameLoop::Pending notice;
} farewell;
const Subscription endOfFarewell = OnResetData.Subscribe([] { farewell = {}; });

void OnReinforcementsReleased(Node data) {
    farewell.notice = FrameLoop::After(together, [] { farewell.allies.clear(); });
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
    auto &guests = Game::Reinforcements.ReinforcementsReceived;
    const std::vector<Reinforcements> before = guests;
    const QString sender = Update(guests, data, IsSamePlayer);
    for (const Reinforcements &guest : before)
        if (std::ranges::none_of(guests, [&](const Reinforcements &other) { return IsSamePlayer(guest, other); }))
            farewell.allies.append(guest.PlayerDetails.Name);
    if (!farewell.allies.isEmpty() && !farewell.notice.IsWaiting())
        farewell.notice = FrameLoop::After(together, [] {
            constexpr int most = 2; // names that fit
            QStringList allies = std::exchange(farewell.allies, {});
            allies.removeDuplicates(); // who had sent several groups
            if (const auto more = allies.size() - most; more > 0)
                allies = allies.first(most) << QString("+%1").arg(more);
            Notify(ScriptLocalization::ReinforceWindowTitle(), ScriptLocalization::ReinforcementsGone(),
                   allies.join(ScriptLocalization::ListSeparator()));
        });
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
