#include "commanders/Commander.h"
#include "core/GameSwitcher.h"
#include "platform/Log.h"

namespace Game {
::CommandersHandler CommandersHandler;
bool MultipleHeroesEnabled = false;
} // namespace Game

namespace {

// Members are named by their place in the list, counted from 1. Those outside of it are left out.
template<class T> void ReadPlaces(Node json, std::vector<T> &list) {
    for (const auto &[key, value] : json.Members()) {
        const std::int64_t place = ConvertJson::KeyToNumber(key);
        if (place >= 1 && place <= static_cast<std::int64_t>(list.size())) list[place - 1].Read(value);
    }
}

// How many places a list gets is a number from outside; no more than the document has members to fill, or a few.
std::size_t Places(std::int64_t count, Node json) {
    return static_cast<std::size_t>(std::clamp<std::int64_t>(count, 0, std::max<std::int64_t>(json.Size(), 256)));
}

} // namespace

void CommanderTalent::Level::Read(Node json) {
    Fields{json}("requirements", PartsRequired)("bonuses", ReceivedBonuses)("benefits", ReceivedBenefits);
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

Commander::Commander(std::uint32_t id, Node json) : CommanderID(id) {
    StaticData &data = staticData;
    bool hasNoSide = false;
    Fields{json}("countryCode", data.CountryCode)("rarity", data.CommanderRarity)("maxLevel", data.MaxLevel)(
        "maxRank", data.MaxRanks)("spec", data.Specialization)("hasNoSide", hasNoSide);
    data.HasSide = !hasNoSide;
    ReadLevels(json["levels"]);
    ReadSkills(json["skills"]);
    data.Talents.resize(MAX_TALENT_SLOTS);
    ReadPlaces(json["talents"], data.Talents);
    data.Ranks.resize(Places(data.MaxRanks, json["ranks"]));
    ReadPlaces(json["ranks"], data.Ranks);
    ReadSource(json["summon"]);
}

void Commander::ReadLevels(Node json) {
    staticData.LevelsDefinition.resize(Places(staticData.MaxLevel, json));
    ReadPlaces(json, staticData.LevelsDefinition);
}

void Commander::ReadSkills(Node json) {
    auto &skills = staticData.SkillsDefinition;
    skills.resize(skillCount);
    for (const auto &[key, value] : json.Members()) {
        const std::int64_t id = ConvertJson::KeyToNumber(key);
        if (id < 1 || id > skillCount) continue;
        Skill &skill = skills[id - 1];
        const Node node(value);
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
    }
    for (Skill &skill : skills) skill.minLevelUnlock = std::min(skill.minLevelUnlock, skill.maxlevels);
}

void Commander::ReadSource(Node json) {
    Source &source = staticData.Source;
    const CommanderTalent &talent = staticData.Talents.front();
    source = {Source::Kind::Item, static_cast<int>(talent.TalentPartGameItemID),
              talent.Levels.empty() ? 0 : talent.Levels.front().PartsRequired};
    if (const Node building = json["building"]) {
        source = {Source::Kind::Building};
        Fields{building}("buildingId", source.id)("buildingLevel", source.required);
    }
    if (const Node research = json["research"]) {
        source = {Source::Kind::Research};
        Fields{research}("researchId", source.id)("researchLevel", source.required);
    }
}

void CommandersHandler::LoadCommanders(Node json) {
    commanders.clear();
    commanders.reserve(json.Size());
    for (const auto &[id, definition] : json.Members())
        commanders.emplace_back(ConvertJson::KeyTo<std::uint32_t>(id), definition);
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
