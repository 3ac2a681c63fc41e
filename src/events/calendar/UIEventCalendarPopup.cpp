#include "events/calendar/UIEventCalendarPopup.h"
#include "account/Links.h"
#include "core/GameSwitcher.h"
#include "core/ServerClock.h"
#include "core/utils/Enums.h"
#include "events/EventDoors.h"
#include "events/EventLook.h"
#include "events/EventRules.h"
#include "items/ItemsHandler.h"
#include "items/UIDisplayAmountItem.h"
#include "localization/ScriptLocalization.h"
#include "net/RequestManager.h"
#include "store/StoreDefinitions.h"
#include "store/StoreDoors.h"
#include "store/StoreRequests.h"
#include "ui/controls/ScrollList.h"
#include "ui/framework/ScreenManager.h"
#include "ui/framework/UIWindow.h"
#include "ui/notices/Ask.h"
#include "ui/notices/UINotification.h"

static const ScreenAsset asset("Modal - Event Calendar Details", "Client/Events/UIEventCalendarPopup.qml");

namespace Texts = ScriptLocalization;

// ---- What it can bring

static void Add(std::vector<ItemModel> &sum, const QString &id, std::uint64_t amount) {
    const auto known = std::ranges::find(sum, id, &ItemModel::Id);
    if (known == sum.end())
        sum.push_back({id, amount, 0});
    else
        known->Amount += amount;
}

static void AddPrizes(std::vector<ItemModel> &sum, const GameEvent &event) {
    const auto &details = event.AllianceDetails ? event.AllianceDetails : event.SoloDetails;
    if (!details) return;
    for (const GameEventPrize &prize : details->Rewards)
        for (const ItemModel &item : prize.Items) Add(sum, item.Id, item.Amount);
}

// Of an event in stages only the latest that runs counts.
static const GameEvent *CurrentStage(const GameEvent &event) {
    const GameEvent *latest = nullptr;
    for (const GameEvent &stage : Game::m_GameEvents)
        if (stage.IsStage() && stage.ParentEventId == event.Id && stage.IsRunning()
            && (!latest || stage.StartDate >= latest->StartDate))
            latest = &stage;
    return latest;
}

std::vector<ItemModel> PossibleRewards(const CalendarEntry &entry) {
    const GameEvent &event = *entry.Event;
    std::vector<ItemModel> sum;
    if (event.Type == "piggyBank" || event.Type == "vipShop" || event.Type == "blackMarket") return sum;
    if (entry.Shop) {
        for (const ShopItemDetails &offer : entry.Shop->ShopItems)
            if (!offer.Items.empty()) Add(sum, QString::number(offer.Items.front().ID), 0);
    } else if (event.Type == "tasks") {
        for (const TasksEventTask &task : event.TasksEventTasks)
            for (const ItemModel &item : task.Items) Add(sum, item.Id, item.Amount);
    } else if (event.WheelOfFortuneData) {
        for (const WheelOfFortuneItem &item : event.WheelOfFortuneData->WheelOfFortuneItems)
            Add(sum, QString::number(item.Id), static_cast<std::uint64_t>(item.Amount));
    } else if (event.Type == "specialFort") {
        using enum GameEventComponent::LootOrigin;
        for (const int id : event.GetActionBasedPossibleLoot(KillMonster)) Add(sum, QString::number(id), 0);
    } else if (event.Type == "mightyGeneral") {
        if (const GameEvent *stage = CurrentStage(event)) AddPrizes(sum, *stage);
    } else {
        AddPrizes(sum, event);
    }
    return sum;
}

// ---- The pop-up

void UIEventCalendarPopup::Open(const CalendarEntry &entry) {
    constexpr const char *states[] = {"Announced", "Active", "Finished"};
    RequestManager::LogMetric("tapOnEventCalendarOpenPopup",
                              {{"eventType", entry.Event->Type.toStdString()},
                               {"eventTheme", Extensions::NameOf(entry.Event->EventTheme).toStdString()},
                               {"status", states[static_cast<int>(entry.State())]}});
    ScreenManager::Instance()->OpenScreen<UIEventCalendarPopup>(
        "Modal - Event Calendar Details", [entry](UIEventCalendarPopup &popup) { popup.Set(entry); }, false);
}

static QString Describe(const CalendarEntry &entry) {
    const GameEvent &event = *entry.Event;
    const bool hasRules = event.Type == "vipShop" || event.Type == "blackMarket" || event.Type == "battlePass";
    if (const QString text = entry.Shop || hasRules ? QString() : EventLook::DescriptionOf(event); !text.isEmpty())
        return text;
    return (entry.Shop ? RulesOf(*entry.Shop) : RulesOf(event)).Paragraphs.join("\n\n");
}

static QString InUtc(DateTime time) {
    const auto seconds = std::chrono::floor<std::chrono::seconds>(time.time_since_epoch());
    return QDateTime::fromSecsSinceEpoch(seconds.count(), Qt::UTC).toString("dd/MM/yyyy HH:mm");
}

void UIEventCalendarPopup::Set(const CalendarEntry &entry) {
    const GameEvent &event = *entry.Event;
    _eventIcon->setSprite(entry.Icon());
    _eventTitle->setText(EventLook::TitleOf(*entry.Event));
    _eventDurationText->setText("UTC " + InUtc(event.StartDate) + " - " + InUtc(event.FinishDate));
    _eventDescription->setText(Label::Marked(Describe(entry)));
    SetRewards(entry);
    _goToEventButton->setText(event.Type == "recharge-rewards-webshop" ? Texts::RechargeRewardsWebshopGoToButton()
                                                                       : Texts::EventCalendarGoTo());
    _goToEventButton->setDimmed(entry.IsPlanned || !event.ShowRewards);
    _goToEventButton->SetButtonActions([this, entry] { OpenEvent(entry); },
                                       [entry] {
                                           UINotification::Show(Texts::Error(),
                                                                entry.State() == GameEvent::EventState::Finished
                                                                    ? Texts::EventCalendarGoToFinishedButton()
                                                                    : Texts::EventCalendarGoToUpcomingButton(),
                                                                "error_icon");
                                       });
}

void UIEventCalendarPopup::SetRewards(const CalendarEntry &entry) {
    const std::vector<ItemModel> rewards = entry.Event->ShowRewards ? PossibleRewards(entry) : std::vector<ItemModel>();
    _eventPossibleRewardsDisclaimer->setVisible(!entry.Event->ShowRewards);
    _rewardsArea->setVisible(!entry.Event->ShowRewards || !rewards.empty());
    _items->Fill<UIDisplayAmountItem>(rewards.size(), [rewards](UIDisplayAmountItem &tile, int i) {
        const ItemModel &reward = rewards[static_cast<std::size_t>(i)];
        if (const auto item = Game::m_Items.GetItem(reward.Id.toInt()))
            tile.SetData(*item, static_cast<std::int64_t>(reward.Amount));
    });
}

void UIEventCalendarPopup::OpenEvent(const CalendarEntry &entry) {
    const GameEvent &event = *entry.Event;
    if (event.Type == "recharge-rewards-webshop")
        return Ask(this, _goToEventButton, RequestManager::GetWebShopToken(), [](Node reply) {
            Utils::OpenURL(GameSwitcherSettings::Instance().ActiveGameData().Website
                           + "?redirect=" + Utils::GetTokenQuery(ConvertJson::ToString(reply["qornToken"]["token"])));
        });
    RequestManager::LogMetric(
        "tapOnEventCalendarGoToEventButton",
        {{"eventType", event.Type.toStdString()}, {"eventTheme", Extensions::NameOf(event.EventTheme).toStdString()}});
    UIWindow::ShowClean();
    ScreenManager::Instance()->HideAll();
    if (event.IsStoreEvent())
        StoreDoors::OpenEvent(event.Type == "chainPromo" ? StoreTab::ChainPromo : StoreTab::Event);
    else
        EventDoors::OpenListed(event.Id);
}

#include "moc_UIEventCalendarPopup.cpp"
