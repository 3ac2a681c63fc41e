#include "bonuses/Bonuses.h"
#include "alliances/AllianceState.h"
#include "bonuses/BonusEvents.h"
#include "commanders/CommanderEvents.h"
#include "commanders/Hero.h"
#include "commanders/HeroSkillTypes.h"
#include "core/ChangeEvents.h"
#include "events/GlobalBuffs.h"
#include "localization/ScriptLocalization.h"
#include "map/MapDefinitions.h"
#include "platform/Numbers.h"

namespace Game {
Bonuses m_Bonuses;
const ::SentBonuses &SentBonuses = m_Bonuses;
static const Subscription playerChange = GameManager::PlayerChanged.Subscribe([] { m_Bonuses = {}; });
// Skills and equipment count, too.
static const Subscription leaders[] = {
    GameManager::UpdateHeroSkillPoints.Subscribe([] { GameManager::UpdateBonuses(); }),
    GameManager::CommanderRefreshed.Subscribe([](std::uint32_t) { GameManager::UpdateBonuses(); }),
    GameManager::OnRefreshEquipmentOrSupply.Subscribe([] { GameManager::UpdateBonuses(); })};
} // namespace Game

namespace {

namespace Text = ScriptLocalization;

float AllianceBonus(int type) { return Game::GetAllianceResearchBonus(type); }

// An officer's skills, talents, items and sets.
float OfficeBonus(const Commander *officer, int type) {
    return officer ? HeroSkillTypes::GetBonusEquivalentValue(*officer, type) + officer->GetBonusValue(type) : 0;
}

float Raised(float value, float percent) { return (percent + 100) / 100 * value; }
int Shortened(float seconds, float percent) { return Truncate<int>(seconds / ((percent + 100) / 100)); }
// Research and construction calculate in double precision and round halves to the even second.
int ShortenedExactly(int seconds, float percent) {
    return Truncate<int>(std::nearbyint(seconds / (static_cast<double>(percent) / 100 + 1)));
}

} // namespace

QString Bonuses::GetLandmarkTileBonus(std::uint32_t landmarkId) {
    const Game::LandmarkBonus bonus = Game::LandmarkBonuses.Get(landmarkId);
    return QString("%1: +%2% %3")
        .arg(Text::Bonus())
        .arg(bonus.BonusValue)
        .arg(GetBonusLocalizedName(static_cast<int>(bonus.BonusID)));
}

// On a march, these three debuffs count only if the commander brings them.
int Bonuses::Stored(Type type) const {
    return type >= CavalryHealthDebuff && type <= RangedHealthDebuff ? 0 : Sent(type);
}

float Bonuses::GetBonusValue(Type type, bool includeHero) const {
    float sum = static_cast<float>(Sent(type)) + AllianceBonus(type);
    if (isMayorBonus(type)) sum += OfficeBonus(Game::CommandersHandler.GetMayor(), type);
    if (isDefenderBonus(type)) sum += OfficeBonus(Game::CommandersHandler.GetDefender(), type);
    if (includeHero && !Game::HeroHandler.IsCaptured()) sum += HeroSkillTypes::GetBonusEquivalentValue(type);
    if (isGlobalBuff(type)) sum += Game::GetGlobalBuff(type);
    return sum;
}

float Bonuses::GetBonusValue(Type type, const Commander *commander) const {
    return static_cast<float>(Stored(type)) + OfficeBonus(commander, type);
}

float Bonuses::GetBonusOnCommanderFromSkills(const Commander &commander, Type type) {
    return HeroSkillTypes::GetOwnBonusValue(commander, type);
}

float Bonuses::GetCommanderMarchRealSpeed(float speed, const Commander *commander, March::Type march,
                                          bool isWonderMarch) const {
    const auto own = [&](Type type) { return GetBonusValue(type, commander); };
    float bonus = 0;
    switch (march) {
    case March::Type::Gather:
        bonus = own(GatheringMarchSpeed) + AllianceBonus(GatheringMarchSpeed);
        break;
    case March::Type::ReturningAttack:
    case March::Type::AttackMonster:
        bonus = own(MonsterMarchSpeed) + AllianceBonus(MonsterMarchSpeed) + AllianceBonus(RallyMarchSpeed);
        break;
    case March::Type::Trade:
    case March::Type::ReturningTrade:
        bonus = own(TradeMarchSpeed);
        break;
    case March::Type::RallyFortStart:
        bonus = own(RallyMarchSpeed) + own(MonsterMarchSpeed) + AllianceBonus(MonsterMarchSpeed)
                + AllianceBonus(RallyMarchSpeed);
        break;
    case March::Type::RallyStart:
        bonus = own(RallyMarchSpeed) + AllianceBonus(RallyMarchSpeed);
        break;
    default:
        break;
    }
    if (isWonderMarch) bonus += own(WonderMarchSpeed);
    return Raised(speed, bonus + Game::GetGlobalBuff(MarchSpeed) + own(MarchSpeed));
}

float Bonuses::GetMarchRealSpeed(float speed, bool includeHero, March::Type march) const {
    float bonus = GetBonusValue(MarchSpeed, includeHero);
    switch (march) {
    case March::Type::Gather:
        bonus += GetBonusValue(GatheringMarchSpeed, includeHero);
        break;
    case March::Type::ReturningAttack:
    case March::Type::AttackMonster:
        bonus += GetBonusValue(MonsterMarchSpeed, includeHero);
        break;
    case March::Type::Trade:
    case March::Type::ReturningTrade:
        bonus += GetBonusValue(TradeMarchSpeed, true);
        break;
    default:
        break;
    }
    return Raised(speed, bonus);
}

int Bonuses::GetHealingRealTime(float seconds) const { return Shortened(seconds, GetHealTroopsBonus()); }

float Bonuses::SpeedWithMayor(Type type, int skills) const {
    const Commander *mayor = Game::CommandersHandler.GetMayor();
    const float own = static_cast<float>(Sent(type));
    return mayor ? own + mayor->GetBonusValue(type) + static_cast<float>(HeroSkillTypes::GetBonusValue(*mayor, skills))
                 : own;
}

static float HeroSkill(int skills) {
    return Game::HeroHandler.IsCaptured() ? 0 : static_cast<float>(HeroSkillTypes::GetBonusValue(skills));
}

float Bonuses::GetBonusTrainingSpeed() const { return SpeedWithMayor(TroopTraining, HeroSkillTypes::Troop_Training); }
int Bonuses::GetTrainingRealTime(float seconds) const { return Shortened(seconds, GetBonusTrainingSpeed()); }

float Bonuses::GetBonusResearchSpeed() const {
    return SpeedWithMayor(Research, HeroSkillTypes::Research) + HeroSkill(HeroSkillTypes::Research)
           + AllianceBonus(Research);
}
int Bonuses::GetNewResearchRealTime(int seconds) const { return ShortenedExactly(seconds, GetBonusResearchSpeed()); }

float Bonuses::GetBonusConstructionSpeed() const {
    return SpeedWithMayor(Construction, HeroSkillTypes::Construction) + HeroSkill(HeroSkillTypes::Construction)
           + AllianceBonus(Construction);
}
int Bonuses::GetNewConstructionRealTime(int seconds) const {
    return ShortenedExactly(seconds, GetBonusConstructionSpeed());
}

float Bonuses::GetBonusMarchSize(const Commander *commander) const {
    return static_cast<float>(Stored(MarchSize)) + (commander ? commander->GetBonusValue(MarchSize) : 0);
}
std::uint32_t Bonuses::GetRealMarchSize(std::uint32_t size, const Commander *commander) const {
    return Truncate<std::uint32_t>(Raised(static_cast<float>(size), GetBonusMarchSize(commander)));
}

float Bonuses::GetBonusTroopLoad(bool includeHero) const {
    return static_cast<float>(Sent(TroopLoad))
           + (includeHero ? static_cast<float>(HeroSkillTypes::GetBonusValue(HeroSkillTypes::Troop_Load)) : 0);
}
int Bonuses::GetRealTroopLoad(int load, bool includeHero) const {
    return Truncate<int>(Raised(static_cast<float>(load), GetBonusTroopLoad(includeHero)));
}
int Bonuses::GetRealTroopFromLoad(int load, float perTroop, bool includeHero) const {
    const float each = Raised(perTroop, GetBonusTroopLoad(includeHero));
    return each == 0 ? 0 : Truncate<int>(static_cast<float>(load) / each);
}

float Bonuses::GetBonusTroopLoad(const Commander *commander) const {
    float sum = static_cast<float>(Stored(TroopLoad));
    if (commander)
        sum += static_cast<float>(HeroSkillTypes::GetBonusValue(*commander, HeroSkillTypes::Troop_Load))
               + commander->GetBonusValue(TroopLoad) + AllianceBonus(TroopLoad);
    return sum;
}
float Bonuses::GetRealTroopLoad(float load, const Commander *commander) const {
    return Raised(load, GetBonusTroopLoad(commander));
}
int Bonuses::GetRealTroopFromLoad(int load, float perTroop, const Commander *commander) const {
    const float each = Raised(std::trunc(perTroop), GetBonusTroopLoad(commander));
    if (load <= 0 || each <= 0) return 0;
    return Truncate<int>(std::ceil(static_cast<double>(load) / each));
}
