#include "commanders/Hero.h"
#include "bonuses/SentBonuses.h"
#include "core/ServerClock.h"
#include "platform/Numbers.h"

void HeroStamina::Read(Node json) {
    Fields{json}("amount", amount_)("capacity", Capacity);
    production_ = std::max(ConvertJson::ToDouble(json["production"]), 0.);
    UpdatedAt = Utils::GetDateValue(json["updatedAt"]).value_or(DateTime());
}

int HeroStamina::Production() const {
    const int bonus = std::max(Game::SentBonuses.GetStaminaRecoverySpeedBonus(), 0);
    return Truncate<int>(std::nearbyint(production_ * (100 + bonus) / 100));
}

int HeroStamina::Amount() const {
    if (amount_ >= Capacity) return amount_;
    const double seconds = std::trunc(std::max(0.0, ToSeconds(Game::ServerNow() - UpdatedAt)));
    const int perSecond = Production() / 3600; // an integer, as the servers calculate
    return std::min(Truncate<int>(amount_ + seconds * perSecond), Capacity);
}

void HeroStamina::BeforeBonusChange() {
    if (!std::exchange(isBonusKnown_, true)) return;
    amount_ = Amount();
    UpdatedAt = Game::ServerNow();
}

void Hero::Read(Node json) {
    const OrderedMap<int, int> known = SkillsCurrentLevel;
    *this = {};
    Fields{json}("level", Level)("xp", CurrentLevelXP)("sp", AvailableSkillPoints)("skills", SkillsCurrentLevel);
    AvailableServerSkillPoints = AvailableSkillPoints;
    if (!json["skills"]) SkillsCurrentLevel = known;
    SkillsServerLevel = SkillsCurrentLevel;
    if (!json["status"]) return;
    const std::string status = ConvertJson::ToUtf8(json["status"]);
    Status = status == "resting"    ? HeroStatus::Resting
             : status == "captured" ? HeroStatus::Captured
                                    : HeroStatus::InMarch;
}

int Hero::GetAssignSkillPointsCount() const {
    int sum = 0;
    for (const auto &[skill, level] : SkillsCurrentLevel) sum += level;
    return sum;
}

void Hero::ModifySkillPoints(int skillId, int newLevel, int oldLevel) {
    SkillsCurrentLevel[skillId] = newLevel;
    AvailableSkillPoints -= newLevel - oldLevel;
}

void Hero::AddPoint(int skillId) {
    const int level = GetSkillCurrentLevel(skillId);
    ModifySkillPoints(skillId, level + 1, level);
}

void Hero::ResetHeroSkillTree() {
    SkillsCurrentLevel = SkillsServerLevel = {};
    AvailableSkillPoints = Game::HeroHandler.GetLevel(Level).totalSkillPoints;
}

template<class T> static const T &At(const std::vector<T> &table, int place, const T &beyond) { // from 1
    return place < 1 || place > std::ssize(table) ? beyond : table[static_cast<std::size_t>(place - 1)];
}

const Commander::Level &HeroHandler::GetLevel(int level) const {
    static const Commander::Level beyond{10000, {}, 10000, 0};
    return At(Levels, level, beyond);
}

const Commander::Skill &HeroHandler::GetSkill(int skillId) const {
    static const Commander::Skill beyond{0, {}, {}, 1, 1};
    return At(Skills, skillId, beyond);
}

float HeroHandler::GetSkillValue(int skillId) const {
    return Commander::RewardAt(Skills, skillId, Hero.SkillsCurrentLevel.Get(skillId));
}

namespace Game {
::HeroHandler HeroHandler;
}
