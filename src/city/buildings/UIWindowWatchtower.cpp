#include "city/buildings/UIWindowWatchtower.h"
#include "bonuses/Booster.h"
#include "city/City.h"
#include "city/buildings/BuildingContent.h"
#include "core/ChangeEvents.h"
#include "core/ServerClock.h"
#include "items/ItemDoors.h"
#include "localization/Format.h"
#include "localization/ScriptLocalization.h"
#include "map/MapCommands.h"
#include "map/PlayerMap.h"
#include "marches/MarchDoors.h"
#include "marches/MarchEvents.h"
#include "marches/MarchWay.h"
#include "marches/OwnMarches.h"
#include "marches/incoming/Watchtower.h"
#include "state/Coordinates.h"
#include "state/Game.h"
#include "state/Kingdoms.h"
#include "state/User.h"

static const BuildingContent content(BuildingContentType::Watchtower, "Client/City/UIWindowWatchtower.qml");

static const char *IconOf(March::Type type) {
    using enum March::Type;
    switch (type) {
    case Attack:
    case Gather:
        return "watchtower_attack_icon";
    case Scout:
        return "watchtower_scout_icon";
    case Trade:
        return "watchtower_trade_icon";
    case Reinforce:
        return "watchtower_reinforcements";
    case RallyJoin:
        return "watchtower_defensive_rally_icon";
    case Rally:
        return "watchtower_offensive_rally_icon";
    default:
        return "";
    }
}

// Shows the player's army that the incoming one will meet: at its current place on the map, or where it gathers.
static void GoToMarch(GridPosition target) {
    const auto &armies = Game::Marches.Armies;
    const auto own = std::ranges::find(armies, target, [](const MarchingArmy &army) { return army.Way.To(); });
    GameManager::GoToMapCoordinates(own == armies.end() ? target : GridPosition::Nearest(own->Place()));
}

// A Peace Shield covers neither gatherers nor wonders.
static bool IsForCastle(const IncomingMarch &march) {
    return !march.IsWonderMarch && (march.Way.To().IsNull() || Game::m_User->OwnCoordinates(march.Way.To()));
}

static QString TitleOf(const IncomingMarch &march) {
    using enum March::Type;
    const bool isHelp = march.Type == Reinforce || march.Type == RallyJoin;
    const QString what = isHelp                ? ScriptLocalization::ReinforceWindowTitle()
                         : march.Type == Scout ? ScriptLocalization::MarchTypeScout()
                         : march.Type == Trade ? ScriptLocalization::MarchTypeTrade()
                                               : ScriptLocalization::MarchTypeAttack();
    return what + ": " + Watchtower::SenderOf(march);
}

void UIIncomingMarchListing::Show(const char *icon, const QString &title, std::optional<DateTime> arrival,
                                  std::function<void()> open) {
    _icon->setSprite(icon);
    _title->setText(title);
    _date->Stop();
    if (arrival)
        _date->CountTo(*arrival, {},
                       [](int left) { return ScriptLocalization::TimeLeft() + ": " + Utils::FormatTime(left); });
    _button->SetButtonActions(std::move(open));
}

void UIIncomingMarchListing::Set(const IncomingMarch &march) {
    const GridPosition target = march.Way.To();
    const bool isForCastle = march.IsWonderMarch || IsForCastle(march);
    const bool isCollision = !isForCastle && march.Type == March::Type::Gather;
    const bool isOnGatherers =
        isCollision
        || (!isForCastle && march.Type == March::Type::Attack && Game::Marches.FindGathering(target, false));
    const QString name = march.IsWonderMarch ? Game::GetWonderName(march.TargetOwnType) : Game::m_User->Name;
    QString title;
    if (isForCastle && march.Type == March::Type::Rally) {
        title = ScriptLocalization::WatchtowerRallyReinforcementText().replace("{PLAYER_NAME}", name);
    } else if (isOnGatherers) {
        const QString place = Game::m_Kingdoms.GetDisplayCoordinatesWithKingdomString(target)
                                  .replace(' ', QChar(QChar::Nbsp))
                                  .replace(":", ":\u2060"); // no line breaks inside the coordinates
        title = ScriptLocalization::AttackTileColisionCourse().replace("{COORDINATES}", place);
    } else if (!march.PlayerName.isEmpty() && !march.IsWonderMarch && Watchtower::Knows(Watchtower::Sender)) {
        title = TitleOf(march);
    } else {
        title = ScriptLocalization::IncomingMarchTowardsCastle().replace("{Player}", name);
    }
    const bool isArrivalKnown = march.Timer->IsKnown() && Watchtower::Knows(Watchtower::Arrival);
    const DateTime arrival = Game::ServerNow() + std::chrono::seconds(march.TimeLeft());
    Show(
        IconOf(march.Type), title, isArrivalKnown ? std::optional(arrival) : std::nullopt,
        isCollision ? std::function<void()>([target] { GoToMarch(target); })
                    : [march] { MarchDoors::OpenIncoming(march); });
    if (!isArrivalKnown && march.Timer->IsKnown()) _date->Stop(Utils::FormatTimeToLocal(march.StartTime()));
}

void UIIncomingMarchListing::SetRallyPreparation(const Rally &rally) {
    const RallyTarget &target = rally.Target;
    Show("watchtower_offensive_rally_icon",
         ScriptLocalization::WatchtowerRallyPreparingText().replace("{PLAYER_NAME}", Game::GetRallyTargetName(target)),
         rally.StartTime, [rally] { MarchDoors::OpenIncoming(rally); });
}

void UIIncomingMarchListing::OfferShield() {
    Show(Booster::peaceShield, ScriptLocalization::CantAttackUserHasShieldDescription(), {},
         [] { ItemDoors::OpenSupplies(Booster::peaceShield); });
}

void UIIncomingMarchListing::OfferRecall() {
    Show("gather_icon", ScriptLocalization::RecallTroops(), {}, MarchDoors::OpenMarches);
}

void UIWindowWatchtower::OnEnable() {
    using namespace GameManager;
    KeepFresh([this] { Set(); }, UpdateIncomingMarches, UpdateRally, UpdateReinforcements, UpdateActiveMarchesViews,
              OnRefreshCity, OnRefreshUser);
}

void UIWindowWatchtower::Set() {
    marches_ = GameManager::WatchedMarches();
    // The servers may report a moment later that an army has arrived.
    std::erase_if(marches_, [](const IncomingMarch &march) { return march.Timer->IsKnown() && march.TimeLeft() <= 0; });
    rallies_ = Game::RalliesPreparedAgainstUser();
    int next = 24 * 60 * 60;
    for (const IncomingMarch &march : marches_)
        if (march.Timer->IsKnown()) next = std::min(next, march.TimeLeft());
    for (const Rally &rally : rallies_)
        next = std::min(next, std::max(static_cast<int>(Utils::GetTimeLeft(rally.StartTime)), 1));
    nextArrival_ = FrameLoop::After(next, [this] { Set(); });
    _noIncomingMarches->setVisible(marches_.empty() && rallies_.empty());
    FilledRows::Keys keys = KeysOf(marches_, &IncomingMarch::Id);
    std::ranges::copy(KeysOf(rallies_, &Rally::ID), std::back_inserter(keys));
    const auto isAttack = [](const IncomingMarch &march) { return march.IsHostile() && IsForCastle(march); };
    const bool needsShield =
        !Game::m_User->IsAKing() // who can't raise one
        && (std::ranges::any_of(marches_, isAttack)
            || std::ranges::any_of(rallies_, [](const Rally &rally) { return rally.Target.IsPlayer(); }));
    const bool areGatherersInDanger = std::ranges::any_of(marches_, [](const IncomingMarch &march) {
        return march.IsHostile() && Game::Marches.FindGathering(march.Way.To(), false);
    });
    if (needsShield) keys.push_back(0);
    if (areGatherersInDanger) keys.push_back(1);
    _scrollerContainer->Fill<UIIncomingMarchListing>(keys, [this, needsShield](UIIncomingMarchListing &row, int i) {
        const auto index = static_cast<std::size_t>(i);
        if (index < marches_.size())
            row.Set(marches_[index]);
        else if (index < marches_.size() + rallies_.size())
            row.SetRallyPreparation(rallies_[index - marches_.size()]);
        else if (needsShield && index == marches_.size() + rallies_.size())
            row.OfferShield();
        else
            row.OfferRecall();
    });
}

#include "moc_UIWindowWatchtower.cpp"
