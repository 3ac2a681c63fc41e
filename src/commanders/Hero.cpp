#include "commanders/Hero.h"
#include "bonuses/SentBonuses.h"
#include "core/ServerClock.h"
#include "platform/Numbers.h"

HeroStamina::HeroStamina(Node json) {
    Fields{json}("amount", amount_)("capacity", Capacity);
    const int bonus = std::max(Game::SentBonuses.GetStaminaRecoverySpeedBonus(), 0);
    Production =
        Truncate<int>(std::nearbyint(std::max(ConvertJson::ToDouble(json["production"]), 0.) * (100 + bonus) / 100));
    UpdatedAt = Utils::GetDateValue(json["updatedAt"]).value_or(DateTime());
}

int HeroStamina::Amount() const {
    if (amount_ >= Capacity) return amount_;
    const double seconds = std::trunc(std::max(0.0, ToSeconds(Game::ServerNow() - UpdatedAt)));
    const int perSecond = Production / 3600; // whole ones, as the servers count
    return std::min(Truncate<int>(amount_ + seconds * perSecond), Capacity);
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

float HeroHandler::GetSkillValue(int skillId) const {
    return Commander::RewardAt(Skills, skillId, Hero.SkillsCurrentLevel.Get(skillId));
}

namespace Game {
::HeroHandler HeroHandler;
}
