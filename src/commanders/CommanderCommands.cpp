#include "commanders/CommanderCommands.h"
#include "bonuses/BonusEvents.h"
#include "bonuses/Booster.h"
#include "commanders/CommanderEvents.h"
#include "commanders/CommanderRequests.h"
#include "commanders/Hero.h"
#include "core/BatchSender.h"
#include "items/ItemRequests.h"
#include "localization/ScriptLocalization.h"
#include "store/Spending.h"
#include "ui/notices/Ask.h"
#include "ui/notices/UIWindowGeneralPopup.h"
#include "ui/notices/WaitTogether.h"

namespace GameManager {

namespace {

Commander *Find(std::uint32_t id) { return Game::CommandersHandler.GetCommander(id); }

// The commander no longer matches its preset exactly.
void ForgetPreset(std::uint32_t commanderId) { Game::CommandersHandler.SetCommanderPresetIndex(commanderId, 0); }

// In whichever places: the order of two accessories makes no difference. Ignores pieces that the player no longer owns,
// since nothing can put them on.
bool IsWorn(const Commander::Preset &preset, const Commander &commander, const Game::WornEquipment &worn) {
    if (preset.IsEmpty()) // takes everything off
        return std::ranges::none_of(worn,
                                    [&](const auto &piece) { return piece.second.first == commander.CommanderID; })
               && std::ranges::none_of(commander.playerData.SkillsServerLevel,
                                       [](const auto &skill) { return skill.second > 0; });
    return std::ranges::all_of(preset.Equipments,
                               [&](const auto &piece) {
                                   return !worn.Contains(piece.first)
                                          || worn.Get(piece.first).first == commander.CommanderID;
                               })
           && std::ranges::all_of(preset.Skills, [&](const auto &skill) {
                  return commander.playerData.SkillsServerLevel.Get(skill.first) >= skill.second;
              });
}

// After a lost reply, only the next login tells which preset a commander wears.
const Subscription checking = GameLoadingHasFinished.Subscribe([] {
    const Game::WornEquipment equipment = Game::GetWornEquipment();
    for (const Commander &commander : Game::CommandersHandler.commanders) {
        const int slot = Game::CommandersHandler.GetCommanderPresetIndex(commander.CommanderID);
        const Commander::Preset *applied = commander.GetSavedPreset(slot); // null if it was cleared elsewhere
        if (slot < 1 || (applied && IsWorn(*applied, commander, equipment))) continue;
        const auto worn = std::ranges::find_if(
            commander.Presets, [&](const Commander::Preset &preset) { return IsWorn(preset, commander, equipment); });
        Game::CommandersHandler.SetCommanderPresetIndex(commander.CommanderID,
                                                        worn == commander.Presets.end() ? 0 : worn->Slot);
    }
});

// What was worn before the player's unsent changes.
Game::WornEquipment wornBefore;
BatchSender &Changes() {
    static BatchSender changes([] { return CommitEquipment(std::exchange(wornBefore, {})); });
    return changes;
}

void TakeAllOff(std::uint32_t commanderId) {
    for (const auto &[id, place] : Game::GetWornEquipment())
        if (place.first == commanderId) Game::UnEquipEquipmentItem(id);
}

bool AreOfOneKind(int one, int other) {
    const EquipmentItem *a = Game::GetEquipmentItemDefinition(one), *b = Game::GetEquipmentItemDefinition(other);
    return a && b && a->ItemType == b->ItemType;
}

// A command that changes equipment. Players see its effect immediately.
struct Change {
    Game::WornEquipment before, after;
    std::function<void()> effect; // may be repeated after the command's reply, so it must own what it needs
    bool isAnswered = false;
};
// In the order in which they were sent. Each stays until those before it are answered, as its effect depends on theirs.
std::list<Change> underWay;

// Exists from the effect until the reply to the command.
struct Sending {
    Sending(const Game::WornEquipment &before, const std::function<void()> &effect) {
        underWay.push_back({before, Game::GetWornEquipment(), effect});
        change = &underWay.back();
    }
    Sending(const Sending &) = delete;
    ~Sending() {
        change->isAnswered = true;
        while (!underWay.empty() && underWay.front().isAnswered) underWay.pop_front();
    }
    Change *change;
};

// The commanders whose equipment has changed no longer match their presets exactly, unless the player has put a piece
// back since.
void ForgetPresets(const Change &change) {
    const auto wearsPreset = [](std::uint32_t id) {
        const Commander *commander = Find(id);
        const int slot = Game::CommandersHandler.GetCommanderPresetIndex(id);
        const Commander::Preset *preset = commander ? commander->GetSavedPreset(slot) : nullptr;
        return preset && WearsPreset(*commander, *preset);
    };
    for (const auto &[id, place] : change.after)
        if (const auto old = change.before.Get(id); place != old)
            for (const std::uint32_t commander : {place.first, old.first})
                if (commander != 0 && !wearsPreset(commander)) ForgetPreset(commander);
}

std::function<void()> Wear(Game::WornEquipment pieces) {
    return [pieces = std::move(pieces)] {
        for (const auto &[id, place] : pieces)
            place.first == 0 ? Game::UnEquipEquipmentItem(id) : Game::EquipEquipmentItem(id, place.second, place.first);
    };
}

// Without the pieces that others replace: putting on those takes off whatever is in their place by then.
Game::WornEquipment Difference(const Game::WornEquipment &before, const Game::WornEquipment &after) {
    Game::WornEquipment changed;
    for (const auto &[id, place] : after) {
        const auto old = before.Get(id);
        const bool isReplaced = place.first == 0 && std::ranges::any_of(after, [&, piece = id](const auto &other) {
                                    return other.second == old && AreOfOneKind(other.first, piece);
                                });
        if (place != old && !isReplaced) changed[id] = place;
    }
    return changed;
}

// The servers have done only `accepted`. Shows what this leads to with everything that the player has done since.
void Correct(Change &refused, std::function<void()> accepted) {
    const Change wanted = refused; // with the pieces that the servers have refused
    Game::WornEquipment unsent;
    if (Changes().IsWaiting()) unsent = Difference(wornBefore, Game::GetWornEquipment());
    refused.effect = std::move(accepted);
    Game::SetWornEquipment(refused.before);
    for (auto change = std::ranges::find(underWay, &refused, [](Change &other) { return &other; });
         change != underWay.end(); ++change) {
        change->before = Game::GetWornEquipment();
        change->effect();
        change->after = Game::GetWornEquipment();
        if (&*change == &refused) ForgetPresets(wanted); // one may lack such a piece
    }
    if (Changes().IsWaiting()) wornBefore = Game::GetWornEquipment();
    Wear(std::move(unsent))();
}

// A command that changes several pieces at once. Players see the effect immediately, as with a single piece: whatever
// they do before the reply builds on it, on the servers, too.
Routine<Response> ChangeWith(std::function<void()> effect, std::function<Routine<Response>()> send) {
    Changes().SendNow();
    const Game::WornEquipment before = Game::GetWornEquipment();
    effect();
    const Sending sending(before, effect);
    OnRefreshEquipmentOrSupply();
    const Response response = co_await send();
    if (response.IsOk()) ForgetPresets(*sending.change);
    // A repeated command isn't sent. Without a reply, the next login tells what is worn.
    if (!response.IsOk() && response.Code() != 0) Correct(*sending.change, [] {});
    OnRefreshEquipmentOrSupply();
    co_return response;
}

// Paid with gold if the player owns none.
bool IsBought(const Item &item) { return item.Amount < 1; }

} // namespace

Routine<Response> SetCommanderRole(CommanderRole role, std::uint32_t commanderId) {
    const Response response = co_await RequestManager::SetCommanderRole(static_cast<std::uint8_t>(role), commanderId);
    if (!response.IsOk()) co_return response;
    (role == CommanderRole::Mayor ? Game::Commanders.MayorCommaderId : Game::Commanders.DefenderCommanderId) =
        commanderId;
    UpdateBonuses();
    co_return response;
}

Routine<Response> RecruitCommander(std::uint32_t commanderId) {
    const Response response = co_await RequestManager::RecruitCommander(commanderId, 1);
    const auto hasJoined = [commanderId, latest = FrameLoop::Now() + 2] { // the push with the commander may come later
        const Commander *commander = Game::CommandersHandler.GetCommander(commanderId);
        return !commander || commander->IsUnlocked() || FrameLoop::Now() > latest;
    };
    if (response.IsOk()) co_await Until(hasJoined);
    co_return response;
}

Routine<Response> UpgradeComanderTalent(std::uint32_t commanderId, int slotIndex) {
    return RequestManager::UpgradeCommanderTalent(commanderId, slotIndex + 1);
}

// ---- Skills

void WaitForSkills(std::uint32_t commanderId, std::initializer_list<Button *> buttons) {
    WaitTogether(QString("skills of commander %1").arg(commanderId), buttons);
}

Routine<Response> AddCommanderSkillPoints(std::uint32_t commanderId, OrderedMap<int, int> levels) {
    OrderedMap<int, int> points;
    const int preset = Game::CommandersHandler.GetCommanderPresetIndex(commanderId);
    if (Commander *commander = Find(commanderId)) {
        Commander::PlayerData &player = commander->playerData;
        for (const auto &[skill, level] : levels) {
            int &current = player.SkillsCurrentLevel[skill];
            points[skill] = level - current;
            player.AvailableSkillPoints -= level - current;
            current = level;
        }
        ForgetPreset(commanderId);
        CommanderRefreshed(commanderId);
    }
    const Response response = co_await RequestManager::AddCommanderSkillPoints(points, commanderId);
    Commander *commander = Find(commanderId);
    if (!commander) co_return response;
    Commander::PlayerData &player = commander->playerData;
    if (response.IsOk()) {
        for (const auto &[skill, level] : levels) { // unless a push has already reported them
            int &known = player.SkillsServerLevel[skill];
            player.AvailableServerSkillPoints -= std::max(0, level - known);
            known = std::max(known, level);
        }
        co_return response;
    }
    // Uses the servers' numbers, because a push may have arrived in between.
    player.SkillsCurrentLevel = player.SkillsServerLevel;
    player.AvailableSkillPoints = player.AvailableServerSkillPoints;
    Game::CommandersHandler.SetCommanderPresetIndex(commanderId, preset); // without a reply, the next login checks it
    CommanderRefreshed(commanderId);
    co_return response;
}

Routine<> AddHeroSkillPoints(OrderedMap<int, int> points) {
    Hero &hero = Game::HeroHandler.Hero;
    const Waiting waiting(nullptr);
    for (const auto &[skill, count] : points)
        for (int i = 0; i < count; ++i) hero.AddPoint(skill);
    UpdateHeroSkillPoints();
    const Response response = co_await RequestManager::AddSkillPoints(points);
    if (response.IsOk()) co_return;
    hero.SkillsCurrentLevel = hero.SkillsServerLevel;
    hero.AvailableSkillPoints = hero.AvailableServerSkillPoints;
    UpdateHeroSkillPoints();
    ShowFailure(response, [] {
        ShowGeneralModal(ScriptLocalization::HeroSkillsGenericErrorTitle(),
                         ScriptLocalization::HeroSkillsGenericErrorDescription());
    });
}

static void ResetSkills(Commander &commander) {
    Commander::PlayerData &player = commander.playerData;
    player.SkillsCurrentLevel = player.SkillsServerLevel = {};
    player.AvailableSkillPoints = player.AvailableServerSkillPoints = commander.GetLevelSkillPoints(player.Level);
}

Routine<Response> ResetSkillPoints(std::uint32_t commanderId, Item item) {
    const Response response =
        co_await RequestManager::UseItemResetHeroSkillPoints(item.Id(), commanderId, IsBought(item));
    Commander *commander = Find(commanderId);
    if (!response.IsOk() || !commander) co_return response;
    ResetSkills(*commander);
    ForgetPreset(commanderId);
    CommanderRefreshed(commanderId);
    co_return response;
}

// ---- Presets

bool WearsPreset(const Commander &commander, const Commander::Preset &preset) {
    const Game::WornEquipment worn = Game::GetWornEquipment();
    const auto pieces = std::ranges::count_if(
                   worn, [&](const auto &piece) { return piece.second.first == commander.CommanderID; }),
               owned = std::ranges::count_if(preset.Equipments,
                                             [&](const auto &piece) { return worn.Contains(piece.first); });
    int points = 0;
    for (const auto &[skill, level] : commander.playerData.SkillsCurrentLevel) points += level;
    return IsWorn(preset, commander, worn) && pieces == owned && points == preset.UsedSkillPoints();
}

Routine<Response> SaveCommanderPreset(std::uint32_t commanderId) {
    const Commander *owner = Find(commanderId);
    if (!owner || !owner->Draft) co_return Response();
    const Commander::Preset saved = *owner->Draft;
    const Response response = co_await RequestManager::SaveCommanderPreset(saved, commanderId);
    Commander *commander = Find(commanderId);
    if (!response.IsOk() || !commander) co_return response;
    std::erase_if(commander->Presets, [&](const Commander::Preset &preset) { return preset.Slot == saved.Slot; });
    commander->Presets.push_back(saved);
    if (commander->Draft == saved) commander->Draft.reset(); // unless edited since
    if (Game::CommandersHandler.GetCommanderPresetIndex(commanderId) == saved.Slot) ForgetPreset(commanderId);
    OnUpdateCommanderPreset(saved.Slot);
    co_return response;
}

Routine<Response> SaveHeroPreset(QString type, QString name, int slot, json::object skills, json::object equipment,
                                 std::uint32_t commanderId) {
    const Response response = co_await RequestManager::SaveHeroPreset(type, name, slot, skills, equipment, commanderId);
    if (response.IsOk()) CommanderRefreshed(commanderId);
    co_return response;
}

Routine<Response> EquipHeroPreset(std::uint32_t commanderId, int slot, Item item) {
    const Commander *owner = Find(commanderId);
    const Commander::Preset *saved = owner ? owner->GetSavedPreset(slot) : nullptr;
    if (!saved) co_return Response::NotSent();
    const Commander::Preset preset = *saved;
    const auto putOn = [=] {
        TakeAllOff(commanderId);
        for (const auto &[id, place] : preset.Equipments) Game::EquipEquipmentItem(id, place, commanderId);
    };
    const Response response = co_await ChangeWith(
        putOn, [&] { return RequestManager::UsePresetItem(item.Id(), slot, commanderId, IsBought(item)); });
    if (response.Code() == 0) Game::CommandersHandler.SetCommanderPresetIndex(commanderId, slot); // checked at login
    Commander *commander = Find(commanderId);
    if (!response.IsOk() || !commander) co_return response;

    ResetSkills(*commander);
    commander->playerData.SkillsCurrentLevel = commander->playerData.SkillsServerLevel = preset.Skills;
    commander->playerData.AvailableSkillPoints -= preset.UsedSkillPoints();
    commander->playerData.AvailableServerSkillPoints = commander->playerData.AvailableSkillPoints;
    Game::CommandersHandler.SetCommanderPresetIndex(commanderId, slot);
    CommanderRefreshed(commanderId);
    co_return response;
}

Routine<Response> ResetHeroPreset(std::uint32_t commanderId, int slot, Item item) {
    const Response response = co_await RequestManager::UsePresetItemHero(item.Id(), slot, commanderId, IsBought(item));
    Commander *commander = Find(commanderId);
    if (!response.IsOk() || !commander) co_return response;
    std::erase_if(commander->Presets, [=](const Commander::Preset &preset) { return preset.Slot == slot; });
    if (Game::CommandersHandler.GetCommanderPresetIndex(commanderId) == slot) ForgetPreset(commanderId);
    OnUpdateCommanderPreset(slot);
    co_return response;
}

// ---- Equipment

static Routine<> ICommitEquipment(Game::WornEquipment known) { // what the servers know
    const Game::WornEquipment changed = Difference(known, Game::GetWornEquipment());
    const Sending batch(known, Wear(changed));
    const Waiting waiting(nullptr);
    // Sends all at once, as the player may be about to leave. Pieces put on go first: they replace what was there.
    std::vector<std::pair<int, Routine<Response>>> sent;
    for (const auto &[id, place] : changed)
        if (const auto [commander, slot] = place; commander != 0)
            sent.emplace_back(id, RequestManager::EquipEquipment(id, slot, commander));
    for (const auto &[id, place] : changed)
        if (const auto [commander, slot] = known.Get(id); place.first == 0)
            sent.emplace_back(id, RequestManager::UnequipEquipment(id, slot, commander));
    Game::WornEquipment accepted;
    std::optional<Response> refusal;
    for (auto &[id, command] : sent) {
        const Response response = co_await command;
        if (response.Code() == 0) co_return ShowFailure(response); // no reply: the next login tells what is worn
        if (response.IsOk())
            accepted[id] = changed.Get(id);
        else
            refusal = response;
    }
    if (refusal) {
        Correct(*batch.change, Wear(accepted));
        ShowFailure(*refusal);
    }
    ForgetPresets(*batch.change);
    OnRefreshEquipmentOrSupply();
}

Routine<> CommitEquipment(Game::WornEquipment known) {
    if (known == Game::GetWornEquipment()) co_return;
    co_await ICommitEquipment(std::move(known));
}

void ChangeEquipment(const std::function<void()> &change) {
    if (!Changes().IsWaiting()) wornBefore = Game::GetWornEquipment();
    change();
    Changes().Changed();
    OnRefreshEquipmentOrSupply();
}

void SendEquipment() { Changes().SendNow(); }

Routine<Response> AutoEquipEquipment(std::uint32_t commanderId, OrderedMap<int, int> equipment, bool fromOthers,
                                     QString purpose) {
    const auto putOn = [=] {
        for (const auto &[id, slot] : equipment) Game::EquipEquipmentItem(id, slot, commanderId);
    };
    co_return co_await ChangeWith(
        putOn, [&] { return RequestManager::AutoEquipEquipment(equipment, commanderId, fromOthers, purpose); });
}

Routine<Response> ClearAllEquipment(std::uint32_t commanderId) {
    return ChangeWith([=] { TakeAllOff(commanderId); }, [=] { return RequestManager::ClearAllEquipment(commanderId); });
}

Routine<Response> UpgradeEquipment(int equipmentId, int level) {
    const auto *piece = Game::GetEquipmentItemState(equipmentId);
    const Response response =
        co_await RequestManager::UpgradeEquipment(equipmentId, piece ? piece->CurrentLevel : 0, level);
    const Node timer = response.Message()["upgradeEquipmentTimer"];
    if (!response.IsOk() || !timer) co_return response;
    StartTimer(Game::Commanders.UpgradeEquipmentTimer, std::make_shared<UpgradeHeroEquipmentTimer>(timer));
    OnRefreshEquipmentOrSupply();
    co_return response;
}

Routine<Response> InstantUpgradeEquipment(int equipmentId, int level, int goldCost) {
    const auto *piece = Game::GetEquipmentItemState(equipmentId);
    const Response response =
        co_await ForGold(goldCost, RequestManager::InstantUpgradeEquipment(equipmentId, piece ? piece->CurrentLevel : 0,
                                                                           level, goldCost));
    CommanderEquipmentItem *upgraded = Game::GetEquipmentItemState(equipmentId);
    if (!response.IsOk() || !upgraded) co_return response;
    upgraded->CurrentLevel = std::max(upgraded->CurrentLevel, level);
    OnRefreshEquipmentOrSupply();
    co_return response;
}

// ---- Supplies

Routine<Response> EquipSupply(CommanderSupplyItem supply, int slotId, std::uint32_t commanderId) {
    const Response response =
        co_await RequestManager::EquipSupplyIEnum(supply.ItemId, supply.CurrentLevel, slotId, commanderId);
    if (!response.IsOk()) co_return response;
    std::int64_t finishAt = -1;
    Fields{response.Message()}("finishAt", finishAt);
    Game::EquipSupplyItem(supply, slotId, commanderId, finishAt);
    OnRefreshEquipmentOrSupply();
    co_return response;
}

Routine<Response> UnEquipSupply(CommanderSupplyItem supply) {
    const Response response = co_await RequestManager::UnequipSupplyIEnum(supply.SlotId, supply.CommanderId);
    if (!response.IsOk()) co_return response;
    Game::UnEquipSupplyItem(supply.SlotId, supply.CommanderId);
    Game::RemoveActiveBooster(QString("suppliesSlot%1Commander%2").arg(supply.SlotId).arg(supply.CommanderId));
    OnRefreshEquipmentOrSupply();
    co_return response;
}

Routine<Response> UpgradeSupply(int supplyId, int level, std::int64_t silver, OrderedMap<int, int> itemsConsumed) {
    const Response response = Game::HasNewSupplies
                                  ? co_await RequestManager::UpgradeSupply(supplyId, level, silver, itemsConsumed)
                                  : co_await RequestManager::UpgradeSupply(supplyId, level);
    if (!response.IsOk()) co_return response;
    Game::CraftSupply(supplyId, itemsConsumed);
    OnUpgradeCommanderSupply();
    OnRefreshEquipmentOrSupply();
    co_return response;
}

} // namespace GameManager
