#include "ava/details/UIAvARewardsTabContent.h"
#include "ava/AvACommands.h"
#include "ava/AvAEvents.h"
#include "events/EventChangeEvents.h"
#include "events/EventCommands.h"
#include "items/UIDisplayAmountItem.h"
#include "localization/Format.h"
#include "localization/ScriptLocalization.h"
#include "state/Game.h"
#include "state/User.h"
#include "ui/notices/Ask.h"
#include "ui/notices/UITooltip.h"

namespace Texts = ScriptLocalization;

using Status = GameEventPrize::ClaimedStatus;

static bool HasWon() {
    const GameEvent *event = AvAGameEvent::ListEntry();
    return event && event->HasEventPass;
}

static std::optional<GameEventComponent> *ProgressOf(AvARewardType type) {
    GameEvent *event = AvAGameEvent::ListEntry();
    if (!event || !Game::AvAEvent) return nullptr;
    return type == AvARewardType::Alliance ? &event->AllianceDetails
           : type == AvARewardType::User   ? &event->SoloDetails
                                           : &Game::AvAEvent->ParticipationPrizes;
}

// ---- A prize

static void ShowItems(RowRepeater &tiles, const std::vector<ItemModel> &items, bool isLocked, bool isClaimed) {
    tiles.Fill<UIDisplayAmountItem>(items.size(), [items, isLocked, isClaimed](UIDisplayAmountItem &tile, int i) {
        tile.SetData(items[static_cast<std::size_t>(i)]);
        if (isLocked) tile.Lock(Texts::AvaWinnersOnly());
        tile.setClaimed(isClaimed);
    });
}

void UIComponentAvAPrize::Awake() {
    _victoryMark->SetButtonActions([this] { UITooltip::Show(*_victoryMark, Texts::AvaWinnersOnly(), {}); });
}

void UIComponentAvAPrize::Set(const GameEventPrize &prize, AvARewardType type) {
    const bool isClaimed = prize.Claimed == Status::Claimed;
    _points->setText(prize.PointsNeeded ? Utils::FormatNumber(prize.PointsNeeded) : "-");
    ShowItems(*_participationPrizes, prize.Items, false, isClaimed || prize.Claimed == Status::PartiallyClaimed);
    _victory->setVisible(!prize.WinnerItems.empty());
    ShowItems(*_victoryPrizes, prize.WinnerItems, !HasWon(), isClaimed);

    const bool isOpen = type == AvARewardType::Participation
                            ? Game::AvAEvent->CanClaimParticipation()
                            : type == AvARewardType::User || Game::m_User->IsInAlliance();
    const bool isReached = prize.Claimed != Status::Unavailable && (isOpen || prize.Claimed != Status::Available);
    _pointsParent->setVisible(!isReached);
    _claimButton->setVisible(isReached);
    _claimButton->setEnabled(isOpen && prize.CanClaim(HasWon()));
    _claimButton->setText(isClaimed ? Texts::EventClaimedButton() : Texts::EventClaimButton());
    _claimButton->SetButtonActions([button = _claimButton, id = prize.Id, type] {
        const GameEvent *event = AvAGameEvent::ListEntry();
        if (!event) return;
        if (type == AvARewardType::Participation)
            Ask(button, GameManager::ClaimParticipationPrize(id));
        else
            GameManager::ClaimEventReward(event->Id, id, type == AvARewardType::User ? "user" : "alliance", button);
    });
}

// ---- A track

void UIComponentAvAReward::Set(const std::optional<GameEventComponent> &progress, AvARewardType type) {
    setVisible(progress && !progress->Rewards.empty());
    if (!progress || progress->Rewards.empty()) return;
    _title->Set(type == AvARewardType::Alliance ? Texts::AvaEventAllianceRewards()
                : type == AvARewardType::User   ? Texts::AvaEventPlayerRewards()
                                                : Texts::AvaEventParticipation());
    const std::int64_t needed = progress->Rewards.back().PointsNeeded;
    _slider->setVisible(type != AvARewardType::Participation);
    _slider->setFillAmount(needed > 0 ? static_cast<double>(progress->Points) / static_cast<double>(needed) : 0);
    _slider->setText(Utils::FormatOutOf(progress->Points, needed));
    _group->Fill<UIComponentAvAPrize>(progress->Rewards.size(), [type](UIComponentAvAPrize &row, int i) {
        const auto *known = ProgressOf(type);
        const auto place = static_cast<std::size_t>(i);
        if (!known || !*known || place >= (*known)->Rewards.size()) return;
        row.Set((*known)->Rewards[place], type);
    });
}

// ---- The tab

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
