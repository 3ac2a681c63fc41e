#include "ava/details/UIAvARewardsTabContent.h"
#include "account/AttributionManager.h"
#include "ava/AvAEvents.h"
#include "events/EventNews.h"
#include "events/EventRequests.h"
#include "items/ItemsHandler.h"
#include "items/UIDisplayAmountItem.h"
#include "localization/Format.h"
#include "localization/ScriptLocalization.h"
#include "ui/notices/Ask.h"

namespace Texts = ScriptLocalization;

using Status = GameEventPrize::ClaimedStatus;

static bool HasWon() {
    const GameEvent *event = AvAGameEvent::Listed();
    return event && event->HasEventPass;
}

static std::optional<GameEventComponent> *ProgressOf(AvARewardType type) {
    GameEvent *event = AvAGameEvent::Listed();
    if (!event || !Game::AvAEvent) return nullptr;
    return type == AvARewardType::Alliance ? &event->AllianceDetails
           : type == AvARewardType::User   ? &event->SoloDetails
                                           : &Game::AvAEvent->ParticipationPrizes;
}

// ---- A prize

static void ShowItems(RowRepeater &tiles, const std::vector<ItemModel> &items, bool isLocked, bool isClaimed) {
    tiles.Fill<UIDisplayAmountItem>(items.size(), [items, isLocked, isClaimed](UIDisplayAmountItem &tile, int i) {
        const ItemModel &item = items[static_cast<std::size_t>(i)];
        if (const auto known = Game::m_Items.GetItem(item.Id.toInt())) tile.SetData(*known, item.Amount);
        tile.setLocked(isLocked);
        tile.setClaimed(isClaimed);
    });
}

void UIComponentAvAPrize::Set(const GameEventPrize &prize, const AvAPrizeItems &items, AvARewardType type) {
    prize_ = prize;
    hasMoreForWinners_ = !items.OfWinners.empty();
    type_ = type;
    _points->setText(prize.PointsNeeded ? Utils::FormatNumber(prize.PointsNeeded) : "-");
    ShowItems(*_participationPrizes, items.OfAll, false,
              prize.Claimed == Status::Claimed || prize.Claimed == Status::PartiallyClaimed);
    _victory->setVisible(hasMoreForWinners_);
    ShowItems(*_victoryPrizes, items.OfWinners, !HasWon(), prize.Claimed == Status::Claimed);
    ChangePrizeClaimedStatus();
}

// The losers have claimed their part of it.
bool UIComponentAvAPrize::CanClaim() const {
    return prize_.Claimed == Status::Available || (prize_.Claimed == Status::PartiallyClaimed && HasWon());
}

void UIComponentAvAPrize::ChangePrizeClaimedStatus() {
    bool isReached = prize_.Claimed != Status::Unavailable;
    // Having taken part counts when all is over.
    if (type_ == AvARewardType::Participation && prize_.Claimed == Status::Available)
        isReached = Game::AvAEvent->CurrentStage() == AvAGameEvent::Stage::ClaimBy
                    && Game::AvAEvent->ParticipationPrizes->Points != 0;
    _pointsParent->setVisible(!isReached);
    _claimButton->setVisible(isReached);
    _claimButton->setEnabled(CanClaim());
    _claimButton->setText(prize_.Claimed == Status::Claimed ? Texts::EventClaimedButton() : Texts::EventClaimButton());
    _claimButton->SetButtonActions([this] { StartRoutine(IClaim()); });
}

// The record may have been replaced by a new list when the reply comes.
Routine<> UIComponentAvAPrize::IClaim() {
    const GameEvent *event = AvAGameEvent::Listed();
    if (!event) co_return;
    const AvARewardType type = type_;
    const int id = prize_.Id;
    const bool hasMore = hasMoreForWinners_;
    const QString scope = type == AvARewardType::User ? "user" : "alliance";
    Response response;
    {
        const Waiting waiting(_claimButton);
        response = co_await (type == AvARewardType::Participation
                                 ? RequestManager::ClaimEventLeaderboard(event->Id, scope)
                                 : RequestManager::ClaimEventReward(RequestManager::PrizeId(id), event->Id, scope));
    }
    if (!response.IsOk()) co_return TellFailure(response);
    if (type != AvARewardType::Participation)
        AttributionManager::TrackEvent(AttributionEvent::EventName::claimEventPrize);
    if (auto *progress = ProgressOf(type); progress && *progress)
        for (GameEventPrize &prize : (*progress)->Rewards)
            if (prize.Id == id) prize.Claimed = hasMore && !HasWon() ? Status::PartiallyClaimed : Status::Claimed;
    GameManager::OnClaimedGameEventRewardsAction();
}

// ---- A way

void UIComponentAvAReward::Set(const std::optional<GameEventComponent> &progress, AvARewardType type) {
    setVisible(progress && !progress->Rewards.empty());
    if (!progress || progress->Rewards.empty()) return;
    _title->Set(type == AvARewardType::Alliance ? Texts::AvaEventAllianceRewards()
                : type == AvARewardType::User   ? Texts::AvaEventPlayerRewards()
                                                : Texts::AvaEventParticipation());
    const std::int64_t needed = progress->Rewards.back().PointsNeeded;
    _slider->setVisible(type != AvARewardType::Participation);
    _slider->setFillAmount(needed > 0 ? static_cast<double>(progress->Points) / static_cast<double>(needed) : 0);
    _slider->setText(Utils::FormatNumber(progress->Points) + " / " + Utils::FormatNumber(needed));
    _group->Fill<UIComponentAvAPrize>(progress->Rewards.size(), [type](UIComponentAvAPrize &row, int i) {
        const auto *known = ProgressOf(type);
        const auto place = static_cast<std::size_t>(i);
        if (!known || !*known || place >= (*known)->Rewards.size()) return;
        const auto &items = Game::AvAEvent->PrizeItems[static_cast<std::size_t>(type)];
        row.Set((*known)->Rewards[place], place < items.size() ? items[place] : AvAPrizeItems(), type);
    });
}

// ---- All of them

void UIAvARewardsTabContent::OnEnable() {
    using namespace GameManager;
    KeepFresh([this] { Refresh(); }, OnUpdateAvAPlayerStats, OnUpdateAvAAllianceStats, OnAvABattleEnd,
              OnClaimedGameEventRewardsAction, UpdateEventPoints);
}

void UIAvARewardsTabContent::Refresh() {
    for (const auto &[track, type] : {std::pair(_alliance, AvARewardType::Alliance),
                                      {_player, AvARewardType::User},
                                      {_participation, AvARewardType::Participation}}) {
        const auto *progress = ProgressOf(type);
        track->Set(progress ? *progress : std::nullopt, type);
    }
}

#include "moc_UIAvARewardsTabContent.cpp"
