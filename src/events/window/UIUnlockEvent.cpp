#include "events/window/UIUnlockEvent.h"
#include "events/EventChangeEvents.h"
#include "events/EventCommands.h"
#include "items/Payment.h"
#include "localization/Format.h"
#include "localization/Localization.h"
#include "localization/ScriptLocalization.h"
#include "platform/Tween.h"
#include "store/Spending.h"
#include "store/StoreDoors.h"
#include "store/StoreOffers.h"
#include "ui/notices/Ask.h"
#include "ui/notices/WaitTogether.h"

namespace Texts = ScriptLocalization;

// After the event, the pass adds only to the prizes that the player has reached.
bool UIUnlockEvent::IsOffered(const GameEvent &event) {
    const bool isOver = event.State() == GameEvent::EventState::Finished;
    const auto canBeWon = [isOver](const GameEventPrize &prize) {
        return prize.HasPassItems() && (!isOver || prize.Claimed != GameEventPrize::ClaimedStatus::Unavailable);
    };
    return event.GameEventScope == GameEvent::EventScope::UserEvent && !event.HasEventPass
           && (event.Is(EventType::Grind) || event.Is(EventType::BattlePass)) && event.SoloDetails
           && std::ranges::any_of(event.SoloDetails->Rewards, canBeWon);
}

static QString SeasonOf(EventTheme theme) {
    return theme == EventTheme::ThanksGiving ? "ThanksGiving"
           : theme == EventTheme::stPatrick  ? "stPatrick"
           : theme == EventTheme::gettysburg ? "Gettysburg"
                                             : "Easter";
}

static QString GrindText(const GameEvent &event, const char *part) {
    return Localization::Text("Grind" + SeasonOf(event.EventTheme) + part);
}

QString UIUnlockEvent::ExplainLock(const GameEvent &event) {
    return event.Is(EventType::Grind) ? GrindText(event, "UnlockDescription") : Texts::BattlePassUnlockDescription();
}

void UIUnlockEvent::Set(const GameEvent &event) {
    const bool isAnother = std::exchange(eventId_, event.Id) != event.Id;
    WaitTogether(QString("pass of event %1").arg(event.Id), {_unlockButton});
    isForGold_ = event.Is(EventType::Grind);
    emit changed();
    _titleLabel->setText(isForGold_ ? GrindText(event, "UnlockTitle") : Texts::BattlePassUnlockTitle());
    _descriptionLabel->setText(isForGold_ ? ExplainLock(event) : Texts::BattlePassUnlockMainDescription());
    _priceLabel->setText(isForGold_ ? Utils::FormatNumber(event.EventPassCost)
                                    : PriceTag(Game::FindStorePack(event.BattlePassPackId)));
    _unlockButton->SetButtonActions([this] { isForGold_ ? UnlockPremiumPrizes() : ShowBattlePassModal(); });
    if (isAnother) AnimateUnlockButton();
}

void UIUnlockEvent::AnimateUnlockButton() {
    pulse_.StopAll();
    pulse_.Start(IPulse());
}

Routine<> UIUnlockEvent::IPulse() {
    co_await Seconds(0.5);
    co_await Tween(0.5, QEasingCurve::OutCirc,
                   [this](double t) { _unlockButton->setScale(1 + 0.2 * (1 - t) * std::sin(10 * M_PI * t)); });
    _unlockButton->setScale(1);
}

void UIUnlockEvent::UnlockPremiumPrizes() {
    const GameEvent *event = Game::FindEvent(eventId_);
    if (!event || event->HasEventPass) return;
    const auto isAsOffered = [id = eventId_, cost = event->EventPassCost] {
        const GameEvent *now = Game::FindEvent(id);
        return now && !now->IsClaimOver() && IsOffered(*now) && now->EventPassCost == cost;
    };
    GameManager::Pay(
        GameManager::Currency::Gold, event->EventPassCost,
        [id = eventId_, cost = event->EventPassCost, button = QPointer(_unlockButton)] {
            Ask(button, GameManager::ForGold(cost, GameManager::BuyEventSeasonPass(id)));
        },
        Premise(isAsOffered, GameManager::UpdateEventPoints, GameManager::OnUnlockEventPassAction));
}

// The best items of the pass: those of its last two prizes, without duplicates.
static std::vector<ItemModel> GetHighestRewards(const GameEvent &event) {
    std::vector<ItemModel> best;
    if (!event.SoloDetails) return best;
    const auto &prizes = event.SoloDetails->Rewards;
    for (auto prize = prizes.rbegin(); prize != prizes.rend() && prize - prizes.rbegin() < 2; ++prize)
        for (const ItemModel &item : prize->SeasonPassItems)
            if (!std::ranges::count(best, item.Id, &ItemModel::Id)) best.push_back(item);
    return best;
}

void UIUnlockEvent::ShowBattlePassModal() {
    const GameEvent *event = Game::FindEvent(eventId_);
    if (!event) return;
    StoreDoors::BuyEventPass(GetHighestRewards(*event), event->BattlePassPackId);
}

#include "moc_UIUnlockEvent.cpp"
