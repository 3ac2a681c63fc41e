#include "alliances/help/HelpedJob.h"
#include "alliances/AllianceHelp.h"
#include "city/City.h"
#include "commanders/PlayerItems.h"
#include "localization/ScriptLocalization.h"
#include "research/ResearchJobs.h"
#include "research/ResearchTypes.h"

namespace Texts = ScriptLocalization;

HelpedJob JobOf(const HelpRequest &help) {
    if (help.Type == "healTroops" || help.Type == "battlefieldHealTroops")
        return {"heal_icon", Texts::HelpRequestHeal()};
    const auto describe = [&help](const QString &text, const char *placeholder, const QString &subject) {
        return QString(text).replace(placeholder, subject).replace("{Level}", QString::number(help.Level));
    };
    if (help.Type == "research") {
        const bool isKnown = help.What > 0 && help.What < ResearchTypes::count;
        return {isKnown ? ResearchTypes::entries[help.What].icon : "research_icon",
                describe(Texts::HelpRequestResearch(), "{Research}",
                         isKnown ? ResearchTypes::names(help.What) : Texts::ResearchQuests())};
    }
    if (help.Type == "upgradeEquipment") {
        const EquipmentItem *piece = Game::GetEquipmentItemDefinition(help.What);
        return {piece ? piece->GetIconSpriteName() : "construction_icon",
                describe(Texts::HelpRequestEquipmentUpgrade(), "{Equipment}",
                         piece ? piece->GetName() : Texts::Equipment())};
    }
    if (help.Type == "upgradeSupply") {
        const SupplyItem *supply = Game::GetSupplyItemDefinition(help.What);
        return {
            supply ? supply->GetIconSpriteName() : "construction_icon",
            describe(Texts::HelpRequestSuppliesUpgrade(), "{Supply}", supply ? supply->GetName() : Texts::Supplies())};
    }
    // "upgrade", or "upgrade2" and so on for additional builders
    const bool isKnown = BuildingsTypes::Exists(help.What);
    return {isKnown ? GameManager::GetBuildingSpriteName({help.What, help.Level}) : "construction_icon",
            describe(Texts::HelpRequestBuilding(), "{Building}",
                     isKnown ? BuildingsTypes::names(help.What) : Texts::BuildQuests())};
}

QString ResultOfJob(const QString &type) {
    return type == "research"                                        ? Texts::ResearchCompleted()
           : type == "healTroops" || type == "battlefieldHealTroops" ? Texts::HealCompleted()
           : type == "upgradeEquipment" || type == "upgradeSupply"   ? Texts::EquipmentUpgradedNotificationTitle()
                                                                     : Texts::BuildingCompleted();
}

std::shared_ptr<HelpableTimer> FindHelpedJob(const QString &type) {
    std::vector<std::shared_ptr<HelpableTimer>> jobs = {Game::Jobs.m_ResearchTimer, Game::Jobs.m_HealTroopsTimer,
                                                        Game::Jobs.AvAHealTimer,
                                                        Game::Commanders.UpgradeEquipmentTimer};
    jobs.insert(jobs.end(), Game::City.m_buildingTimers.begin(), Game::City.m_buildingTimers.end());
    const auto found = std::ranges::find_if(jobs, [&type](const auto &job) {
        return GameManager::IsRunning(job) && job->isHelpRequested() && job->GetStringType() == type;
    });
    return found == jobs.end() ? nullptr : *found;
}
