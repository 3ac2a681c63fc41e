#include "events/window/UIEventRequirementListing.h"
#include "core/ServerClock.h"
#include "events/EventAppearance.h"
#include "events/EventCommands.h"
#include "events/EventType.h"
#include "events/window/UIUnlockEvent.h"
#include "localization/Format.h"
#include "localization/ScriptLocalization.h"
#include "map/MapObjects.h"
#include "ui/notices/WaitTogether.h"

namespace Texts = ScriptLocalization;
using Status = GameEventPrize::ClaimedStatus;

void UIEventRequirementListing::SetHeaderText(const QString &text) {
    isHeader_ = true;
    shown_ = {};
    emit changed();
    _header->Set(text);
    _prizeHolder->Fill(0, {});
    _passPrizeHolder->Fill(0, {});
}

static QString TitleOf(const UIEventRequirementListing::Step &step) {
    const std::int64_t needed = step.prize.PointsNeeded;
    const auto bold = [](std::int64_t number) { return "<b>" + Utils::FormatNumber(number) + "</b>"; };
    const EventTypeInfo &info = TypeInfoOf(step.event);
    if (info.type == EventType::Grind) return Texts::Level() + " " + bold(step.number);
    QString text = EventAppearance::TextOf(step.event, info.appearance.prize);
    if (text.contains("{MONSTER}"))
        text.replace("{MONSTER}",
                     MonsterCacheResource::GetMonsterName(static_cast<int>(needed), {}, GameManager::EventTheme));
    return text.replace("{LEVEL}", bold(needed)).replace("{POINTS}", bold(needed)).replace("{VALUE}", bold(needed + 1));
}

static void ShowItems(RowRepeater &holder, const std::vector<ItemModel> &items, const QString &lock, bool isClaimed) {
    holder.Fill<UIDisplayAmountItem>(items.size(), [=](UIDisplayAmountItem &tile, int i) {
        tile.SetData(items[static_cast<std::size_t>(i)]);
        if (!lock.isEmpty()) tile.Lock(lock);
        tile.setClaimed(isClaimed);
    });
}

void UIEventRequirementListing::Set(const Step &step, std::function<void()> onLockedPass) {
    const GameEventPrize &prize = step.prize;
    const bool hasPass = step.event.HasEventPass, isPartly = prize.Claimed == Status::PartiallyClaimed;
    const std::tuple before(isReady_, isClaimed_, hasPass_);
    isHeader_ = false;
    isReady_ = prize.CanClaim(hasPass) && !step.event.IsClaimOver();
    isClaimed_ = prize.Claimed == Status::Claimed;
    hasPass_ = hasPass && prize.HasPassItems();
    isRich_ = step.event.Is(EventType::WelcomeBack) && prize.Items.size() > 2;
    reached_ = step.reached;
    emit changed();
    const std::tuple shown(step.event.Id, prize.Id, step.kvkType);
    const bool isSame = std::exchange(shown_, shown) == shown;
    if (isSame && std::tuple(isReady_, isClaimed_, hasPass_) != before) emit jumped();
    WaitTogether(QString("prize %1 %2 of event %3").arg(prize.Id).arg(step.kvkType).arg(step.event.Id), {_button});
    _title->setText(TitleOf(step));

    std::vector<ItemModel> more = prize.SeasonPassItems;
    more.insert(more.end(), prize.WinnerItems.begin(), prize.WinnerItems.end());
    ShowItems(*_prizeHolder, prize.Items, {}, isPartly);
    ShowItems(*_passPrizeHolder, more, hasPass ? QString() : UIUnlockEvent::ExplainLock(step.event), false);
    SetProgress(step);

    const bool isLocked = isPartly && !hasPass;
    _unlockPassButton->setVisible(isLocked);
    _unlockPassButton->SetButtonActions(std::move(onLockedPass));
    _button->setVisible(!isClaimed_ && !isLocked);
    _button->setDimmed(!isReady_);
    _button->SetButtonActions([button = _button, event = step.event.Id, id = prize.Id, kvkType = step.kvkType] {
        GameManager::ClaimEventReward(event, id, kvkType, button);
    });
}

void UIEventRequirementListing::SetProgress(const Step &step) {
    const EventTypeInfo &info = TypeInfoOf(step.event);
    const std::int64_t needed = step.prize.PointsNeeded, points = std::min(step.progress.Points, needed);
    if (info.Has(EventTypeInfo::AlwaysOpen)) return _progress->Stop();
    if (!info.Has(EventTypeInfo::CountsDays)) {
        const double whole = static_cast<double>(std::max<std::int64_t>(1, needed));
        const double percent = step.prize.Claimed != Status::Unavailable || points == needed
                                   ? 100
                                   : std::floor(1000 * static_cast<double>(points) / whole) / 10;
        return _progress->Stop(Texts::DailyTasksProgress() + ": "
                               + Utils::FormatNumberDecimal(percent, Utils::IsInteger(percent) ? 0 : 1) + "%");
    }
    // Days pass by themselves: show the time left.
    const DateTime opening = step.event.StartDate + std::chrono::days(needed);
    const TimeSpan left = opening - Game::ServerNow();
    if (isReady_ || isClaimed_ || left <= TimeSpan(0)) return _progress->Stop();
    if (left >= std::chrono::days(1))
        return _progress->Stop(Texts::EventWaitButton().replace("{AMOUNT}", Utils::FormatNumber(needed - points)));
    _progress->CountTo(opening);
}

#include "moc_UIEventRequirementListing.cpp"
