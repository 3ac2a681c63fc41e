#include "events/savings/UIWindowPiggyBankEvent.h"
#include "core/ServerClock.h"
#include "events/EventAppearance.h"
#include "events/EventChangeEvents.h"
#include "events/EventRewards.h"
#include "events/EventTimes.h"
#include "events/window/UIModalEventHowToScorePoints.h"
#include "localization/Format.h"
#include "localization/ScriptLocalization.h"
#include "platform/RewardedVideo.h"
#include "state/Game.h"
#include "state/User.h"
#include "store/StoreEvents.h"
#include "store/VideoAds.h"
#include "store/catalog/StoreProductDisplay.h"
#include "store/purchase/Purchases.h"
#include "ui/framework/ScreenManager.h"
#include "ui/notices/UINotification.h"
#include "ui/notices/UITooltip.h"

static const ScreenAsset asset("Piggybank Event Window", "Client/Events/UIWindowPiggyBankEvent.qml");

namespace Texts = ScriptLocalization;

void UIWindowPiggyBankEvent::Open(int eventId) {
    ScreenManager::Instance()->OpenScreen<UIWindowPiggyBankEvent>("Piggybank Event Window",
                                                                  [eventId](UIWindowPiggyBankEvent &window) {
                                                                      window.eventId_ = eventId;
                                                                      if (window.IsActive()) window.Set();
                                                                  });
}

const GameEvent *UIWindowPiggyBankEvent::Bank() const {
    return Game::FindEvent([this](const GameEvent &event) {
        return event.Is(EventType::PiggyBank) && !event.IsClaimOver() && (eventId_ == 0 || event.Id == eventId_);
    });
}

void UIWindowPiggyBankEvent::Awake() {
    _infoButton->SetButtonActions([this] {
        if (const GameEvent *event = Bank()) UIModalEventHowToScorePoints::Open(event->Id);
    });
}

void UIWindowPiggyBankEvent::OnEnable() {
    shownStage_.reset();
    KeepFresh([this] { Set(); }, GameManager::UpdateEventPoints, GameManager::UpdateStorePacks,
              RewardedVideo::isAvailable);
    WhileActive(RewardedVideo::Rewarded.Subscribe([this] { // the coins are on their way
        nextVideo_.Cancel();
        Set();
    }));
    if (std::exchange(GameManager::hasSeenPiggyWindow, true)) return;
    GameManager::UpdateEventPoints(); // updates the badges
}

// The piggy bank wears a hat for players of the South, except in seasons with colours of their own.
static QString PictureOf(EventTheme theme) {
    using enum EventTheme;
    const bool isFeast = theme == Halloween || theme == ThanksGiving || theme == stPatrick || theme == fourthofjuly;
    return Game::m_User->PlayerSide == PlayerSide::South && !isFeast ? "piggybank_grey_hat" : "piggy_bank";
}

static QString Describe(const PiggyBankStage &stage, bool isOver) {
    if (isOver)
        return stage.CanBeOpened() ? Texts::PiggyBankGenericDescriptionFinishedState()
                                   : Texts::EventCalendarGoToFinishedButton();
    return stage.IsFinishedEarly ? Texts::PiggyBankGenericDescriptionCollectState()
           : stage.IsFull()      ? Texts::PiggyBankGenericDescriptionFull()
           : stage.CanBeOpened() ? Texts::PiggyBankGenericDescription75to99()
                                 : Texts::PiggyBankGenericDescriptionLessThan75().replace(
                                     "{TRESHOLD_75}", Utils::FormatNumberKilo(stage.FirstMilestone));
}

// What the player can buy with it, or will be able to.
static QString DescribeContents(const PiggyBankStage &stage, bool isOver) {
    const IAPStoreProduct *pack = Game::FindStorePack(stage.PackId);
    if (!pack || stage.IsFinishedEarly || (isOver && !stage.CanBeOpened())) return {};
    QStringList names;
    for (const StoreProductDisplay &row : IAPStoreProductFormatter::ProductOffering(*pack))
        names += row.GetCountedName();
    return "\n" + Texts::PacksReceiveGold() + " " + names.join(Texts::ListSeparator());
}

void UIWindowPiggyBankEvent::Set() {
    const GameEvent *event = Bank();
    if (!event && IsShown()) {
        UINotification::ShowFailure(Texts::Notice(), Texts::EventCalendarGoToFinishedButton());
        return Close();
    }
    if (!event || !event->SoloDetails) return;
    const PiggyBankStage stage(*event->SoloDetails);
    const bool isOver = event->State() == GameEvent::EventState::Finished;
    _title->setText(
        Texts::PiggyBankGenericTitle().replace("{STAGE}", QString("%1/%2").arg(stage.Stage).arg(stage.Stages)));
    _description->setText(Describe(stage, isOver) + DescribeContents(stage, isOver));
    const int level = event->SoloDetails->PiggyBankLevel;
    _coinBar->ShowProgress(static_cast<std::size_t>(event->Id), level,
                           stage.IsFinishedEarly || stage.SecondMilestone < 1
                               ? 1
                               : static_cast<double>(stage.Points) / static_cast<double>(stage.SecondMilestone));
    _coinAmount->setText(stage.IsFinishedEarly ? Texts::MaxButton() : Utils::FormatNumberKilo(stage.Points));
    _firstMilestone->setText(Utils::FormatNumberKilo(stage.FirstMilestone));
    _secondMilestone->setText(Utils::FormatNumberKilo(stage.SecondMilestone));
    _bank->setSprite(PictureOf(event->EventTheme));
    _bank->setGray(isOver || stage.IsFinishedEarly);
    const QString season = EventAppearance::PictureOfSeason(event->EventTheme);
    _background->setSprite(season.isEmpty() ? "header_castle" : season);
    if (const auto before = std::exchange(shownStage_, level); before && level > *before)
        _glory->Shine(3); // it has been opened
    else if (before && stage.CanBeOpened() && !isReady_)
        _glory->Shine();
    isReady_ = stage.CanBeOpened();
    emit readyChanged();
    DisplayTimer(*event);
    SetOpenButton(*event, stage);
    SetShakeButton(*event, event->IsRunning() && !stage.IsFinishedEarly);
}

void UIWindowPiggyBankEvent::DisplayTimer(const GameEvent &event) {
    if (event.State() == GameEvent::EventState::Finished && !isReady_) return _timer->Stop(); // nothing to claim
    ShowTimes(*_timer, event, [this] { Set(); });
}

void UIWindowPiggyBankEvent::SetOpenButton(const GameEvent &event, const PiggyBankStage &stage) {
    const IAPStoreProduct *pack = Game::FindStorePack(stage.PackId);
    _openButton->setVisible(!stage.IsFinishedEarly);
    _price->setText(PriceTag(pack));
    if (stage.CanBeOpened()) return GameManager::SetBuyButton(_openButton, stage.PackId);
    _openButton->setDimmed(true);
    const QString reason = event.State() == GameEvent::EventState::Finished
                               ? Texts::EventCalendarGoToFinishedButton()
                               : Texts::PiggyBankGenericOpenTooltipLessThan75();
    _openButton->SetButtonActions({}, [this, reason] { UITooltip::Show(*_openButton, reason, {}); });
}

void UIWindowPiggyBankEvent::SetShakeButton(const GameEvent &event, bool takesCoins) {
    const GameEventComponent &details = *event.SoloDetails;
    const DateTime next = details.LastAdViewedAtTimestamp + std::chrono::seconds(details.VideoAdsTimerSeconds);
    const bool hasVideo = RewardedVideo::isAvailable && takesCoins;
    _shakeButton->setVisible(hasVideo);
    _shakeButton->setEnabled(next <= Game::ServerNow() && !RewardedAdsHandler::IsRewardOnItsWay(event.Id));
    _shakeButton->SetButtonActions([this, id = event.Id] {
        _shakeButton->setEnabled(false);
        constexpr double pause = 5; // seconds; nobody tells the game that the player has stopped the video
        nextVideo_ = FrameLoop::After(pause, [this] { Set(); });
        RewardedAdsHandler::ShowEventVideoAd(id, EventType::PiggyBank);
    });
    if (!hasVideo || next <= Game::ServerNow()) return _shakeCooldown->Stop();
    _shakeCooldown->CountTo(
        next, [this] { Set(); },
        [](int seconds) { return Texts::PiggyBankShakeButtonCooldownTime() + " " + Utils::FormatTime(seconds); });
}

#include "moc_UIWindowPiggyBankEvent.cpp"
