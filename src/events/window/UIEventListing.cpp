#include "events/window/UIEventListing.h"
#include "ava/details/UIComponentAvAStatus.h"
#include "core/utils/Enums.h"
#include "events/EventAppearance.h"
#include "events/EventCommands.h"
#include "events/EventDoors.h"
#include "events/EventRewards.h"
#include "events/EventTimes.h"
#include "localization/Format.h"
#include "localization/Localization.h"
#include "localization/ScriptLocalization.h"

namespace Texts = ScriptLocalization;
using State = GameEvent::EventState;

// Whether players see how long they can claim the prizes after the event.
static bool HasClaimTime(const GameEvent &event) {
    using enum EventType;
    constexpr EventType without[] = {SpecialFort, Permanent, Immigrate, BlackMarket, VipShop};
    return !IsShop(TypeOf(event)) && !std::ranges::count(without, TypeOf(event)) && !IsForNewPlayers(event);
}

void UIEventListing::Set(const GameEvent &event, bool isDetailsView, std::function<void()> onNewState) {
    isNew_ = !isDetailsView && event.State() != State::Finished && !GameManager::IsEventSeen(event.Id);
    isOver_ = event.State() == State::Finished;
    hasRankingPrize_ = event.HasLeaderboardPrize()
                       || std::ranges::any_of(event.Stages(), [](auto *stage) { return stage->HasLeaderboardPrize(); });
    emit changed();
    const int waiting = Game::CountNotificationsOf(event);
    const bool isGray = isOver_ && waiting == 0;
    _background->setSprite(EventAppearance::PictureOf(event));
    _background->setGray(isGray);
    _name->setText(EventAppearance::TitleOf(event));
    // The background shows the event type, except for shops in a season, which need the icon.
    const bool isTold =
        !IsShop(TypeOf(event)) || EventAppearance::PictureOf(event) == EventAppearance::PictureOfType(event);
    _typeIcon->setSprite(isTold ? QString() : EventAppearance::IconOf(event));
    _typeIcon->setGray(isGray);
    QStringList category{EventAppearance::CategoryOf(event), EventAppearance::DifficultyOf(event)};
    category.removeAll(QString());
    category.removeAll(EventAppearance::TitleOf(event)); // "Mighty General" is both, except in a season
    _category->setText(category.join(" · "));
    _date->setText(isDetailsView && !IsAlwaysOpen(event) ? DatesOf(event) : QString());
    SetTimes(event, std::move(onNewState));
    SetTopRewards(event);
    SetButtons(event, isDetailsView);
    _notificationBubble->ToggleVisibility(isDetailsView ? 0 : waiting);
}

void UIEventListing::ShowStage(const GameEvent &stage) {
    _background->setSprite(EventAppearance::PictureOfType(stage));
}

static Countdown::Format After(const QString &caption) {
    return [caption](int seconds) { return caption + " " + Utils::FormatTime(seconds); };
}

// An alliance battle has stages. After registration, only those who take part see the countdown.
static void SetBattleTimes(Countdown &timeLeft, const AvAGameEvent &battle, const std::function<void()> &onNewState) {
    const auto stage = battle.CurrentStage();
    if (!battle.CanSeeTimer(stage))
        timeLeft.Stop(WhyNotFightingIn(battle));
    else
        timeLeft.CountTo(battle.StageEnds[static_cast<std::size_t>(stage)], onNewState,
                         After(Localization::Text("AvaEventStageTimer" + Extensions::NameOf(stage))));
}

void UIEventListing::SetTimes(const GameEvent &event, std::function<void()> onNewState) {
    const State state = event.State();
    const bool isAdvert = event.Is(EventType::CrossPromo);
    _progress->setVisible(state == State::Active && !IsAlwaysOpen(event) && !event.Is(EventType::AvA) && !isAdvert);
    _timeLeft->setTone(state == State::Announced ? Label::LightReady : Label::Light);
    if (state != State::Finished && isAdvert) return _timeLeft->Stop({});
    if (const AvAGameEvent *battle = AvAGameEvent::Of(event); battle && state != State::Announced)
        return SetBattleTimes(*_timeLeft, *battle, onNewState);
    if (state == State::Finished && !HasClaimTime(event)) return _timeLeft->Stop(Texts::EventFinishedState());
    const double whole = ToSeconds(event.FinishDate - event.StartDate);
    ShowTimes(*_timeLeft, event, std::move(onNewState),
              [this, whole](int seconds) { _progress->setFillAmount(1 - seconds / std::max(1., whole)); });
}

// The prize for the first place, the possible loot of forts, or else the last prize of the event.
static std::vector<ItemModel> TopRewardsOf(const GameEvent &event) {
    const auto &progress = event.MainDetails();
    const EventType type = TypeOf(event);
    if (!progress || IsShop(type) || type == EventType::Immigrate || type == EventType::AvA) return {};
    std::vector<ItemModel> items;
    if (type == EventType::SpecialFort) {
        for (const int id : progress->PossibleLoot[static_cast<int>(GameEventComponent::LootOrigin::KillMonster)])
            items.push_back({QString::number(id), 0, 0});
        return items;
    }
    if (!progress->TopPrizes.empty()) return progress->TopPrizes.begin()->second;
    return progress->Rewards.empty() ? items : progress->Rewards.back().Items;
}

void UIEventListing::SetTopRewards(const GameEvent &event) {
    constexpr std::size_t most = 5;
    std::vector<ItemModel> items;
    if (event.State() != State::Finished && event.ShowRewards) items = TopRewardsOf(event);
    const auto &progress = event.MainDetails();
    const bool isOffered = progress && event.State() != State::Finished && event.Is(EventType::SpecialFort);
    const Commander *commander = isOffered ? Game::CommandersHandler.GetCommander(progress->EventCommanderId) : nullptr;
    _commander->setVisible(commander);
    if (commander) _commander->SetupAsPrize(*commander);
    if (items.size() > most) items.resize(most);
    const AvAGameEvent *battle = AvAGameEvent::Of(event);
    _eventTopRewardsLabel->setText(battle                             ? OutcomeOf(*battle)
                                   : items.empty()                    ? QString()
                                   : event.Is(EventType::SpecialFort) ? Texts::PossibleRewards()
                                                                      : Texts::EventTopRewards());
    _rewardsHolder->Fill<UIDisplayAmountItem>(items.size(), [items](UIDisplayAmountItem &tile, int i) {
        tile.SetData(items[static_cast<std::size_t>(i)]);
        tile.setCaption({}); // there is no room for it
    });
}

void UIEventListing::SetButtons(const GameEvent &event, bool isDetailsView) {
    const int id = event.Id;
    const bool isAnnounced = event.State() == State::Announced;
    const bool hasRankings = EventDoors::HasRankings(event) && !isAnnounced;
    _rankingsButton->setVisible(hasRankings);
    _rankingsButton->SetButtonActions([id] { EventDoors::OpenRankings(id); });
    _informationButton->setVisible(EventDoors::HasInformation(event) && !hasRankings && !isOver_);
    _informationButton->SetButtonActions([this, id] { EventDoors::ShowInformation(id, *_informationButton); });
    _button->SetButtonActions(isDetailsView ? std::function<void()>()
                                            : [id, isShop = event.IsShop()] { EventDoors::Open(id, isShop); });
}

#include "moc_UIEventListing.cpp"
