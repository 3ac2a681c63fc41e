#include "events/rankings/EventRankings.h"
#include "events/EventCommands.h"
#include "events/EventRequests.h"
#include "items/ItemRewards.h"
#include "localization/Format.h"
#include "localization/ScriptLocalization.h"
#include "state/Game.h"
#include "state/Kingdoms.h"
#include "state/User.h"
#include "ui/notices/Ask.h"
#include "ui/notices/UINotification.h"

static int DisplayId(const KingdomDataModel &kingdom) {
    return Game::m_Kingdoms.GetDisplayKingdomId(kingdom.RealKingdomId);
}

QString KingdomDataModel::Name() const {
    return ScriptLocalization::EventKingdom().replace("{KINGDOM_NUMBER}", QString::number(DisplayId(*this)));
}

bool KingdomDataModel::IsMyKingdom() const {
    return Game::m_User && DisplayId(*this) == Game::m_User->MyOrOriginalDisplayKingdom();
}

namespace Game {
EventLeaderboards EventRankings, SuperWonderEventRankings;
}

namespace {

Routine<> IGetUserSuperWonderEventRankings() {
    const Response response = co_await RequestManager::GetUserSuperWonderEventRankings();
    if (!response.IsOk()) co_return ShowFailure(response);
    Game::SuperWonderEventRankings = {};
    Game::SuperWonderEventRankings.Read(response.Message()["rows"]);
}

} // namespace

namespace GameManager {

Routine<Response> GetUserEventRankings(GameEvent::EventScope eventScope, int eventId) {
    static int latest = 0;
    latest = eventId;
    const Response response = co_await RequestManager::GetUserEventRankings(eventScope, eventId);
    if (eventId != latest || !response.IsOk()) co_return response;
    Game::EventRankings = {};
    Game::EventRankings.Read(response.Message()["rows"]);
    co_return response;
}
void GetUserSuperWonderEventRankings() { StartRoutine(IGetUserSuperWonderEventRankings()); }

Routine<Response> IClaimLeaderboardPrizes(int eventId) {
    using Scope = GameEvent::EventScope;
    Response result;
    bool isShown = false;
    for (const auto &[details, name] :
         {std::pair(&GameEvent::SoloDetails, "user"), std::pair(&GameEvent::AllianceDetails, "alliance")}) {
        const GameEvent *event = Game::FindEvent(eventId);
        if (!event || !event->HasLeaderboardPrize(details)) continue;
        const Scope scope = event->GameEventScope;
        const bool isDivided =
            scope == Scope::KVKEvent || scope == Scope::AvA || (scope == Scope::SuperWonder && event->AllianceDetails);
        GameEventComponent share = *(event->*details);
        const Response response = co_await ClaimEventLeaderboard(eventId, isDivided ? name : "");
        // The rankings, which tell the final place, may have arrived meanwhile.
        if (const GameEvent *now = Game::FindEvent(eventId); now && now->*details) share = *(now->*details);
        if (const auto won = share.PrizeOfPlace(share.Rank); response.IsOk() && !won.empty()) {
            const QString place = ScriptLocalization::RankingPlace() + " " + Utils::FormatNumber(share.Rank);
            const bool isOfAlliance = details == &GameEvent::AllianceDetails;
            ItemRewards::ShowNotice(won, isOfAlliance ? ScriptLocalization::Alliance() + ": " + place : place);
            isShown = true;
        }
        if (result.Code() == 0 || !response.IsOk()) result = response;
    }
    if (!isShown && result.IsOk()) // the player's place was not known
        UINotification::Show(ScriptLocalization::Success(), ScriptLocalization::AdminMessageRewardsCollected(),
                             "advisor_circle");
    co_return result;
}

} // namespace GameManager
