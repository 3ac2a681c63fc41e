#include "marches/incoming/UIModalIncomingMarchDetails.h"
#include "city/City.h"
#include "commanders/Commander.h"
#include "core/ServerClock.h"
#include "localization/Format.h"
#include "localization/Localization.h"
#include "localization/ScriptLocalization.h"
#include "localization/Units.h"
#include "map/MapCommands.h"
#include "map/PlayerMap.h"
#include "marches/MarchDoors.h"
#include "marches/MarchEvents.h"
#include "marches/incoming/Watchtower.h"
#include "marches/rallies/RallyProgress.h"
#include "research/ResearchTypes.h"
#include "research/Troop.h"
#include "state/Game.h"
#include "state/Kingdoms.h"
#include "state/PlayerNames.h"
#include "state/User.h"
#include "ui/framework/ScreenManager.h"
#include <QDateTime>

using March::Type;
using Watchtower::Knows;
namespace Texts = ScriptLocalization;

static const ScreenAsset asset("Modal - Incoming March", "Client/Marches/UIModalIncomingMarchDetails.qml");

namespace {

struct TypeDisplay {
    QString (*name)();
    const char *icon;
};
const std::map<Type, TypeDisplay> displays{
    {Type::Attack, {Texts::MarchTypeAttack, "watchtower_attack_icon"}},
    {Type::Gather, {Texts::MarchTypeAttack, "watchtower_attack_icon"}}, // to a tile where the player already gathers
    {Type::Scout, {Texts::MarchTypeScout, "watchtower_scout_icon"}},
    {Type::Trade, {Texts::MarchTypeTrade, "watchtower_trade_icon"}},
    {Type::Reinforce, {Texts::ReinforceWindowTitle, "watchtower_reinforcements"}},
    {Type::ReturningReinforce, {Texts::ReinforceWindowTitle, "watchtower_reinforcements"}},
    {Type::RallyJoin, {Texts::ReinforceWindowTitle, "watchtower_defensive_rally_icon"}},
    {Type::Rally, {Texts::Rally, "watchtower_offensive_rally_icon"}},
};

const IncomingMarch *Find(std::uint64_t id) {
    for (const auto *marches : {&GameManager::m_PlayerIncomingMarches, &GameManager::WonderIncomingMarches})
        if (const auto march = std::ranges::find(*marches, id, &IncomingMarch::Id); march != marches->end())
            return &*march;
    return nullptr;
}

} // namespace

void MarchDoors::OpenIncoming(const IncomingMarch &march) {
    ScreenManager::Instance()->OpenScreen<UIModalIncomingMarchDetails>(
        "Modal - Incoming March", [march](UIModalIncomingMarchDetails &details) { details.Set(march); });
}

void MarchDoors::OpenIncoming(const Rally &rally) {
    ScreenManager::Instance()->OpenScreen<UIModalIncomingMarchDetails>(
        "Modal - Incoming March", [rally](UIModalIncomingMarchDetails &details) { details.SetPreparingRally(rally); });
}

void UIModalIncomingMarchDetails::Fill(RowRepeater &rows, std::vector<Line> lines) {
    rows.Fill<UIComponentDynamicValuesRow>(lines.size(), [lines](UIComponentDynamicValuesRow &row, int i) {
        const Line &line = lines[static_cast<std::size_t>(i)];
        row.SetForDarkTextAndIcon(line.name, line.value, line.icon);
    });
}

void UIModalIncomingMarchDetails::ShowSender(const QString &name, GridPosition place) {
    _senderName->setText(name);
    _senderCoordinates->setText(Texts::KingdomCoord() + ": "
                                + Game::m_Kingdoms.GetDisplayCoordinatesWithKingdomString(place));
    _goToSender->SetButtonActions([place] { GameManager::GoToMapCoordinates(place); });
}

void UIModalIncomingMarchDetails::Set(const IncomingMarch &march) {
    march_ = march.Id;
    rally_ = 0;
    const auto display = displays.find(march.Type);
    const QString type = display == displays.end() ? QString() : display->second.name();
    _title->setText(type);
    _typeIcon->setSprite(display == displays.end() ? "" : display->second.icon);
    _avatar->setSprite(User::AvatarSprite(PlayerSide(march.CommanderPlayerSide), march.PlayerAvatarId));
    _date->setText(march.Timer->IsKnown() ? Utils::FormatTimeToLocal(march.StartTime()) : QString());

    const QString target = march.IsWonderMarch ? Game::GetWonderName(march.TargetOwnType) : Game::m_User->Name;
    _banner->setText(
        Knows(Watchtower::Purpose)
            ? Texts::IncomingMarchDetailsBannerText2().replace("{MarchType}", type).replace("{Player1}", target)
            : Texts::IncomingMarchTowardsCastle().replace("{Player}", target));
    ShowSender(Watchtower::SenderOf(march), march.Way.From());
    _senderName->setVisible(Knows(Watchtower::Sender));
    const bool isPlaceKnown = !march.Way.From().IsNull();
    _senderCoordinates->setVisible(Knows(Watchtower::Sender) && isPlaceKnown);
    _progress->setVisible(Knows(Watchtower::Arrival) && march.Timer->IsKnown());
    _goToSender->setVisible(Knows(Watchtower::Origin) && isPlaceKnown
                            && (march.Type == Type::Attack || march.Type == Type::Rally));
    ShowDetails(march);
    UpdateTime();
}

void UIModalIncomingMarchDetails::ShowDetails(const IncomingMarch &march) {
    const bool hasTroops = march.Type == Type::Attack || march.Type == Type::Reinforce || march.Type == Type::Rally;
    const bool isCounted = Knows(Watchtower::Count) && hasTroops;
    const bool showsNumber = Knows(Watchtower::Estimate) && march.Type != Type::Scout;
    _details->setVisible(showsNumber && march.Type != Type::Trade); // all other details need higher levels
    _noDetailsAvailable->setVisible(!Knows(Watchtower::Estimate) && march.IsHostile());

    std::vector<Line> commander, troops, researches;
    const Commander *leader = Game::CommandersHandler.GetCommander(march.CommanderId);
    const auto side = static_cast<PlayerSide>(march.CommanderPlayerSide);
    if (isCounted && leader)
        commander.push_back({leader->NameWithSide(side),
                             Knows(Watchtower::CommanderLevel)
                                 ? Texts::Level() + " " + QString::number(march.CommanderLevel)
                                 : QString(),
                             leader->GetCommanderAvatarPathWithSide(side)});
    _troopsHeader->setVisible(showsNumber && march.AttackingTroopsNumber > 0);
    _troopsHeader->Set(Utils::FormatTroops((isCounted ? "" : "~") + Utils::FormatNumber(march.AttackingTroopsNumber)));
    if (isCounted && !march.Troops.troops.empty()) {
        for (const auto &[tier, kind, count] : march.Troops.troops)
            if (const Troop *troop = GameManager::FindTroop(tier, kind))
                troops.push_back({troop->Name(), count ? Utils::FormatNumber(count) : QString(), troop->Sprite()});
    } else if (Knows(Watchtower::Kinds) && hasTroops) {
        for (const auto &[kind, count] : march.IncomingTroopTypes)
            if (const QString name = TroopTypes::names(kind); !name.isEmpty())
                troops.push_back({name, {}, TroopTypes::icons(kind)});
    }
    const bool showsResearches =
        Knows(Watchtower::Researches) && (march.Type == Type::Attack || march.Type == Type::Rally);
    if (showsResearches)
        for (const auto &[research, level] : march.MilitaryResearches)
            if (const QString name = ResearchTypes::names(research); !name.isEmpty())
                researches.push_back({name, Texts::Level() + " " + QString::number(level),
                                      ResearchTypes::entries[static_cast<std::size_t>(research)].icon});
    _researchesHeader->setVisible(!researches.empty());
    _researchesHeader->Set(Texts::MilitaryResearches());
    Fill(*_commander, std::move(commander));
    Fill(*_troops, std::move(troops));
    Fill(*_researches, std::move(researches));
}

void UIModalIncomingMarchDetails::SetPreparingRally(const Rally &rally) {
    march_ = 0;
    rally_ = rally.ID;
    _title->setText(Texts::MarchTypeRallyPreparation());
    _typeIcon->setSprite("watchtower_offensive_rally_icon");
    _avatar->setSprite(User::AvatarSprite(rally.Owner.PlayerSide, static_cast<int>(rally.Owner.AvatarId)));
    _date->setText(Utils::FormatTimeToLocal(rally.InitTime()));
    _banner->setText(
        Texts::WatchtowerRallyPreparingText().replace("{PLAYER_NAME}", Game::GetRallyTargetName(rally.Target)));
    ShowSender(WithAcronym(rally.Owner.AllianceAcronym, rally.Owner.Name), rally.Owner.Coordinates);
    for (QQuickItem *part : {static_cast<QQuickItem *>(_senderName), static_cast<QQuickItem *>(_senderCoordinates),
                             static_cast<QQuickItem *>(_progress), static_cast<QQuickItem *>(_goToSender)})
        part->setVisible(true);
    _details->setVisible(false);
    _noDetailsAvailable->setVisible(false);
    UpdateTime();
}

void UIModalIncomingMarchDetails::OnShow() {
    ticker_ = FrameLoop::Ticker(1, [this] { UpdateTime(); });
    const auto refresh = [this] {
        if (const IncomingMarch *march = march_ ? Find(march_) : nullptr) Set(*march);
    };
    // The tower may have grown, and the leader of a rally moved.
    WhileActive(refresh, GameManager::UpdateIncomingMarches, GameManager::OnRefreshCity);
    WhileActive(GameManager::UpdateRally.Subscribe([this] {
        const Rally *rally = rally_ ? Game::GetRally(rally_) : nullptr;
        rally ? SetPreparingRally(*rally) : UpdateTime();
    }));
}

// Shows the countdown. Closes the window once the march or the preparation is over, or was called off.
void UIModalIncomingMarchDetails::UpdateTime() {
    if (rally_) {
        const Rally *rally = Game::GetRally(rally_);
        if (!rally || Game::ServerNow() > rally->StartTime) return Close();
        const Progress progress = ProgressOf(*rally);
        _progress->setFillAmount(progress.part);
        _progress->setText(progress.text);
        return;
    }
    const IncomingMarch *march = Find(march_);
    if (!march || (march->Timer->IsKnown() && march->TimeLeft() <= 0)) return Close();
    _progress->setFillAmount(march->Timer->Progress());
    _progress->setText(Texts::TimeUntillArival() + ": " + Utils::FormatTime(march->TimeLeft()) + " / "
                       + Utils::FormatTime(march->Timer->RealTime));
}

#include "moc_UIModalIncomingMarchDetails.cpp"
