#include "commanders/Commander.h"
#include "bonuses/SentBonuses.h"
#include "commanders/CommanderEvents.h"
#include "commanders/Hero.h"
#include "commanders/HeroSkillTypes.h"
#include "commanders/PlayerItems.h"
#include "commanders/presets/PresetDraft.h"
#include "core/GameSwitcher.h"
#include "core/utils/Enums.h"
#include "items/ItemsHandler.h"
#include "localization/Localization.h"
#include "localization/ScriptLocalization.h"
#include "platform/Log.h"
#include "platform/Preferences.h"
#include "state/Game.h"
#include "state/User.h"

namespace Game {

::CommandersHandler CommandersHandler;
bool MultipleHeroesEnabled = false;

void ResetCommanders() {
    CommandersHandler = {};
    Commanders = {};
    HeroHandler.Hero = {};
    HeroHandler.Stamina = {};
}

} // namespace Game

namespace {

// The keys are positions in the list, counted from 1. Those outside of it are ignored.
template<class T> void ReadPlaces(Node json, std::vector<T> &list) {
    ForEach(json, [&list](std::string_view key, Node value) {
        const std::int64_t place = ConvertJson::KeyToNumber(key);
        if (place >= 1 && place <= static_cast<std::int64_t>(list.size())) list[place - 1].Read(value);
    });
}

// The size of a list. It comes from outside, so it is limited to 256 or to the number of members, if that is higher.
std::size_t Places(std::int64_t count, Node json) {
    return static_cast<std::size_t>(std::clamp<std::int64_t>(count, 0, std::max<std::int64_t>(json.Size(), 256)));
}

} // namespace

void CommanderTalent::Level::Read(Node json) {
    Fields{json}("requirements", PartsRequired)("bonuses", ReceivedBonuses)("benefits", ReceivedBenefits);
    SentBonuses::RemoveUnknown(ReceivedBonuses);
}

void CommanderTalent::Read(Node json) {
    int maxLevel = 0;
    Fields{json}("item", TalentPartGameItemID)("maxLevel", maxLevel);
    Levels.resize(Places(maxLevel, json["levels"]));
    ReadPlaces(json["levels"], Levels);
}

void Commander::Level::Read(Node json) {
    Fields{json}("requiredXp", requiredXp)("rewards", levelReward)("totalSkillPoints", totalSkillPoints)("totalPower",
                                                                                                         totalPower);
}

Commander::Commander(std::uint32_t id, const UnreadJson &definition) : CommanderID(id) {
    StaticData &data = staticData;
    for (const auto &[name, value] : definition.Members()) {
        if (name == "levels") data.LevelsDefinition.Read(value);
        if (name == "skills") data.SkillsDefinition.Read(value);
    }
    const JsonPtr rest = definition.ParseWithout({"levels", "skills"});
    const Node json(rest);
    bool hasNoSide = false;
    Fields{json}("countryCode", data.CountryCode)("maxLevel", data.MaxLevel)("maxRank", data.MaxRanks)(
        "spec", data.Specialization)("hasNoSide", hasNoSide);
    data.HasSide = !hasNoSide;
    ReadRarity(json["rarity"], data.CommanderRarity);
    data.Talents.resize(MAX_TALENT_SLOTS);
    ReadPlaces(json["talents"], data.Talents);
    data.Ranks.resize(Places(data.MaxRanks, json["ranks"]));
    ReadPlaces(json["ranks"], data.Ranks);
    ReadSource(json["summon"]);
}

void Commander::LevelList::Read(Node json) {
    std::int64_t highest = 0;
    for (const auto &[key, level] : json.Members()) highest = std::max(highest, ConvertJson::KeyToNumber(key));
    resize(Places(highest, json));
    ReadPlaces(json, *this);
}

void Commander::SkillList::Read(Node json) {
    SkillList &skills = *this;
    skills.resize(skillCount);
    ForEach(json, [&skills](std::string_view key, Node node) {
        const std::int64_t id = ConvertJson::KeyToNumber(key);
        if (id < 1 || id > skillCount) return;
        Skill &skill = skills[id - 1];
        Fields{node}("bonusType", skill.bonusType)("maxLevel", skill.maxlevels);
        skill.levels.reserve(node["levels"].Size());
        for (const auto &[level, reward] : node["levels"].Members())
            skill.levels.push_back(ConvertJson::ToFloat(reward));
        for (const auto &[other, level] : node["unlockedBy"].Members()) {
            try {
                const int otherId = ConvertJson::KeyTo<int>(other), required = ConvertJson::ToInt32(level);
                skill.unlockBy[otherId] = required;
                if (otherId < 1 || otherId > skillCount) continue;
                int &unlock = skills[otherId - 1].minLevelUnlock;
                unlock = std::max(unlock, required);
            } catch (const std::exception &) {
                Log::Error("Commander exception while loading skills!");
            }
        }
    });
    for (Skill &skill : skills) skill.minLevelUnlock = std::min(skill.minLevelUnlock, skill.maxlevels);
}

Commander::Source Commander::PartsToRecruit() const {
    const CommanderTalent &talent = staticData.Talents.front();
    return {Source::Kind::Item, static_cast<int>(talent.TalentPartGameItemID),
            talent.Levels.empty() ? 0 : talent.Levels.front().PartsRequired};
}

void Commander::ReadSource(Node json) {
    Source &source = staticData.Source;
    source = PartsToRecruit();
    if (const Node building = json["building"]) {
        source = {Source::Kind::Building};
        Fields{building}("buildingId", source.id)("buildingLevel", source.required);
    }
    if (const Node research = json["research"]) {
        source = {Source::Kind::Research};
        Fields{research}("researchId", source.id)("researchLevel", source.required);
    }
}

void CommandersHandler::LoadCommanders(const UnreadJson &json) {
    const std::vector<UnreadJson::Member> definitions = json.Members();
    commanders.clear();
    commanders.reserve(definitions.size());
    for (const UnreadJson::Member &member : definitions)
        CrashLog::Guarded(
            [&] { commanders.emplace_back(ConvertJson::KeyTo<std::uint32_t>(member.name), member.value); });
    for (Commander &commander : commanders)
        if (commander.CommanderID == 10 || commander.CommanderID == 12
            || (commander.CommanderID == 16 && GameSwitcherSettings::IsOrlu()))
            commander.staticData.HasSide = false;
}

Commander *CommandersHandler::GetCommander(std::uint32_t id) {
    const auto found =
        std::find_if(commanders.begin(), commanders.end(), [id](const Commander &c) { return c.CommanderID == id; });
    return found == commanders.end() ? nullptr : &*found;
}

std::pair<const Commander *, const CommanderTalent *> CommandersHandler::FindTalent(int partId) const {
    for (const Commander &commander : commanders)
        for (const CommanderTalent &talent : commander.staticData.Talents)
            if (partId != 0 && std::cmp_equal(talent.TalentPartGameItemID, partId)) return {&commander, &talent};
    return {};
}

void Commander::SetCommanderPlayerData(Node json) {
    PlayerData &player = playerData;
    Fields{json}("xp", player.CurrentLevelXP)("sp", player.AvailableSkillPoints)("sp",
                                                                                 player.AvailableServerSkillPoints)(
        "rank", player.Rank)("rankPoints", player.CurrentRankPoints)("skills", player.SkillsCurrentLevel)(
        "skills", player.SkillsServerLevel)("level", player.Level)("favorite", player.LineUpPosition);
    ForEach(json["talents"], [this](std::string_view slot, Node level) {
        if (const std::int64_t i = ConvertJson::KeyToNumber(slot) - 1; i >= 0 && i < std::ssize(staticData.Talents))
            staticData.Talents[i].CurrentLevel = ConvertJson::ToInt32(level);
    });
    if (!json["status"]) return;
    const std::string status = ConvertJson::ToUtf8(json["status"]);
    player.CommanderStatus = status == "resting"    ? Status::Resting
                             : status == "captured" ? Status::Captured
                                                    : Status::InMarch;
}

void Commander::Preset::Read(Node json) {
    Fields{json}("name", Name)("slot", Slot);
    Fields{json["preset"]}("equipment", Equipments)("skills", Skills);
}

void Commander::SetCommanderPresets(Node json) {
    ForEach(json, [this](std::string_view slot, Node preset) {
        if (preset->is_null()) return; // an empty place
        Preset saved;
        saved.Read(preset);
        saved.Slot = ConvertJson::KeyTo<int>(slot);
        if (saved.Name.isEmpty()) saved.Name = PresetDraft::DefaultName(saved.Slot);
        Presets.push_back(std::move(saved));
    });
}

float Commander::RewardAt(const std::vector<Skill> &skills, int skillId, int level) {
    if (skillId < 1 || skillId > std::ssize(skills)) return 0;
    const std::vector<float> &rewards = skills[skillId - 1].levels;
    return level < 1 || level > std::ssize(rewards) ? 0 : rewards[level - 1];
}

// Whether the player owns the parts that the talent's next level takes.
static bool HasPartsForNext(const CommanderTalent &talent) {
    if (talent.CurrentLevel < 0 || talent.CurrentLevel >= std::ssize(talent.Levels)) return false;
    return Game::m_Items.GetItemsNoOwned(static_cast<int>(talent.TalentPartGameItemID))
           >= talent.Levels[static_cast<std::size_t>(talent.CurrentLevel)].PartsRequired;
}

const CommanderTalent::Level *CommanderTalent::GetLevelData(int level) const {
    return level < 1 || level > std::ssize(Levels) ? nullptr : &Levels[static_cast<std::size_t>(level - 1)];
}

bool CommanderTalent::CanUpgrade() const { return CurrentLevel > 0 && HasPartsForNext(*this); }

static QString NameOf(PlayerSide side) {
    if (side == PlayerSide::None && Game::m_User) side = Game::m_User->GetPlayerSide();
    return side == PlayerSide::South ? "South" : "North";
}

QString Commander::NameWithSide(PlayerSide side) const {
    const QString name = Localization::Text(
        QString("CommanderFullName%1%2").arg(CommanderID).arg(staticData.HasSide ? NameOf(side) : ""));
    if (!name.isEmpty()) return name;
    return ScriptLocalization::CommanderUnnamed().replace("{NUMBER}", QString::number(CommanderID));
}

QString Commander::Description() const {
    const QString text = Localization::Text(QString("CommanderFullName%1Description%2")
                                                .arg(CommanderID)
                                                .arg(staticData.HasSide ? NameOf(PlayerSide::None) : ""));
    return text.isEmpty() ? ScriptLocalization::CommanderFullName10Description() : text; // "Nobody knows …"
}

QString Commander::RarityName() const {
    return Localization::Text("ItemRarityText" + Extensions::NameOf(staticData.CommanderRarity));
}

QString Commander::SpecializationName() const {
    const QString name = Localization::Text("CommanderSpec" + staticData.Specialization);
    return name.isEmpty() ? staticData.Specialization : name;
}

QString Commander::RankName(int rank) { return Localization::Text(QString("CommanderRank%1").arg(rank)); }
QString Commander::CountryName() { return Localization::Text("PlayerSide" + NameOf(PlayerSide::None)); }
QString Commander::CountryFlagSprite() { return NameOf(PlayerSide::None).toUpper(); }

QString Commander::LargeImagePath() const {
    return QString("commander_%1%2").arg(CommanderID).arg(staticData.HasSide ? "_" + NameOf(PlayerSide::None) : "");
}

QString Commander::GetCommanderAvatarPathWithSide(PlayerSide side) const {
    return QString("commander_%1_%2avatar").arg(CommanderID).arg(staticData.HasSide ? NameOf(side) + "_" : "");
}

QString Commander::TalentImagePath(PlayerSide side) const {
    return QString("commander_%1_%2%3_medal")
        .arg(CommanderID)
        .arg(staticData.HasSide ? NameOf(side) + "_" : "", Extensions::NameOf(staticData.CommanderRarity).toLower());
}

int Commander::Preset::UsedSkillPoints() const {
    int sum = 0;
    for (const auto &[skill, level] : Skills) sum += level;
    return sum;
}

const Commander::Preset *Commander::GetPresetBySlot(int slot) const {
    return Draft && Draft->Slot == slot ? &*Draft : GetSavedPreset(slot);
}

const Commander::Preset *Commander::GetSavedPreset(int slot) const {
    const auto found = std::ranges::find(Presets, slot, &Preset::Slot);
    return found == Presets.end() ? nullptr : &*found;
}

int Commander::GetSkillCurrentLevel(int skillId, int presetSlot) const {
    const Preset *preset = GetPresetBySlot(presetSlot);
    return preset ? preset->Skills.Get(skillId) : 0;
}

// ---- Skills

const Commander::Skill *Commander::FindSkill(int skillId) const {
    const auto &skills = *staticData.SkillsDefinition;
    return skillId < 1 || skillId > std::ssize(skills) ? nullptr : &skills[static_cast<std::size_t>(skillId - 1)];
}

int Commander::GetSkillMaxLevel(int skillId) const {
    const Skill *skill = FindSkill(skillId);
    return skill ? skill->maxlevels : 1;
}

bool Commander::IsSkillUnlocked(int skillId, const Levels &levels) const {
    const Skill *skill = FindSkill(skillId);
    return skill && std::ranges::all_of(skill->unlockBy, [&](const auto &needed) {
               return levels.Get(needed.first) >= needed.second;
           });
}

Commander::Levels Commander::GetAllSkillsUnlockToHere(int skillId, const Levels &levels) const {
    Levels needed;
    std::vector<int> path{skillId}; // each skill once, even if the document has cycles
    for (std::size_t i = 0; i < path.size(); ++i) {
        const Skill *skill = FindSkill(path[i]);
        if (!skill) continue;
        for (const auto &[before, level] : skill->unlockBy) {
            if (levels.Get(before) < level) needed[before] = std::max(needed.Get(before), level);
            if (!std::ranges::count(path, before)) path.push_back(before);
        }
    }
    return needed;
}

Commander::Levels Commander::GetAllSkillsMaxToHere(int skillId) const {
    Levels highest{{skillId, GetSkillMaxLevel(skillId)}};
    std::vector<int> path{skillId};
    for (std::size_t i = 0; i < path.size(); ++i) {
        const Skill *skill = FindSkill(path[i]);
        if (!skill) continue;
        for (const auto &[before, level] : skill->unlockBy)
            if (!highest.Contains(before)) {
                highest[before] = GetSkillMaxLevel(before);
                path.push_back(before);
            }
    }
    return highest;
}

// ---- Levels and ranks

bool Commander::IsSummonable() const {
    if (IsUnlocked() || staticData.Talents.empty()) return false;
    const Source parts = PartsToRecruit();
    return parts.required > 0 && Game::m_Items.GetItemsNoOwned(parts.id) >= parts.required;
}

bool Commander::CanUpgradeAnyTalent() const {
    return IsUnlocked() && std::ranges::any_of(staticData.Talents, &CommanderTalent::CanUpgrade);
}

// A promotion unlocks the later talents at level 1, so they need parts only from level 2 on.
const CommanderTalent::Level *Commander::NextLevelOf(const CommanderTalent &talent) const {
    const bool needsPromotion = talent.CurrentLevel < 1 && &talent != &staticData.Talents.front();
    return talent.GetLevelData(talent.CurrentLevel + (needsPromotion ? 2 : 1));
}

int Commander::GetMaxLevelForRank(int rank) const {
    const auto &ranks = staticData.Ranks;
    const bool isLast = rank >= staticData.MaxRanks || rank >= std::ssize(ranks);
    return static_cast<int>(isLast ? staticData.MaxLevel
                                   : ranks[static_cast<std::size_t>(std::max(rank, 0))].LevelRequired);
}

bool Commander::CanBePromoted() const {
    return IsUnlocked() && playerData.Rank < staticData.MaxRanks
           && playerData.Level >= GetMaxLevelForRank(playerData.Rank);
}

int Commander::GetRankPointsNeededForRank(int rank) const {
    const auto &ranks = staticData.Ranks;
    if (rank < 0 || rank >= staticData.MaxRanks || rank >= std::ssize(ranks)) return 0;
    return static_cast<int>(ranks[static_cast<std::size_t>(rank)].PointItemsRequiredForUpgrade);
}

std::int64_t Commander::GetLevelExperienceCap(int level) const {
    const auto &levels = *staticData.LevelsDefinition;
    if (level < 1 || level > std::ssize(levels)) return 0;
    return static_cast<std::int64_t>(levels[static_cast<std::size_t>(level - 1)].requiredXp);
}

std::int64_t Commander::GetMaxRemainingExperience() const {
    const int cap = std::min(GetMaxLevelForRank(std::max(playerData.Rank, 1)),
                             static_cast<int>(staticData.LevelsDefinition->size()));
    std::int64_t needed = -static_cast<std::int64_t>(playerData.CurrentLevelXP);
    for (int level = std::max(playerData.Level + 1, 1); level <= cap; ++level) needed += GetLevelExperienceCap(level);
    return needed;
}

int Commander::GetLevelSkillPoints(int level) const {
    const auto &levels = *staticData.LevelsDefinition;
    if (level < 1) return 0;
    return level > std::ssize(levels) ? 10000 : levels[static_cast<std::size_t>(level - 1)].totalSkillPoints;
}

int Commander::GetAllSkillPoints() const {
    int sum = playerData.AvailableSkillPoints;
    for (const auto &[skill, level] : playerData.SkillsCurrentLevel) sum += level;
    return sum;
}

bool Commander::Wears(const CommanderEquipmentItem &piece, std::optional<int> presetSlot) const {
    if (!presetSlot) return piece.IsEquippedOnCommander(CommanderID);
    const Preset *preset = GetPresetBySlot(*presetSlot);
    return preset && preset->Equipments.Contains(piece.ItemId);
}

OrderedMap<int, int> Commander::GetWornSets(std::optional<int> presetSlot) const {
    OrderedMap<int, int> worn;
    for (const CommanderEquipmentItem &item : Game::Commanders.CommanderEquipmentItems) {
        const EquipmentItem *definition = Wears(item, presetSlot) ? item.GetItemDefinition() : nullptr;
        if (definition && definition->Set != 0) ++worn[definition->Set];
    }
    return worn;
}

float Commander::SetBonusOf(const OrderedMap<int, int> &pieces, int type) {
    float value = 0;
    for (const auto &[set, count] : pieces) {
        const auto bonuses = std::find_if(Game::CommanderSetsBonuses.begin(), Game::CommanderSetsBonuses.end(),
                                          [id = set](const CommanderSetBonuses &entry) { return entry.SetId == id; });
        if (count < 2 || bonuses == Game::CommanderSetsBonuses.end()) continue;
        for (const CommanderSetItemsBonuses &tier : bonuses->BonusesPerItemsCount)
            if (tier.ItemsCount <= count) value = tier.Bonuses.Get(type, value); // replaces what a lower tier gives
    }
    return value;
}

float Commander::GetSetBonusValue(int type, std::optional<int> presetSlot) const {
    return SetBonusOf(GetWornSets(presetSlot), type);
}

float Commander::GetBonusValue(int type, std::optional<int> presetSlot) const {
    float sum = 0;
    for (const CommanderTalent &talent : staticData.Talents)
        if (talent.CurrentLevel >= 1 && talent.CurrentLevel <= std::ssize(talent.Levels))
            sum += static_cast<float>(talent.Levels[talent.CurrentLevel - 1].ReceivedBonuses.Get(type));
    const auto add = [&](const auto &item) {
        const auto *definition = item.GetItemDefinition();
        if (definition && item.CurrentLevel >= 1 && item.CurrentLevel <= std::ssize(definition->Levels))
            sum += definition->Levels[item.CurrentLevel - 1].BonusesList.Get(type);
    };
    for (const CommanderEquipmentItem &piece : Game::Commanders.CommanderEquipmentItems)
        if (Wears(piece, presetSlot)) add(piece);
    for (const CommanderSupplyItem &supply : Game::Commanders.CommanderSupplyItems)
        if (supply.IsEquippedOnCommander(CommanderID) && !supply.HasEnded()) add(supply);
    for (int id = static_cast<int>(HeroSkillTypes::HeroSkillDetails().size()) + 1; id <= skillCount; ++id) {
        const int level = presetSlot ? GetSkillCurrentLevel(id, *presetSlot) : GetSkillCurrentLevel(id);
        const Skill *skill = level > 0 ? FindSkill(id) : nullptr;
        if (skill && skill->bonusType == type) sum += GetSkillReward(id, level);
    }
    return sum + GetSetBonusValue(type, presetSlot);
}

bool Commander::LacksOfficeFor(int bonusType) const {
    return SentBonuses::isMayorBonus(bonusType) && Game::CommandersHandler.GetMayor() != this;
}

std::vector<std::uint32_t> CommandersHandler::Sorted(const std::function<bool(const Commander &)> &isListed) const {
    std::vector<const Commander *> listed;
    for (const Commander &commander : commanders)
        if (!isListed || isListed(commander)) listed.push_back(&commander);
    std::ranges::stable_sort(listed, std::greater(), [](const Commander *commander) {
        return std::tuple(commander->IsSummonable(), commander->playerData.Level,
                          commander->staticData.CommanderRarity);
    });
    std::vector<std::uint32_t> ids;
    for (const Commander *commander : listed) ids.push_back(commander->CommanderID);
    return ids;
}

std::uint32_t CommandersHandler::UpdateCommander(Node json) {
    const std::uint32_t id = ConvertJson::ToUInt32(json["id"]);
    if (Commander *commander = id == 0 ? nullptr : GetCommander(id)) commander->SetCommanderPlayerData(json);
    return id;
}

static QString SeenKey(std::uint32_t id) { return QString("CommanderSeen_%1_%2").arg(Game::m_User->Id).arg(id); }

bool CommandersHandler::IsCommanderSeen(std::uint32_t id) const { return Preferences::Plain().Has(SeenKey(id)); }

void CommandersHandler::SetCommandersAsSeen() {
    bool isNews = false;
    for (const Commander &commander : commanders) {
        if (!commander.IsUnlocked() || IsCommanderSeen(commander.CommanderID)) continue;
        Preferences::Plain().Set(SeenKey(commander.CommanderID), 1);
        isNews = true;
    }
    if (!isNews) return;
    Preferences::Plain().Save();
    GameManager::CommanderRefreshed(0);
}

static QString PresetKey(std::uint32_t id) { return QString("%1_%2_PresetIndex").arg(Game::m_User->Id).arg(id); }

int CommandersHandler::GetCommanderPresetIndex(std::uint32_t id) const {
    return Preferences::Plain().GetInt(PresetKey(id), 0);
}

void CommandersHandler::SetCommanderPresetIndex(std::uint32_t id, int slot) {
    if (slot == GetCommanderPresetIndex(id)) return;
    if (slot > 0)
        Preferences::Plain().Set(PresetKey(id), slot);
    else
        Preferences::Plain().Delete(PresetKey(id));
    Preferences::Plain().Save();
    GameManager::OnUpdateCommanderPresetSlot(slot);
}

const Commander *CommandersHandler::GetMayor() const { return GetCommander(Game::Commanders.MayorCommaderId); }

const Commander *CommandersHandler::GetDefender() const {
    const auto isHome = [](const Commander &c) {
        return c.IsUnlocked() && c.playerData.CommanderStatus == Commander::Status::Resting;
    };
    const Commander *defender = GetCommander(Game::Commanders.DefenderCommanderId);
    if (defender && isHome(*defender)) return defender;
    defender = nullptr;
    for (const Commander &commander : commanders) {
        const auto strength = [](const Commander &c) {
            return std::pair(c.playerData.Level, c.playerData.CurrentLevelXP);
        };
        if (isHome(commander) && (!defender || strength(commander) > strength(*defender))) defender = &commander;
    }
    return defender;
}
