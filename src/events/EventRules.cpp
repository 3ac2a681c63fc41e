#include "events/EventRules.h"
#include "account/Links.h"
#include "core/device/Services.h"
#include "core/utils/Text.h"
#include "events/EventAppearance.h"
#include "events/shop/ShopEvent.h"
#include "items/ItemsHandler.h"
#include "localization/Format.h"
#include "localization/Localization.h"
#include "localization/ScriptLocalization.h"
#include "map/MapDefinitions.h"
#include "map/MapObjects.h"
#include "quests/QuestDoors.h"

namespace Texts = ScriptLocalization;
using Localization::Text;

static QString Bold(const QString &title) { return "<b>" + title + "</b>"; }

// ---- Events for single players or alliances

static EventRules PersonalRules(const GameEvent &event) {
    const EventTypeInfo &info = TypeInfoOf(event);
    EventRules result{EventAppearance::TextOf(event, info.appearance.rulesTitle), {}};
    for (const char *rule : info.appearance.rules)
        if (rule) result.Paragraphs += EventAppearance::TextOf(event, rule);
    if (info.type != EventType::BattlePass) return result;
    if (event.EventTheme == EventTheme::NewPlayer) result.Title = EventAppearance::TitleOf(event);
    result.MoreText = Texts::GuideMeQuests();
    result.ShowMore = QuestDoors::OpenDailyTasks;
    return result;
}

// ---- Competitions between alliances or kingdoms

static QStringList KingdomRules() {
    return {Texts::KvkHowItWorksDescription(),
            Bold(Texts::KvkHowItWorksWinningKingdomTitle()) + "\n" + Texts::KvkHowItWorksWinningKingdomDescription(),
            Bold(Texts::KvkHowItWorksLeaderboardTitle()) + "\n" + Texts::KvkHowItWorksLeaderboardsDescription()};
}

static QStringList SuperWonderRules() {
    return {Bold(Texts::SuperWonderHowItWorksTitle()) + "\n" + Texts::SuperWonderHowItWorksDescription(),
            Bold(Texts::SuperWonderHowItWorksParticipationRequirementsTitl()) + "\n"
                + Texts::SuperWonderHowItWorksParticipationRequirementsDesc_1() + "\n"
                + Texts::SuperWonderHowItWorksParticipationRequirementsDesc_2(),
            Bold(Texts::SuperWonderHowItWorksNotesTitle()) + "\n" + Texts::SuperWonderHowItWorksNotesDescription()};
}

static QStringList ImmigrationRules() {
    QStringList paragraphs{Bold(Texts::ImmigrateEventInfoTitle())};
    for (int i = 1; i <= 6; ++i) paragraphs += Text("ImmigrateEventInfoText" + QString::number(i));
    paragraphs.replaceInStrings("{AMOUNT}", Utils::FormatNumber(Game::m_LimitJumpersResources));
    return paragraphs;
}

static QStringList BattlefieldRules() {
    QStringList paragraphs{Bold(Texts::AvaEventInfoTitle()) + "\n" + Texts::AvaEventInfoParagraph0Text()};
    for (int i = 1; i <= 4; ++i) {
        const QString paragraph = "AvaEventInfoParagraph" + QString::number(i);
        paragraphs += Bold(Text(paragraph + "Title")) + "\n" + Text(paragraph + "Text");
    }
    paragraphs.back() += "\n" + Texts::AvaEventInfoParagraph5Text(); // two items of one list
    return paragraphs;
}

EventRules RulesOf(const GameEvent &event) {
    using Scope = GameEvent::EventScope;
    EventRules rules;
    if (event.GameEventScope == Scope::UserEvent || event.GameEventScope == Scope::AllianceEvent)
        rules = PersonalRules(event);
    if (event.GameEventScope == Scope::KVKEvent) rules.Paragraphs = KingdomRules();
    if (event.GameEventScope == Scope::SuperWonder) rules.Paragraphs = SuperWonderRules();
    if (event.GameEventScope == Scope::Immigrate) rules.Paragraphs = ImmigrationRules();
    if (event.GameEventScope == Scope::AvA) {
        rules.Paragraphs = BattlefieldRules();
        rules.MoreText = Texts::MoreInformation();
        rules.ShowMore = [] { Utils::OpenURL(ConvertJson::ToString(ServiceSetting("BattleRulesURL"))); };
    }
    if (rules.Title.isEmpty()) rules.Title = Texts::KvkHowItWorksButton();
    return rules;
}

// ---- Shops

static QString SourceText(const QString &name, EventTheme theme) {
    const QString source = Utils::UppercaseFirst(name);
    if (source.contains("DefeatMonster"))
        return Texts::ShopEventInfoSourceDefeatMonsterDynamic().replace(
            "{MONSTER}", MonsterCacheResource::EventMonsterName(theme == EventTheme::supershop, theme));
    if (source.contains("RallyMonster") || source.contains("DefeatFort"))
        return Texts::ShopEventInfoSourceDefeatFortDynamic().replace(
            "{MONSTER_FORT}", MonsterFortCacheResource::GetFortName(FortDetails::Type::Normal, 1, theme, -1));
    return Text("ShopEventInfoSource" + source);
}

EventRules RulesOf(const ShopEvent &shop) {
    EventRules rules{Texts::ShopEventInfoRulesHeader(), {}};
    QString common, rare;
    for (const int id : shop.TokenIDs) {
        const auto item = Game::m_Items.GetItem(id);
        const auto *token = item ? item->As<BaseItemToken>() : nullptr;
        if (token && token->TokenRarity == TokenRarity::Common && common.isEmpty()) common = item->GetTitle();
        if (token && token->TokenRarity == TokenRarity::Rare && rare.isEmpty()) rare = item->GetTitle();
    }
    if (common.isEmpty() || rare.isEmpty()) return rules;
    rules.Paragraphs
        << Texts::ShopEventInfoRule1().replace("{CURRENCY_VALUABLE}", rare).replace("{CURRENCY_COMMON}", common)
        << Texts::ShopEventInfoRule2();
    if (shop.IsOnlyTrading()) return rules;
    const QString arrow = Localization::CurrentLanguage().code == "ar" ? "◀ " : "▶ ";
    for (const QString &source : shop.Sources)
        if (const QString text = SourceText(source, shop.EventTheme); !text.isEmpty()) rules.Paragraphs += arrow + text;
    if (const QString schedule = SeasonText("ShopEventInfoEventSchedule", shop.EventTheme);
        !schedule.isEmpty() && shop.ReinforceWonderHours > 0)
        rules.Paragraphs += QString(schedule)
                                .replace("{AMOUNT_COMMON}", Utils::FormatNumber(shop.ReinforceWonderCommons))
                                .replace("{AMOUNT_RARE}", Utils::FormatNumber(shop.ReinforceWonderRares))
                                .replace("{AMOUNT_HOUR}", QString::number(shop.ReinforceWonderHours));
    return rules;
}
