#include "city/buildings/UIWindowWatchtower.h"
#include "city/buildings/BuildingContent.h"
#include "core/ServerClock.h"
#include "localization/Format.h"
#include "localization/ScriptLocalization.h"
#include "map/MapCommands.h"
#include "map/PlayerMap.h"
#include "marches/MarchDoors.h"
#include "marches/MarchEvents.h"
#include "marches/MarchWay.h"
#include "marches/OwnMarches.h"
#include "state/Coordinates.h"
#include "state/Game.h"
#include "state/Kingdoms.h"
#include "state/PlayerNames.h"
#include "state/User.h"
#include "ui/framework/ScreenManager.h"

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

// Shows the player's march that the incoming one will collide with, at its current place on the map.
static void GoToMarch(GridPosition target) {
    for (const MarchingArmy &army : Game::Marches.Armies)
        if (army.Way.To() == target) return GameManager::GoToMapCoordinates(GridPosition::Nearest(army.Place()));
}

static QString TitleOf(const IncomingMarch &march) {
    using enum March::Type;
    const bool isHelp = march.Type == Reinforce || march.Type == RallyJoin;
    const QString what = isHelp                ? ScriptLocalization::ReinforceWindowTitle()
                         : march.Type == Scout ? ScriptLocalization::MarchTypeScout()
                         : march.Type == Trade ? ScriptLocalization::MarchTypeTrade()
                                               : ScriptLocalization::MarchTypeAttack();
    return what + ": " + WithAcronym(march.AllianceAcronym, march.PlayerName);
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
    const bool isForCastle = target.IsNull() || march.IsWonderMarch || Game::m_User->OwnCoordinates(target);
    const bool isCollision = !isForCastle && march.Type == March::Type::Gather;
    const QString name = march.IsWonderMarch ? Game::GetWonderName(march.TargetOwnType) : Game::m_User->Name;
    QString title;
    if (isForCastle && march.Type == March::Type::Rally) {
        title = ScriptLocalization::WatchtowerRallyReinforcementText().replace("{PLAYER_NAME}", name);
    } else if (isCollision) {
        title = ScriptLocalization::AttackTileColisionCourse().replace(
            "{COORDINATES}", Game::m_Kingdoms.GetDisplayCoordinatesWithKingdomString(target));
    } else if (!march.PlayerName.isEmpty()) {
        title = TitleOf(march);
    } else {
        title = ScriptLocalization::IncomingMarchTowardsCastle().replace("{Player}", name);
    }
    const DateTime arrival = Game::ServerNow() + std::chrono::seconds(march.TimeLeft());
    Show(
        IconOf(march.Type), title, march.Timer->IsKnown() ? std::optional(arrival) : std::nullopt,
        isCollision ? std::function<void()>([target] { GoToMarch(target); })
                    : [march] { MarchDoors::OpenIncoming(march); });
}

void UIIncomingMarchListing::SetRallyPreparation(const Rally &rally) {
    const RallyTarget &target = rally.Target;
    Show("watchtower_offensive_rally_icon",
         ScriptLocalization::WatchtowerRallyPreparingText().replace("{PLAYER_NAME}", Game::GetRallyTargetName(target)),
         rally.StartTime, [rally] { MarchDoors::OpenIncoming(rally); });
}

void UIWindowWatchtower::OnEnable() {
    using namespace GameManager;
    KeepFresh([this] { Set(); }, UpdateIncomingMarches, UpdateRally, UpdateReinforcements);
}

void UIWindowWatchtower::Set() {
    marches_ = GameManager::m_PlayerIncomingMarches;
    rallies_ = Game::RalliesPreparedAgainstUser();
    _noIncomingMarches->setVisible(marches_.empty() && rallies_.empty());
    _scrollerContainer->Fill<UIIncomingMarchListing>(marches_.size() + rallies_.size(),
                                                     [this](UIIncomingMarchListing &row, int i) {
                                                         const auto index = static_cast<std::size_t>(i);
                                                         if (index < marches_.size())
                                                             row.Set(marches_[index]);
                                                         else
                                                             row.SetRallyPreparation(rallies_[index - marches_.size()]);
                                                     });
}

#include "moc_UIWindowWatchtower.cpp"
