#include "quests/QuestTexts.h"
#include "city/BuildingsTypes.h"
#include "core/utils/Text.h"
#include "localization/Format.h"
#include "localization/Localization.h"
#include "localization/ScriptLocalization.h"
#include "research/ResearchTypes.h"
#include "state/Resource.h"

using namespace ScriptLocalization;
using Requirements = QuestRequirements;

int QuestBuilding(const QString &what) {
    for (int type = BuildingsTypes::CASTLE; BuildingsTypes::Exists(type); ++type)
        if (what == QString::number(type) || what.toLower() == BuildingsTypes::stringId(type).remove('_')) return type;
    return BuildingsTypes::NONE;
}

QString CountText(const QString &term, std::int64_t amount) {
    const QString single = amount == 1 ? Localization::Text(term + "Single") : QString();
    return single.isEmpty() ? Localization::Text(term).replace("{AMOUNT}", Utils::FormatNumber(amount)) : single;
}

QString TextOrNumber(const QString &text, int questId) {
    return text.isEmpty() ? ScriptLocalization::Quest() + " " + QString::number(questId) : text;
}

namespace {

// Named by type and object: "TrainTroopsQuestShortDescription".
QString ByTerm(const Requirements &quest, std::int64_t amount) {
    return CountText(Utils::UppercaseFirst(quest.Type) + Utils::UppercaseFirst(quest.What) + "QuestShortDescription",
                     amount);
}

QString Build(const Requirements &quest) {
    const int type = QuestBuilding(quest.What);
    if (type == BuildingsTypes::NONE) return {};
    const QString plural = quest.HowMany > 1 ? BuildingsTypes::namesPlural(type) : QString(); // some have no plural
    const QString building = plural.isEmpty() ? BuildingsTypes::names(type) : plural;
    if (quest.Level == 1) return BuildQuestShortDescription().replace("{BUILDING}", BuildingsTypes::names(type));
    if (quest.Level > 1)
        return UpgradeSpecificQuestShortDescription()
            .replace("{BUILDING}", building)
            .replace("{LEVEL}", QString::number(quest.Level));
    if (quest.HowMany < 1) return {};
    return UpgradeMultipleQuestShortDescription()
        .replace("{AMOUNT}", QString::number(quest.HowMany))
        .replace("{BUILDINGS}", building);
}

QString Train(const Requirements &quest) {
    if (quest.What.isEmpty() || quest.Level < 0) return CountText("TrainTroopsQuestShortDescription", quest.HowMany);
    const QString type = Utils::UppercaseFirst(quest.What) + "Troops",
                  troops = Localization::Text(quest.Level ? QString("%1Tier%2").arg(type).arg(quest.Level) : type);
    if (troops.isEmpty()) return {};
    return quest.Level == 0
               ? CountText("TrainTroopTypeQuestShortDescription", quest.HowMany).replace("{TROOP_TYPE}", troops)
               : CountText("TrainTroopTypeTierQuestShortDescription", quest.HowMany)
                     .replace("{TROOP_TYPE_TIER}", troops);
}

QString Research(const Requirements &quest) {
    if (quest.What == "research") return CountText("ResearchResearchQuestShortDescription", quest.HowMany);
    const auto entry = std::find_if(std::begin(ResearchTypes::entries), std::end(ResearchTypes::entries),
                                    [&quest](const ResearchTypes::Entry &e) { return quest.What == e.stringId; });
    if (entry == std::end(ResearchTypes::entries)) return {};
    const QString name = Localization::Text(entry->name);
    return ResearchQuestShortDescription()
        .replace("{RESEARCH}", quest.Level >= 2 ? Localization::WithLevel(name, quest.Level) : name)
        .remove("{LEVEL}")
        .trimmed();
}

QString Destroy(const Requirements &quest) {
    const bool isFort = quest.What == "monsterFort", hasLevel = quest.Level >= 1;
    if (!isFort && quest.What != "monster") return {};
    const QString term =
        QString("Destroy%1%2QuestShortDescription").arg(isFort ? "MonsterFort" : "Monster", hasLevel ? "Level" : "");
    return CountText(term, quest.HowMany).replace("{LEVEL}", QString::number(quest.Level));
}

QString Gather(const Requirements &quest) {
    const QString amount = Utils::FormatNumberKilo(quest.HowMany);
    if (quest.What != "resource")
        return GatherResourceTypeQuestShortDescription()
            .replace("{AMOUNT}", amount)
            .replace("{RESOURCE}", ResourcesTypes::GetLocalizedResourceName(quest.What));
    return quest.HowMany > 0 ? GatherResourceQuestShortDescription().replace("{AMOUNT}", amount)
                             : CountText("ReturnTasksEventGatherResources", quest.Times);
}

} // namespace

QuestText QuestTextOf(QuestCategory category, const Requirements &quest) {
    using enum QuestCategory;
    if (category == Train && quest.What != "troops") return QuestText::Train;
    if (category == Build && !quest.What.isEmpty()) return QuestText::Build;
    if (category == Research) return QuestText::Research;
    if (category != Miscellaneous) return QuestText::Default;
    return quest.Type == "destroy"                               ? QuestText::Monster
           : quest.Type == "gather"                              ? QuestText::Gather
           : quest.Type == "equipment" || quest.Type == "supply" ? QuestText::Equipment
                                                                 : QuestText::Default;
}

static QString DescriptionOf(QuestText text, const Requirements &quest) {
    using enum QuestText;
    const auto count = [&quest](const char *term) { return CountText(term, quest.HowMany); };
    const auto times = [&quest](const char *term) { return CountText(term, quest.Times); };
    switch (text) {
    case Build:
        return ::Build(quest);
    case Train:
        return ::Train(quest);
    case Research:
        return ::Research(quest);
    case Monster:
        return Destroy(quest);
    case Gather:
        return ::Gather(quest);
    case Equipment:
        return ByTerm(quest, quest.Level);
    case LootCrate:
        return quest.What == "GOLD"     ? count("LootCrateGoldQuestShortDescription")
               : quest.What == "SILVER" ? count("LootCrateSilverQuestShortDescription")
                                        : QString();
    case BlackMarket:
        return count("DailyTasksBlackMarketBlackMarket");
    case DailyTask:
        return count("ReturnTasksEventCompleteDailyTasks");
    case AllianceGift:
        return count("DailyTasksCollectAllianceGift");
    case AllianceHelp:
        return times("ReturnTasksEventHelpAllianceMembers");
    case Stamina:
        return count("ReturnTasksEventUseStamina");
    case Power:
        return count("ReturnTasksEventIncreasePower");
    case Donation:
        return times("ReturnTasksEventDonateAllianceResearch");
    case SpeedUpTime:
        return count("ReturnTasksEventUseSpeedUpTime");
    case Login:
        return times("FiveDayTasksEventLogin");
    case JoinAlliance:
        return MiscellaneousJoinAllianceQuestShortDescription();
    case Default:
        break;
    }
    if (quest.Type == "build" && quest.What.isEmpty()) // any buildings
        return CountText("DailyTasksUpgradeUpgrade", std::max<std::int64_t>(1, quest.HowMany));
    return ByTerm(quest, quest.HowMany > 0 ? quest.HowMany : quest.Times);
}

QString QuestShortDescription(QuestText text, const Requirements &quest) {
    return TextOrNumber(DescriptionOf(text, quest), quest.OwnerId);
}

QString QuestLongDescription(QuestText text, const Requirements &quest) {
    const auto byName = [](const QString &name) { return Localization::Text(name + "QuestLongDescription"); };
    switch (text) {
    case QuestText::Build: {
        // prison_camp becomes UpgradePrisonCamp…
        QString name;
        for (const QString &word : BuildingsTypes::stringId(QuestBuilding(quest.What)).split('_'))
            name += Utils::UppercaseFirst(word.toLower());
        return byName("Upgrade" + name);
    }
    case QuestText::Train:
        return TrainTroopsQuestLongDescription();
    case QuestText::Research:
        return byName("Research" + Utils::UppercaseFirst(quest.What));
    case QuestText::Monster:
        return quest.What == "monsterFort" ? DestroyMonsterFortQuestLongDescription()
                                           : DestroyMonsterQuestLongDescription();
    case QuestText::Gather:
        return GatherResourceQuestLongDescription();
    case QuestText::Default:
    case QuestText::Equipment:
        return byName(Utils::UppercaseFirst(quest.Type) + Utils::UppercaseFirst(quest.What));
    default:
        return {};
    }
}

static QuestText TextOfEventTask(const Requirements &quest) {
    using enum QuestText;
    static const std::map<QString, QuestText> texts{{"research", Research},
                                                    {"lootCrate", LootCrate},
                                                    {"blackMarket", BlackMarket},
                                                    {"dailyTask", DailyTask},
                                                    {"gather", Gather},
                                                    {"collect", AllianceGift},
                                                    {"help", AllianceHelp},
                                                    {"useStamina", Stamina},
                                                    {"increasePower", Power},
                                                    {"donateAllianceResearch", Donation},
                                                    {"destroy", Monster},
                                                    {"useSpeedUpTime", SpeedUpTime},
                                                    {"login", Login}};
    if (quest.Type == "train" && quest.What != "troops") return Train;
    if (quest.Type == "build" && !quest.What.isEmpty()) return Build;
    if (quest.Type == "miscellaneous" && quest.What == "joinAlliance") return JoinAlliance;
    const auto found = texts.find(quest.Type);
    return found == texts.end() ? Default : found->second;
}

QString EventTaskDescription(const Requirements &task) { return QuestShortDescription(TextOfEventTask(task), task); }
