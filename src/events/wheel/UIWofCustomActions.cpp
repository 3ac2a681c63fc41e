#include "events/wheel/UIWofCustomActions.h"
#include "core/device/HapticsManager.h"
#include "core/device/SoundManager.h"
#include "events/EventAppearance.h"
#include "events/EventChangeEvents.h"
#include "events/EventCommands.h"
#include "events/EventDoors.h"
#include "events/UIEventPrizeChests.h"
#include "events/wheel/WheelCommands.h"
#include "items/ItemDoors.h"
#include "items/ItemRewards.h"
#include "localization/Format.h"
#include "localization/ScriptLocalization.h"
#include "platform/Tween.h"
#include "store/Spending.h"
#include "ui/controls/ScrollList.h"
#include "ui/framework/OpenScreens.h"
#include "ui/notices/Ask.h"
#include "ui/notices/UIWindowGeneralPopupTimer.h"
#include "ui/notices/WaitTogether.h"
#include <QRandomGenerator>

static const EventContent content(EventType::WheelOfFortune, "Client/Events/UIWofCustomActions.qml");

namespace Texts = ScriptLocalization;
using RequestManager::SpinType;

static constexpr double part = 360. / UIWofCustomActions::segments;

static void SetItem(UIDisplayAmountItem &tile, const WheelOfFortuneItem *prize) {
    tile.setVisible(prize);
    if (prize) tile.SetData(ItemModel{QString::number(prize->Id), static_cast<std::uint64_t>(prize->Amount)});
}

void UIWofCustomActions::Awake() {
    _spinButton->SetButtonActions([this] { SpinOnce(); });
    _spin5XButton->SetButtonActions([this] { Spin5XTimes(); });
    _refreshWheelButton->SetButtonActions([this] { AskForOtherPrizes(); });
    _endSpinsButton->SetButtonActions([this] { EndSpins(); });
    _infoButton->SetButtonActions([this] {
        RequestManager::LogMetric("tapWheelOfFortuneWindowInfoButton");
        if (const GameEvent *event = Event()) EventDoors::OpenHowItWorks(*event);
    });
}

void UIWofCustomActions::OnEnable() {
    _overlay->setVisible(false);
    SetState(State::Idle); // the player may have left while the wheel was turning
    Turn(0);
}

// If the player leaves while the wheel is turning, a notice lists the prizes.
void UIWofCustomActions::OnDisable() {
    spins_.StopAll();
    if (!rewards_.empty()) ItemRewards::ShowNotice(std::exchange(rewards_, {}));
    state_ = State::Idle;
}

GameEvent *UIWofCustomActions::Event() const { return Game::FindEvent(eventId_); }

void UIWofCustomActions::Set(const GameEvent &event) {
    eventId_ = event.Id;
    WaitTogether(QString("wheel %1").arg(event.Id), {_spinButton, _spin5XButton, _refreshWheelButton});
    _chests->Set(event, "tapWheelOfFortuneEventPrizeClaimButton");
    _background->setSprite(EventAppearance::PictureOfSeason(event.EventTheme));
    if (!event.WheelOfFortuneData) return;
    if (state_ != State::Spinning) SetWheel(*event.WheelOfFortuneData);
    SetSpins(event);
}

// ---- Display

void UIWofCustomActions::SetWheel(const WheelOfFortuneData &wheel) {
    _wheelSegments->Fill<UIDisplayAmountItem>(segments, [&wheel](UIDisplayAmountItem &tile, int i) {
        const auto prize = std::ranges::find(wheel.WheelOfFortuneItems, i + 1, &WheelOfFortuneItem::SlotId);
        SetItem(tile, prize == wheel.WheelOfFortuneItems.end() ? nullptr : &*prize);
    });
}

void UIWofCustomActions::SetSpins(const GameEvent &event) {
    const WheelOfFortuneSpins &spins = event.WheelOfFortuneData->Spins;
    const bool isFree = spins.FreeSpins > 0, isCheaper = !isFree && spins.DiscountSpins > 0;
    const double saved = 100 - 100 * static_cast<double>(spins.DiscountValue);
    _spinBannerText->setText(isCheaper && saved > 0 ? Utils::FormatNumber(std::lround(saved)) + "%" : QString());
    _spinButton->setKind(isFree ? Button::Green : Button::Gold);
    _spinCoin->setSprite(isFree ? "" : "gold_l");
    _spinCost->setText(isFree ? Texts::Free() : Utils::FormatNumber(isCheaper ? spins.DiscountCost() : spins.SpinCost));
    _spin5xCost->setText(Utils::FormatNumber(spins.FiveSpinCost));
    _todayChancesText->setText(Texts::WheelOfFortuneTodayChances()
                               + QString(": %1 / %2").arg(spins.AmountOfSpinsForToday).arg(spins.mostADay));
    const bool canTurn = state_ == State::Idle && event.State() == GameEvent::EventState::Active;
    _spinButton->setEnabled(canTurn && spins.AmountOfSpinsForToday >= 1);
    _spin5XButton->setEnabled(canTurn && spins.AmountOfSpinsForToday >= 5);
    _refreshWheelButton->setEnabled(canTurn);
    _skipAnimationToggle->setEnabled(state_ == State::Idle);
}

void UIWofCustomActions::SetState(State state) {
    state_ = state;
    _endSpinsButton->setVisible(state == State::Spinning);
    if (const GameEvent *event = Event(); event && event->WheelOfFortuneData) SetSpins(*event);
}

// The panel may show the wheel of another event by the time the servers reply.
bool UIWofCustomActions::IsWaitingFor(int eventId) const { return state_ == State::Waiting && eventId_ == eventId; }

// ---- Spinning

static void LogSpin(const char *metric, const char *type, bool skipsAnimation) {
    RequestManager::LogMetric(metric, {{"spinType", type}, {"skipAnimation", skipsAnimation ? "true" : "false"}});
}

void UIWofCustomActions::SpinOnce() {
    const GameEvent *event = Event();
    if (!event || !event->WheelOfFortuneData) return;
    const WheelOfFortuneSpins &spins = event->WheelOfFortuneData->Spins;
    const SpinType type = spins.FreeSpins > 0       ? SpinType::Free
                          : spins.DiscountSpins > 0 ? SpinType::Discount
                                                    : SpinType::Normal;
    constexpr const char *names[] = {"Free", "Discount", "Normal"};
    LogSpin("tapWheelOfFortuneSpinButton", names[static_cast<int>(type)], _skipAnimationToggle->isOn());
    const int cost = type == SpinType::Free ? 0 : type == SpinType::Discount ? spins.DiscountCost() : spins.SpinCost;
    if (GameManager::CheckIfEnoughGoldAvailable(cost)) SpinWheel(type, cost);
}

void UIWofCustomActions::Spin5XTimes() {
    const GameEvent *event = Event();
    if (!event || !event->WheelOfFortuneData) return;
    LogSpin("tapWheelOfFortuneSpinMultipleButton", "FiveSpin", _skipAnimationToggle->isOn());
    const int cost = event->WheelOfFortuneData->Spins.FiveSpinCost;
    if (GameManager::CheckIfEnoughGoldAvailable(cost)) SpinWheel(SpinType::FiveSpin, cost);
}

// If the player has left the wheel before the servers reply, a notice lists the prizes.
Routine<> UIWofCustomActions::IAskForPrizes(QPointer<UIWofCustomActions> panel, int eventId, SpinType type, int cost) {
    Response response;
    {
        const Waiting waiting(type == SpinType::FiveSpin ? panel->_spin5XButton : panel->_spinButton);
        response = co_await GameManager::ForGold(cost, GameManager::SpinWheel(eventId, type));
    }
    std::vector<WheelOfFortuneItem> prizes;
    if (response.IsOk()) Fields{response.Message()}("rewards", prizes);
    std::vector<ItemModel> rewards;
    for (const WheelOfFortuneItem &prize : prizes)
        rewards.push_back({QString::number(prize.Id), static_cast<std::uint64_t>(prize.Amount), 0});
    if (!panel || !panel->IsWaitingFor(eventId)) co_return ItemRewards::ShowNotice(rewards);
    panel->rewards_ = std::move(rewards);
    if (panel->_skipAnimationToggle->isOn()) co_return panel->EndSpins();
    panel->spins_.Start(panel->SpinFor(std::move(prizes)));
}

void UIWofCustomActions::SpinWheel(SpinType type, int cost) {
    SetState(State::Waiting);
    ::StartRoutine(IAskForPrizes(this, eventId_, type, cost));
}

Routine<> UIWofCustomActions::SpinFor(std::vector<WheelOfFortuneItem> prizes) {
    SetState(State::Spinning);
    for (const WheelOfFortuneItem &prize : prizes) co_await Spin(prize);
    EndSpins();
}

// Shows all prizes, also those for which the wheel hasn't turned yet.
void UIWofCustomActions::EndSpins() {
    spins_.StopAll();
    _overlay->setVisible(false);
    SetState(State::Idle);
    Turn(angle_);                                      // lets the hand fall back
    if (const GameEvent *event = Event()) Set(*event); // the wheel may have been replaced meanwhile
    ShowRewards();
}

void UIWofCustomActions::Turn(double angle, double whirl) {
    angle_ = angle;
    _wheel->setRotation(angle);
    _whirl->setOpacity(whirl);
    // Each peg between two segments lifts the hand, which then falls back.
    const double passed = std::fmod(angle + part / 2, part) / part;
    _hand->setRotation(state_ == State::Spinning ? -18 * std::max(0., 1 - passed / 0.4) : 0);
}

// Slows down while the fields are blurred, so that the last two creep past the hand.
static QEasingCurve Roll() {
    QEasingCurve roll(QEasingCurve::BezierSpline);
    roll.addCubicBezierSegment({0.3, 0}, {0.2, 0.9554}, {0.65, 0.9875});
    roll.addCubicBezierSegment({0.7667, 0.9958}, {0.8833, 1}, {1, 1});
    return roll;
}

Routine<> UIWofCustomActions::Spin(WheelOfFortuneItem item) {
    const double seconds = QRandomGenerator::global()->bounded(4, 6), from = std::fmod(angle_, 360);
    const double to = seconds * 5 * 360 - (item.SlotId - 1) * part;
    co_await Tween(seconds, Roll(), [this, from, to](double done) {
        const double angle = from + (to - from) * done;
        if (std::floor(angle / part + 0.5) != std::floor(angle_ / part + 0.5)) SoundManager::PlayWheelSegmentSound();
        // Sharp only near its rest: more than three flashes a second can cause a seizure.
        Turn(angle, std::clamp(std::min(angle - from, to - angle) / 47 - 1, 0., 1.));
    });
    HapticsManager::SuccessHaptics();
    SetItem(*_overlayItem, &item);
    _overlay->setVisible(true);
    constexpr int rare = 5; // percent
    const GameEvent *event = Event();
    const int *chance = event && event->WheelOfFortuneData
                            ? event->WheelOfFortuneData->WheelOfFortuneChances.Find(item.SlotId)
                            : nullptr;
    if (chance && *chance <= rare) _glory->Shine();
    co_await Tween(0.3, QEasingCurve::OutBack, [this](double done) { _overlay->setScale(0.4 + 0.6 * done); });
    co_await Seconds(0.7);
    _overlay->setVisible(false);
}

void UIWofCustomActions::ShowRewards() {
    if (rewards_.empty()) return;
    GameManager::OnEventPrizeWon(eventId_);
    const auto rewards = std::exchange(rewards_, {});
    IsInFront(*this) ? ItemDoors::ShowRewards(rewards, ItemDoors::RewardSource::Event)
                     : ItemRewards::ShowNotice(rewards);
}

// ---- Replacing the prizes

void UIWofCustomActions::AskForOtherPrizes() {
    const GameEvent *event = Event();
    if (!event || !event->WheelOfFortuneData) return;
    const int cost = event->WheelOfFortuneData->RefreshCost;
    RequestManager::LogMetric("tapWheelOfFortuneRefreshButton");
    const auto isOffered = [id = eventId_, cost] {
        const GameEvent *now = Game::FindEvent(id);
        return now && now->IsRunning() && now->WheelOfFortuneData && now->WheelOfFortuneData->RefreshCost == cost;
    };
    auto *question = UIWindowGeneralPopupTimer::ShowGeneralTimer(
        [panel = QPointer(this), cost] {
            RequestManager::LogMetric("tapWheelOfFortuneRefreshButtonConfirmAction", {{"refreshCost", cost}});
            if (!panel || !GameManager::CheckIfEnoughGoldAvailable(cost)) return;
            panel->SetState(State::Waiting);
            ::StartRoutine(IRefreshWheel(panel, panel->eventId_, cost));
        },
        [cost] {
            RequestManager::LogMetric("tapWheelOfFortuneRefreshButtonCancelAction", {{"refreshCost", cost}});
        },
        Texts::WheelOfFortuneRefreshWheel(),
        cost < 1 ? Texts::WheelOfFortuneRefreshWheelDescriptionFree()
                 : Texts::WheelOfFortuneRefreshWheelDescriptionCost().replace("{AMOUNT}", Utils::FormatNumber(cost)));
    question->DependOn(Premise(isOffered, GameManager::UpdateEventPoints));
}

Routine<> UIWofCustomActions::IRefreshWheel(QPointer<UIWofCustomActions> panel, int eventId, int cost) {
    bool isOther = false;
    {
        const Waiting waiting(panel->_refreshWheelButton);
        isOther = (co_await GameManager::ForGold(cost, GameManager::RefreshWheel(eventId))).IsOk();
    }
    if (!panel || !panel->IsWaitingFor(eventId)) co_return;
    panel->SetState(State::Idle);
    if (isOther) panel->StartRoutine(panel->ShowOtherPrizes());
}

Routine<> UIWofCustomActions::ShowOtherPrizes() {
    if (const GameEvent *event = Event()) Set(*event);
    co_await Tween(0.6, QEasingCurve::OutBack, [this](double done) { _wheel->setScale(0.8 + 0.2 * done); });
}

#include "moc_UIWofCustomActions.cpp"
