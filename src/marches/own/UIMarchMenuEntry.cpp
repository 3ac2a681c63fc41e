#include "marches/own/UIMarchMenuEntry.h"
#include "alliances/AllianceCommands.h"
#include "city/JobCommands.h"
#include "core/utils/Text.h"
#include "items/ItemDoors.h"
#include "localization/Format.h"
#include "localization/ScriptLocalization.h"
#include "localization/Units.h"
#include "map/MapCommands.h"
#include "map/PlayerMap.h"
#include "marches/IncomingMarch.h"
#include "marches/MarchCommands.h"
#include "marches/MilitaryManager.h"
#include "marches/OwnMarches.h"
#include "marches/Reinforcements.h"
#include "marches/own/GatheredLoad.h"
#include "state/Game.h"
#include "state/Kingdoms.h"
#include "state/Resource.h"
#include "state/User.h"
#include "ui/notices/WaitTogether.h"

using March::Type;
namespace Texts = ScriptLocalization;
using Entry = MarchMenuEntry;

namespace {

QString Shown(GridPosition place) { return " " + Game::m_Kingdoms.GetDisplayCoordinatesWithKingdomString(place); }

// The texts, icon and options for a type of march.
struct TypeDisplay {
    QString (*where)();
    QString (*type)();
    const char *icon;
    bool canBeRecalled;
};
const std::map<Type, TypeDisplay> displays{
    {Type::Attack, {Texts::MarchingTo, Texts::Marching, "attack_icon", true}},
    {Type::AttackMonster, {Texts::MarchingTo, Texts::Marching, "attack_icon", true}},
    {Type::Gather, {Texts::MarchingTo, Texts::Marching, "gather_icon", true}},
    {Type::Scout, {Texts::ScoutingAt, Texts::Scout, "scout_icon", true}},
    {Type::Trade, {Texts::TradeTo, Texts::Trade, "gather_icon", true}},
    {Type::Reinforce, {Texts::Reinforcing, Texts::ReinforceWindowTitle, "queue_reinforce_icon", true}},
    {Type::Return, {Texts::ReturningTo, Texts::Returning, "attack_icon", false}},
    {Type::ReturningAttack, {Texts::ReturningTo, Texts::Returning, "attack_icon", false}},
    {Type::ReturningAttackMonster, {Texts::ReturningTo, Texts::Returning, "attack_icon", false}},
    {Type::ScoutReturn, {Texts::ReturningTo, Texts::Returning, "scout_icon", false}},
    {Type::ReturningTrade, {Texts::ReturningTo, Texts::Trade, "gather_icon", false}},
    {Type::ReturningReinforce, {Texts::ReturningTo, Texts::ReinforceWindowTitle, "queue_reinforce_icon", false}},
    {Type::RallyJoin, {Texts::MarchingTo, Texts::Rally, "queue_rally_icon", false}},
    {Type::Rally, {Texts::MarchingTo, Texts::Rally, "queue_rally_icon", false}},
};

QString NameOfGathered(const PlayerGathering &gathering) {
    const int type = gathering.TileType, kind = ResourcesTypes::GetMapGatherResourceType(type);
    if (kind == ResourcesTypes::MONUMENT || kind == ResourcesTypes::WAGON)
        return ResourcesTypes::GetLocalizedTileName(type);
    const QString name = ResourcesTypes::names(type);
    return name.isEmpty() ? Texts::Resources() : name;
}

} // namespace

Entry Entry::Of(const MarchingArmy &army) {
    Entry entry;
    if (const auto display = displays.find(army.Type); display != displays.end()) {
        entry.icon = display->second.icon;
        entry.type = display->second.type();
        entry.coordinates = display->second.where() + Shown(army.Way.To());
        if (display->second.canBeRecalled)
            entry.actions.push_back({Texts::MarchMenuRecall(),
                                     [army] { MilitaryManager::HandleMarchRecallModal(army, false); }, false,
                                     army.Timer.get()});
    }
    entry.isInDanger = army.Type == Type::Gather && GameManager::EnemyComesTo(army.Way.To());
    if (entry.isInDanger) entry.type += " – " + Texts::MarchMenuCollisionWarning();
    entry.troops = army.Troops.totalTroopsCount;
    entry.commander = army.CommanderId;
    entry.actions.push_back({Texts::SeeOnMapButton(),
                             [army] { GameManager::GoToMapCoordinates(GridPosition::Nearest(army.Place())); }, true});
    if (army.Type != Type::Rally)
        entry.actions.push_back(
            {Texts::SpeedUp(), [timer = army.Timer] { ItemDoors::OpenSpeedups(timer); }, false, army.Timer.get()});
    entry.progress = [army] {
        return Progress{army.Timer->Progress(), Texts::TimeLeft() + ": " + Utils::FormatTime(army.TimeLeft()),
                        army.TimeLeft() == 0};
    };
    return entry;
}

Entry Entry::Of(const PlayerGathering &gathering) {
    const QString what = NameOfGathered(gathering);
    Entry entry;
    entry.icon = "gather_icon";
    entry.isInDanger = GameManager::EnemyComesTo(gathering.Place);
    entry.type = Texts::GatheringResource().replace("{RESOURCE}", what)
                 + (entry.isInDanger ? " – " + Texts::PushTitle5() : QString());
    entry.coordinates = Texts::GatheringAt() + Shown(gathering.Place);
    entry.troops = gathering.Troops.totalTroopsCount;
    entry.commander = gathering.CommanderId;
    entry.actions = {{Texts::MarchMenuRecall(),
                      [id = gathering.Id, isAlliance = gathering.IsForAlliance] {
                          isAlliance ? GameManager::RecallAllianceGather() : GameManager::StartGatheringRecall(id);
                      }},
                     {Texts::SeeOnMapButton(), [place = gathering.Place] { GameManager::GoToMapCoordinates(place); }}};
    entry.progress = [gathering, what] {
        const std::int64_t amount = GatheredLoad(gathering);
        return Progress{gathering.TotalAmount > 0 ? static_cast<double>(amount) / gathering.TotalAmount : 0,
                        what + ": " + Utils::FormatOutOf(amount, gathering.TotalAmount)};
    };
    return entry;
}

Entry Entry::Of(const Rally &rally) {
    Entry entry;
    entry.icon = "queue_rally_icon";
    entry.type = Texts::Rally() + " – " + Utils::Isolated(Game::GetRallyTargetName(rally.Target));
    entry.coordinates = ((rally.IsMarching() ? Texts::MarchingTo() : "") + Shown(rally.Target.Coordinates)).trimmed();
    entry.troops = rally.GetTroopsRallied();
    entry.commander = rally.CommanderId;
    if (!rally.IsOwn()) entry.commanderLook = {static_cast<int>(rally.CommanderLevel), rally.Owner.PlayerSide, false};
    if (rally.IsOwn() && !rally.IsMarching()) entry.actions.push_back({Texts::Cancel(), GameManager::CancelRally});
    entry.actions.push_back({Texts::SeeOnMapButton(),
                             [place = rally.Target.Coordinates] { GameManager::GoToMapCoordinates(place); }, true});
    entry.progress = [id = rally.ID] {
        const Rally *now = Game::GetRally(id);
        return now ? ProgressOf(*now) : Progress{1, {}, true};
    };
    return entry;
}

Entry Entry::Of(const Reinforcements &sent) {
    Entry entry;
    entry.icon = "queue_reinforce_icon";
    entry.type = Texts::Reinforcing() + " "
                 + (sent.WonderId ? Game::GetWonderName(sent.WonderType) : Utils::Isolated(sent.PlayerDetails.Name));
    const GridPosition place = sent.Coordinates.Get2DCoordinates(sent.Coordinates.K);
    entry.coordinates = Game::m_Kingdoms.GetDisplayCoordinatesWithKingdomString(sent.Coordinates);
    entry.troops = sent.TroopsCount;
    entry.commander = sent.CommanderId;
    entry.actions = {
        {Texts::MarchMenuRecall(), [player = sent.PlayerDetails.Id,
                                    wonder = sent.WonderId] { GameManager::RecallReinforcements(player, wonder); }},
        {Texts::SeeOnMapButton(), [place] { GameManager::GoToMapCoordinates(place); }}};
    return entry;
}

void UIMarchMenuEntry::Show(const Entry &entry) {
    marchIcon->setSprite(entry.icon);
    marchType->setText(entry.type);
    marchType->setTone(entry.isInDanger ? Label::Missing : Label::Ink);
    marchCoordinates->setText(entry.coordinates);
    marchTroops->setText(entry.troops > 0 ? Utils::FormatTroops(Utils::FormatNumber(entry.troops)) : QString());
    const Commander *commander = Game::CommandersHandler.GetCommander(entry.commander);
    commanderButton->setVisible(commander);
    if (commander) commanderButton->SetupForceEnabled(*commander, entry.commanderLook);
    slider->setVisible(static_cast<bool>(entry.progress));
    const Progress now = entry.progress ? entry.progress() : Progress();
    slider->setFillAmount(now.part);
    slider->setText(now.text);
    const QString army = QString("%1 %2 %3").arg(entry.icon, entry.coordinates).arg(entry.commander);
    const auto show = [army, actions = entry.actions, isOver = now.isOver](Button &button, int i) {
        const auto &action = actions[static_cast<std::size_t>(i)];
        const bool works = !isOver || action.worksAtEnd;
        button.setEnabled(works);
        button.setDimmed(!works);
        button.setText(action.text);
        button.SetButtonActions(action.run);
        if (action.march)
            GameManager::SetJob({&button}, action.march);
        else
            WaitTogether(action.text + " " + army, {&button});
    };
    buttons->Fill<Button>(entry.actions.size(), show);
}

#include "moc_UIMarchMenuEntry.cpp"
