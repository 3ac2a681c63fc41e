#include "events/window/UIModalEventHowToScorePoints.h"
#include "core/utils/Enums.h"
#include "core/utils/Text.h"
#include "events/EventAppearance.h"
#include "events/EventChangeEvents.h"
#include "events/EventCommands.h"
#include "events/kingdoms/KingdomChoice.h"
#include "localization/Format.h"
#include "localization/Localization.h"
#include "localization/ScriptLocalization.h"
#include "map/MapObjects.h"
#include "ui/framework/ScreenManager.h"

static const ScreenAsset asset("Modal - Event How To Get Points", "Client/Events/UIModalEventHowToScorePoints.qml");

namespace Texts = ScriptLocalization;

// Parts of a point become whole points for several actions: 0.5 is shown as 5 points for 10, 0.25 as 25 for 100.
struct ActionPoints {
    double points, amount;
};
static ActionPoints PointsOf(float value) {
    constexpr double tolerance = 1e-3, most = 1000; // actions, unless they earn less than a point
    ActionPoints score{value, 1};
    const auto isWhole = [&score] { return std::abs(score.points - std::nearbyint(score.points)) < tolerance; };
    while (value > 0 && (score.points < 1 - tolerance || (score.amount < most && !isWhole()))) {
        score.points *= 10;
        score.amount *= 10;
    }
    return {std::nearbyint(score.points), score.amount};
}

static QString FirstText(std::initializer_list<QString> terms) {
    for (const QString &term : terms)
        if (const QString text = Localization::Text(term); !text.isEmpty()) return text;
    return {};
}

static QString DescribeAction(const GameEvent &event, QString action) {
    action = Utils::UppercaseFirst(action);
    const bool isSuper = event.GameEventScope == GameEvent::EventScope::SuperWonder;
    const int level = action.mid(action.indexOf("Lvl") + 3).toInt();
    if (action.contains("VideoAdd")) return Texts::EventPiggyWatchAd();
    if (action.contains("DefeatMonster")) {
        using Kingdom = KingdomsHandler::MonsterKingdomType;
        return Texts::EventDefeatMonsterLvlDynamic()
            .replace("{MONSTER}", MonsterCacheResource::GetMonsterName(
                                      level, isSuper ? Kingdom::Super : Kingdom::Normal, event.EventTheme))
            .replace("{LEVEL}", QString::number(level));
    }
    if (action.contains("RallyMonster"))
        return Texts::EventRallyMonsterLvlDynamic()
            .replace("{MONSTER_FORT}",
                     MonsterFortCacheResource::GetFortName(
                         isSuper ? FortDetails::Type::SuperWonder : FortDetails::Type::Normal, 1, event.EventTheme, -1))
            .replace("{LEVEL}", QString::number(level));
    if (action.contains("ProtectWonder")) return Texts::SuperWonderEventHoldSuperWonder();
    if (action.contains("ProtectRegularMiniWonder")) return Texts::EventHoldMiniWonder();
    if (action.contains("ProtectMiniWonder")) return Texts::SuperWonderEventHoldMiniWonder();
    if (action.contains("DefeatGuardian")) return Texts::EventDefeatGuardian();
    if (action.contains("GatherMonument")) return Texts::EventGatherMonumentTile();
    const bool isKill = event.GameEventScope == GameEvent::EventScope::KVKEvent && event.IsKillEvent();
    return action.contains("Gather")
               ? FirstText({"Event" + action + "Dynamic", "EventGatherResourcesDynamic"})
               : FirstText({(isKill || isSuper ? "KvkEvent" : "Event") + action, "Event" + action});
}

// What earns points in the event, and how many. Actions that are newer than the texts are left out.
static std::vector<std::pair<QString, float>> DescribedActions(const GameEvent &event) {
    std::vector<std::pair<QString, float>> actions;
    for (const auto &[action, points] : event.Requirements)
        if (!DescribeAction(event, action).isEmpty()) actions.emplace_back(action, points);
    return actions;
}

bool UIModalEventHowToScorePoints::HasActions(const GameEvent &event) { return !DescribedActions(event).empty(); }

void UIEventPointsListing::Set(const GameEvent &event, const QString &action, float points) {
    const ActionPoints score = PointsOf(points);
    QString text = DescribeAction(event, action);
    const bool isForOne = !text.contains("{AMOUNT}");
    text.replace(score.amount > 1 ? "{AMOUNT}" : " × {AMOUNT}",
                 score.amount > 1 ? Utils::FormatNumber(score.amount) : "");
    _requirement->setText(text);
    const auto decimals = static_cast<unsigned>(std::lround(std::log10(score.amount)));
    _points->setText(Texts::Points() + ": "
                     + (isForOne ? Utils::FormatNumberDecimal(score.points / score.amount, decimals)
                                 : Utils::FormatNumber(score.points)));
}

void UIModalEventHowToScorePoints::Open(int eventId) {
    const GameEvent *event = Game::FindEvent(eventId);
    if (!event) return;
    GameManager::MarkEventSeen(event->ParentEventId); // the piggy bank's window leads here past the list of events
    ScreenManager::Instance()->OpenScreen<UIModalEventHowToScorePoints>(
        "Modal - Event How To Get Points", [copy = *event](UIModalEventHowToScorePoints &modal) { modal.Set(copy); });
}

void UIModalEventHowToScorePoints::OnEnable() {
    WhileActive(GameManager::UpdateEventPoints.Subscribe([this] { // a war may have begun, or the event be gone
        const GameEvent *event = event_ ? Game::FindEvent(event_->Id) : nullptr;
        event ? Set(*event) : Close();
    }));
}

void UIModalEventHowToScorePoints::Set(const GameEvent &event) {
    event_ = event;
    const bool isWarAhead = event.GameEventScope == GameEvent::EventScope::KVKEvent && event.IsKillEvent()
                            && event.State() == GameEvent::EventState::Announced;
    _kvkCompetingStates->setVisible(isWarAhead);
    if (isWarAhead) {
        _kvkTitle->setText(DescribeCombatants(event));
        _kvkDescription->setText(Texts::KvkDescriptionKill());
    }
    FillKingdoms(*_kvkKingdomsHolder, isWarAhead ? &event : nullptr, GoToKingdom);
    _title->setText(isWarAhead ? EventAppearance::TitleOf(event) : Texts::HowToScorePoints());
    _description->setText(event.Is(EventType::PiggyBank) ? Texts::PiggyBankInfoDescription()
                          : event.Is(EventType::Train)
                              ? Texts::HowToScorePointsTooltip() + "\n" + Texts::EventUpgradeTroop()
                              : Texts::HowToScorePointsTooltip());
    const auto actions = DescribedActions(event);
    _pointsList->Fill<UIEventPointsListing>(actions.size(), [this, actions](UIEventPointsListing &row, int i) {
        const auto &[action, points] = actions[static_cast<std::size_t>(i)];
        row.Set(*event_, action, points);
    });
}

#include "moc_UIModalEventHowToScorePoints.cpp"
