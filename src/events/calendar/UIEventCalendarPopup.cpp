#include "events/calendar/UIEventCalendarPopup.h"
#include "core/ServerClock.h"
#include "core/utils/Enums.h"
#include "events/EventAppearance.h"
#include "events/EventChangeEvents.h"
#include "events/EventDoors.h"
#include "events/EventRules.h"
#include "items/ItemRewards.h"
#include "localization/Format.h"
#include "localization/ScriptLocalization.h"
#include "net/RequestManager.h"
#include "ui/controls/ScrollList.h"
#include "ui/framework/ScreenManager.h"
#include "ui/notices/UINotification.h"

static const ScreenAsset asset("Modal - Event Calendar Details", "Client/Events/UIEventCalendarPopup.qml");

namespace Texts = ScriptLocalization;
using ItemRewards::Add;

// ---- Possible rewards

static void AddPrizes(std::vector<ItemModel> &sum, const GameEvent &event) {
    const auto &details = event.MainDetails();
    if (!details) return;
    for (const GameEventPrize &prize : details->Rewards)
        for (const ItemModel &item : prize.Items) Add(sum, item.Id, item.Amount);
}

// For events played in stages, only the latest running stage counts.
static const GameEvent *CurrentStage(const GameEvent &event) {
    const GameEvent *latest = nullptr;
    for (const GameEvent *stage : event.Stages())
        if (stage->IsRunning()) latest = stage;
    return latest;
}

// These have no prizes, only sell items.
static bool IsSale(const GameEvent &event) {
    return event.Is(EventType::PiggyBank) || event.Is(EventType::VipShop) || event.Is(EventType::BlackMarket);
}

std::vector<ItemModel> PossibleRewards(const CalendarEntry &entry) {
    const GameEvent &event = *entry.Event;
    std::vector<ItemModel> sum;
    if (entry.Shop) {
        for (const ShopItemDetails &offer : entry.Shop->ShopItems)
            if (!offer.Items.empty()) Add(sum, QString::number(offer.Items.front().ID), 0);
        return sum;
    }
    if (IsSale(event)) return sum;
    switch (TypeOf(event)) {
    case EventType::Tasks:
        for (const TasksEventTask &task : event.TasksEventTasks)
            for (const ItemModel &item : task.Items) Add(sum, item.Id, item.Amount);
        break;
    case EventType::WheelOfFortune:
        if (event.WheelOfFortuneData)
            for (const WheelOfFortuneItem &item : event.WheelOfFortuneData->WheelOfFortuneItems)
                Add(sum, QString::number(item.Id), static_cast<std::uint64_t>(item.Amount));
        break;
    case EventType::SpecialFort:
        for (const int id : event.GetActionBasedPossibleLoot(GameEventComponent::LootOrigin::KillMonster))
            Add(sum, QString::number(id), 0);
        break;
    case EventType::MightyGeneral:
        if (const GameEvent *stage = CurrentStage(event)) AddPrizes(sum, *stage);
        break;
    default:
        AddPrizes(sum, event);
    }
    return sum;
}

// ---- The pop-up

static void LogTap(const char *metric, const CalendarEntry &entry) {
    constexpr const char *states[] = {"Announced", "Active", "Finished"};
    RequestManager::LogMetric(metric, {{"eventType", entry.Event->Type.toStdString()},
                                       {"eventTheme", Extensions::NameOf(entry.Event->EventTheme).toStdString()},
                                       {"status", states[static_cast<int>(entry.State())]}});
}

void UIEventCalendarPopup::Open(const CalendarEntry &entry) {
    LogTap("tapOnEventCalendarOpenPopup", entry);
    ScreenManager::Instance()->OpenScreen<UIEventCalendarPopup>(
        "Modal - Event Calendar Details", [entry](UIEventCalendarPopup &popup) { popup.Set(entry); });
}

static QString InUtc(DateTime time) {
    return QDateTime::fromSecsSinceEpoch(Utils::ToUnixTime(time), Qt::UTC)
        .toString(Utils::PatternOfDay(true) + " HH:mm");
}

// Running events that only the calendar knows are for others, for instance for members of alliances.
static QString WhyClosed(const GameEvent &event) {
    using enum GameEvent::EventState;
    const GameEvent::EventState state = event.State();
    return state == Announced  ? Texts::EventCalendarGoToUpcomingButton()
           : state == Finished ? Texts::EventCalendarGoToFinishedButton()
                               : Texts::EventCalendarGoToForeignButton();
}

static bool HasSecretRewards(const GameEvent &event) {
    return !event.ShowRewards && event.State() == GameEvent::EventState::Announced;
}

static void OpenEvent(const CalendarEntry &entry) {
    LogTap("tapOnEventCalendarGoToEventButton", entry);
    EventDoors::OpenListed(entry.Event->Id, entry.Shop);
}

void UIEventCalendarPopup::OnEnable() {
    WhileActive(GameManager::UpdateEventPoints.Subscribe([this] { // a planned event may have begun
        for (const CalendarEntry &entry : Game::ListCalendar())
            if (shown_ && entry.IsSameAs(*shown_)) return Set(entry);
    }));
}

void UIEventCalendarPopup::Set(const CalendarEntry &entry) {
    shown_ = entry;
    const GameEvent &event = *entry.Event;
    _eventIcon->setSprite(EventAppearance::IconOf(event));
    _eventTitle->setText(EventAppearance::TitleOf(event));
    _eventDurationText->setText("UTC " + InUtc(event.StartDate) + " - "
                                + (event.HasEnd() ? InUtc(event.FinishDate) : QString()));
    const QString description = entry.Shop ? QString() : EventAppearance::DescriptionOf(event);
    const EventRules rules = entry.Shop ? RulesOf(*entry.Shop) : RulesOf(event);
    _eventDescription->setText(Label::Marked(description.isEmpty() ? rules.Paragraphs.join("\n\n") : description));
    SetRewards(entry);
    _goToEventButton->setText(event.Is(EventType::WebShopRewards) ? Texts::RechargeRewardsWebshopGoToButton()
                                                                  : Texts::EventCalendarGoTo());
    _goToEventButton->setDimmed(entry.IsPlanned || HasSecretRewards(event));
    _goToEventButton->SetButtonActions(
        [entry] { OpenEvent(entry); },
        [entry] { UINotification::ShowFailure(Texts::Error(), WhyClosed(*entry.Event)); });
}

void UIEventCalendarPopup::SetRewards(const CalendarEntry &entry) {
    const std::vector<ItemModel> rewards = entry.Event->ShowRewards ? PossibleRewards(entry) : std::vector<ItemModel>();
    const bool areSecret = HasSecretRewards(*entry.Event) && !IsSale(*entry.Event);
    _eventPossibleRewardsDisclaimer->setVisible(areSecret);
    _rewardsArea->setVisible(areSecret || !rewards.empty());
    ItemRewards::Show(*_items, rewards);
}

#include "moc_UIEventCalendarPopup.cpp"
