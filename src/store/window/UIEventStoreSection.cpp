#include "store/window/UIEventStoreSection.h"
#include "core/utils/Text.h"
#include "events/EventAppearance.h"
#include "events/EventChangeEvents.h"
#include "items/ItemRewards.h"
#include "localization/Format.h"
#include "localization/ScriptLocalization.h"
#include "store/StoreDoors.h"
#include "store/StoreEvents.h"
#include "store/StoreGameEvents.h"
#include "store/StoreOffers.h"
#include "ui/notices/UINotification.h"

static const RegisteredSection section(StoreTab::Event, 0, "GoldRush", "NewShopTabEventRecharge",
                                       "Client/Store/UIEventStoreSection.qml");

namespace Texts = ScriptLocalization;
using enum GameEventPrize::ClaimedStatus;

namespace {

using Text = QString (*)();

// Texts have two versions: for events that count gold, and for those that count any pack.
QString TextFor(const GameEvent &rush, Text gold, Text anyPack) {
    return (rush.GoldRushBuyPacksEventType ? anyPack : gold)();
}

const GameEventPrize &ChestOf(const GameEvent &rush, int day) {
    return rush.SoloDetails->Rewards[static_cast<std::size_t>(day - 1)];
}

bool IsOver(const GameEvent &rush) { return rush.State() == GameEvent::EventState::Finished; } // except for claims

// Today's purchases don't open the chests of later days.
GameEventPrize::ClaimedStatus StateOf(const GameEvent &rush, int day) {
    const auto state = ChestOf(rush, day).Claimed;
    return state == Available && day > rush.CurrentPrizeId ? Unavailable : state;
}

QString DescribeToday(const GameEvent &rush) {
    const GameEventPrize &chest = ChestOf(rush, rush.CurrentPrizeId);
    switch (StateOf(rush, rush.CurrentPrizeId)) {
    case Unavailable:
        if (rush.GoldRushBuyPacksEventType && chest.PointsNeeded > 1) // one pack isn't enough
            return QString("%1 (%2/%3)")
                .arg(Texts::RechargeRewardsCurrentDescriptionInProgressAnyPack())
                .arg(rush.SoloDetails->Points)
                .arg(chest.PointsNeeded);
        if (!rush.GoldRushBuyPacksEventType && !chest.GoldValue) return Texts::RechargeRewardsCurrentChestTooltip();
        return TextFor(rush, Texts::RechargeRewardsCurrentChestDescriptionInProgress,
                       Texts::RechargeRewardsCurrentDescriptionInProgressAnyPack)
            .replace("{GOLD_RECHARGED}", Utils::FormatNumber(rush.SoloDetails->Points))
            .replace("{GOLD_REMAINING}",
                     Utils::FormatNumber(std::max<std::int64_t>(0, chest.PointsNeeded - rush.SoloDetails->Points)))
            .replace("{CHEST_VALUE}", Utils::FormatNumber(chest.GoldValue));
    case Available:
        return TextFor(rush, Texts::RechargeRewardsCurrentChestDescriptionCompleted,
                       Texts::RechargeRewardsCurrentDescriptionCompletedAnyPack);
    default:
        return TextFor(rush, Texts::RechargeRewardsCompletedChestTooltip,
                       Texts::RechargeRewardsCompletedTooltipAnyPack);
    }
}

void Open(const GameEvent &rush, int day, Button *button) {
    StoreGameEvents::Claim(rush, ChestOf(rush, day), button,
                           [items = ChestOf(rush, day).Items] { ItemRewards::ShowNotice(items); });
}

void ExplainWhyNot(const GameEvent &rush, int day) {
    const QString why =
        StateOf(rush, day) != Unavailable
            ? TextFor(rush, Texts::RechargeRewardsCompletedChestTooltip, Texts::RechargeRewardsCompletedTooltipAnyPack)
        : IsOver(rush) ? Texts::ExpiredGoldGift()
        : day <= rush.CurrentPrizeId
            ? TextFor(rush, Texts::RechargeRewardsCurrentChestTooltip, Texts::RechargeRewardsCurrentTooltipAnyPack)
            : TextFor(rush, Texts::RechargeRewardsNextChestTooltip, Texts::RechargeRewardsNextTooltipAnyPack);
    const QString title =
        TextFor(rush, Texts::RechargeRewardsChestTooltipTitle, Texts::RechargeRewardsChestTooltipTitleAnyPack);
    UINotification::ShowFailure(QString(title).replace("{DAY}", QString::number(day)), why);
}

QString NameOfDay(int day) { return Texts::EventMilestone().replace("{VALUE}", QString::number(day)); }

} // namespace

void UIComponentStoreEventRewardRow::Set(const GameEvent &rush, int day) {
    const auto state = StateOf(rush, day);
    const bool isToday = day == rush.CurrentPrizeId && !IsOver(rush);
    _day->setText(NameOfDay(day));
    _description->setText(isToday ? DescribeToday(rush) : QString());
    ItemRewards::Show(*_items, ChestOf(rush, day).Items);
    _chest->setIcon(QString("dailytask_threshold_%1%2")
                        .arg(std::min(20 * day, 100))
                        .arg(state == Claimed || state == PartiallyClaimed ? "_open" : ""));
    _glow->setVisible(state == Available);
    setOpacity(isToday || state == Available ? 1 : 0.75);
    StoreGameEvents::SetOrder(_chest, rush, ChestOf(rush, day));
    _chest->SetButtonActions(
        [this, rush, day, state] { state == Available ? Open(rush, day, _chest) : ExplainWhyNot(rush, day); });
}

void UIEventStoreSection::Awake() {
    _buyButton->SetButtonActions([] {
        const bool hasOffers = GameManager::IsStoreTabFilled(StoreTab::Promos);
        StoreDoors::OpenSection(hasOffers ? StoreSection::Promos : StoreSection::GoldPacks);
    });
}

void UIEventStoreSection::OnEnable() {
    shownEvent_ = 0;
    KeepFresh([this] { RefreshPacks(); }, GameManager::UpdateStorePacks, GameManager::UpdateEventPoints);
}

void UIEventStoreSection::RefreshPacks() {
    const GameEvent *rush = StoreGameEvents::FindUntilClaimOver(EventType::RechargeRewards);
    if (!rush) return _scroller->Fill(0, {});
    const auto &chests = rush->SoloDetails->Rewards;
    const bool hasToday = rush->CurrentPrizeId >= 1 && std::cmp_less_equal(rush->CurrentPrizeId, chests.size());
    _background->setSprite("gold-rush-" + TermOf(rush->EventTheme));
    _title->setText(EventAppearance::TitleOf(*rush));
    _description->setText(
        TextFor(*rush, Texts::RechargeRewardsDescription, Texts::RechargeRewardsDescriptionAnyPack)
            .replace("{GOLD_TARGET}",
                     Utils::FormatNumber(hasToday ? ChestOf(*rush, rush->CurrentPrizeId).PointsNeeded : 0)));
    StoreGameEvents::ShowTimeLeft(*_timeLeft, *rush);
    _scroller->Fill<UIComponentStoreEventRewardRow>(
        chests.size(), [event = *rush](UIComponentStoreEventRewardRow &row, int i) { row.Set(event, i + 1); });
    if (std::exchange(shownEvent_, rush->Id) != rush->Id) _scroller->CenterOnItem(rush->CurrentPrizeId - 1);
    ShowButtons(*rush);
}

void UIEventStoreSection::ShowButtons(const GameEvent &rush) {
    int waiting = 0;
    for (int day = 1; std::cmp_less_equal(day, rush.SoloDetails->Rewards.size()); ++day)
        if (StateOf(rush, day) == Available) waiting = day;
    const int today = rush.CurrentPrizeId;
    const bool hasToday = today >= 1 && std::cmp_less_equal(today, rush.SoloDetails->Rewards.size());
    _buyButton->setVisible(!waiting && !IsOver(rush));
    _buyButton->setEnabled(!hasToday || StateOf(rush, today) != Claimed); // otherwise today has no more rewards
    _buyButton->setText(TextFor(rush, Texts::RechargeRewardsButton, Texts::RechargeRewardsButtonAnyPack));
    _claimButton->setVisible(waiting);
    if (!waiting) return;
    _claimButton->setText(Texts::EventClaimButton() + ": " + NameOfDay(waiting));
    StoreGameEvents::SetOrder(_claimButton, rush, ChestOf(rush, waiting));
    _claimButton->SetButtonActions([this, rush, waiting] { Open(rush, waiting, _claimButton); });
}

#include "moc_UIEventStoreSection.cpp"
