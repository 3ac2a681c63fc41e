#include "research/ResearchRequirements.h"
#include "research/Research.h"
#include "store/PlayerStore.h"
#include "store/StoreDefinitions.h"

void ResearchRequirementLevel::Read(Node json) {
    Fields{json}("timeToComplete", TimeToComplete)("bonus", Bonus)("totalBonus", TotalBonus)("totalPower", TotalPower)(
        "benefits", Benefits)("totalBenefits", TotalBenefits);
    LevelRewards::Read(json["rewards"], "commanders");
    Fields{json["rewards"]}("commanders", Commanders);
    Fields{json["requirements"]}("buildings", BuildingsRequired)("resources", ResourcesRequired)("researches",
                                                                                                 ResearchesRequired);
}

ResearchRequirementsData::ResearchRequirementsData(const UnreadJson &researches) { researches.ReadInto(Researches); }

const ResearchRequirementLevel *ResearchRequirementsData::Find(int type, int level) const {
    const auto *levels = type == 0 || level == 0 ? nullptr : Researches.Find(type);
    return levels ? (*levels)->Find(level) : nullptr;
}

std::optional<OrderedMap<QString, int>> ResearchRequirementsData::GetBonuses(int type, int level) const {
    const int bonus = GetBonus(type, level);
    if (bonus < 1 || type < 0 || type >= ResearchTypes::count) return {};
    return OrderedMap<QString, int>{{ResearchTypes::details(type), bonus}};
}

int ResearchRequirementsData::Unlocked(int type) const { return GetTotalBenefits(type, Game::GetResearchLevel(type)); }

int ResearchRequirementsData::GetExtraVaultCapacity() const { return Unlocked(ResearchTypes::Combat_AdvancedVault); }
int ResearchRequirementsData::GetExtraMarchSlot() const { return Unlocked(ResearchTypes::Combat_MarchSlot); }
int ResearchRequirementsData::ExtraEquipmentSlotUnlockedNo() const {
    return Unlocked(ResearchTypes::Combat_EquipmentSlot);
}
int ResearchRequirementsData::GetUnlockedHeroPresets() const {
    return Unlocked(ResearchTypes::Combat_EquipmentSkillPreset);
}
int ResearchRequirementsData::GetUnlockedMarchPresets() const { return Unlocked(ResearchTypes::Combat_MarchPreset); }
int ResearchRequirementsData::GetWonderRallyCapacity() const {
    return Unlocked(ResearchTypes::Combat_WonderRallyCapacity);
}
int ResearchRequirementsData::GetAttackRallyCapacity() const {
    return Unlocked(ResearchTypes::Combat_AttackRallyCapacity);
}

bool ResearchRequirementsData::SuppliesSlotUnlocked(int research) const {
    return Game::GetResearchLevel(research) != 0;
}

std::uint32_t ResearchRequirementsData::GetVipLevelExtraMarchSlots() const {
    std::uint32_t extra = 0;
    for (const auto &[level, definition] : Game::VIPLevels)
        if (Game::Store.VipState.Level >= level) extra += definition.MarchSlot;
    return extra;
}
