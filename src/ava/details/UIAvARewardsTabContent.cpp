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
#include "ui/notices/WaitTogether.h"

namespace Texts = ScriptLocalization;

using Status = GameEventPrize::ClaimedStatus;

static const GameEventComponent *ProgressOf(const AvAGameEvent &battle, AvARewardType type) {
    const GameEvent *event = Game::FindEvent(battle.EventId);
    if (!event) return nullptr;
    const auto &progress = type == AvARewardType::Alliance ? event->AllianceDetails
                           : type == AvARewardType::User   ? event->SoloDetails
                                                           : battle.ParticipationPrizes;
    return progress ? &*progress : nullptr;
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

void UIComponentAvAPrize::Set(const AvAGameEvent &battle, const GameEventPrize &prize, AvARewardType type) {
    const bool isClaimed = prize.Claimed == Status::Claimed;
    _points->setText(prize.PointsNeeded ? Utils::FormatNumber(prize.PointsNeeded) : "-");
    ShowItems(*_participationPrizes, prize.Items, false, isClaimed || prize.Claimed == Status::PartiallyClaimed);
    _victory->setVisible(!prize.WinnerItems.empty());
    ShowItems(*_victoryPrizes, prize.WinnerItems, !battle.HasWon(), isClaimed);

    const bool isOpen = type == AvARewardType::Participation
                            ? battle.CanClaimParticipation()
                            : type == AvARewardType::User || Game::m_User->IsInAlliance();
    const bool isReached = prize.Claimed != Status::Unavailable && (isOpen || prize.Claimed != Status::Available);
    _pointsParent->setVisible(!isReached);
    _claimButton->setVisible(isReached);
    _claimButton->setEnabled(isOpen && prize.CanClaim(battle.HasWon()));
    _claimButton->setText(isClaimed ? Texts::EventClaimedButton() : Texts::EventClaimButton());
    WaitTogether(QString("prize %1 %2 of event %3").arg(prize.Id).arg(static_cast<int>(type)).arg(battle.EventId),
                 {_claimButton});
    _claimButton->SetButtonActions([button = _claimButton, event = battle.EventId, id = prize.Id, type] {
        if (type == AvARewardType::Participation)
            Ask(button, GameManager::ClaimParticipationPrize(event, id));
        else
            GameManager::ClaimEventReward(event, id, type == AvARewardType::User ? "user" : "alliance", button);
    });
}

// ---- A track

void UIComponentAvAReward::Set(int battleId, AvARewardType type) {
    const AvAGameEvent *battle = Game::FindAvAEvent(battleId);
    const GameEventComponent *progress = battle ? ProgressOf(*battle, type) : nullptr;
    setVisible(progress && !progress->Rewards.empty());
    if (!progress || progress->Rewards.empty()) return;
    _title->Set(type == AvARewardType::Alliance ? Texts::AvaEventAllianceRewards()
                : type == AvARewardType::User   ? Texts::AvaEventPlayerRewards()
                                                : Texts::AvaEventParticipation());
    const std::int64_t needed = progress->Rewards.back().PointsNeeded;
    _slider->setVisible(type != AvARewardType::Participation);
    _slider->setFillAmount(needed > 0 ? static_cast<double>(progress->Points) / static_cast<double>(needed) : 0);
    _slider->setText(Utils::FormatOutOf(std::min<std::int64_t>(progress->Points, needed), needed));
    _group->Fill<UIComponentAvAPrize>(progress->Rewards.size(), [battleId, type](UIComponentAvAPrize &row, int i) {
        const AvAGameEvent *shown = Game::FindAvAEvent(battleId);
        const GameEventComponent *known = shown ? ProgressOf(*shown, type) : nullptr;
        const auto place = static_cast<std::size_t>(i);
        if (known && place < known->Rewards.size()) row.Set(*shown, known->Rewards[place], type);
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
                                      {_participation, AvARewardType::Participation}})
        track->Set(battleId, type);
}

#include "moc_UIAvARewardsTabContent.cpp"
