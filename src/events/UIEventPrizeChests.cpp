#include "events/UIEventPrizeChests.h"
#include "events/EventCommands.h"
#include "events/EventRequests.h"
#include "items/ItemRewards.h"
#include "items/ItemsHandler.h"
#include "localization/Format.h"
#include "localization/ScriptLocalization.h"
#include "ui/notices/UITooltip.h"

namespace Texts = ScriptLocalization;

void UIEventPrizeChests::Set(const GameEvent &event, const char *metric) {
    eventId_ = event.Id;
    metric_ = metric;
    points_ = event.SoloDetails ? event.SoloDetails->Points : 0;
    prizes_ = event.SoloDetails ? event.SoloDetails->Rewards : std::vector<GameEventPrize>();
    const std::int64_t most = prizes_.empty() ? 100 : std::max<std::int64_t>(1, prizes_.back().PointsNeeded);
    _slider->setFillAmount(std::min(1., static_cast<double>(points_) / static_cast<double>(most)));
    _sliderDescription->setText(Texts::Points() + ": " + Utils::FormatNumberKilo(points_));
    _prizeItemsHolder->Fill<ChestButton>(prizes_.size(), [this](ChestButton &chest, int i) { SetPrize(chest, i); });
}

void UIEventPrizeChests::SetPrize(ChestButton &chest, int number) {
    const GameEventPrize &prize = prizes_[static_cast<std::size_t>(number)];
    const std::vector<ItemModel> &items = prize.Items;
    const bool isReady = prize.Claimed == GameEventPrize::ClaimedStatus::Available,
               isClaimed = prize.Claimed == GameEventPrize::ClaimedStatus::Claimed;
    using enum ChestButton::State;
    chest.Set(number, static_cast<double>(prize.PointsNeeded) / static_cast<double>(prizes_.back().PointsNeeded),
              isReady     ? Ready
              : isClaimed ? Collected
                          : Shut);
    if (const auto only = items.size() == 1 ? Game::m_Items.GetItem(items[0].Id.toInt()) : std::nullopt)
        chest.ShowItem(only->GetIconSpriteName(), Utils::FormatNumberKilo(items[0].Amount));
    chest.setText(Utils::FormatNumberKilo(prize.PointsNeeded));
    chest.SetButtonActions([this, &chest, isReady, id = prize.Id, items] {
        if (isReady)
            Claim(id, chest);
        else
            UITooltip::Show(chest, Texts::Rewards(), {}, ItemRewards::Name(items));
    });
}

void UIEventPrizeChests::Claim(int prizeId, ChestButton &chest) {
    const auto prize = std::ranges::find(prizes_, prizeId, &GameEventPrize::Id);
    RequestManager::LogMetric(metric_, {{"prizeId", prizeId}, {"pointsNeeded", prize->PointsNeeded}});
    GameManager::ClaimEventReward(eventId_, prizeId, {}, &chest);
}

#include "moc_UIEventPrizeChests.cpp"
