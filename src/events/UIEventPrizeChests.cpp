#include "events/UIEventPrizeChests.h"
#include "events/EventCommands.h"
#include "events/EventRequests.h"
#include "items/ItemRewards.h"
#include "items/ItemsHandler.h"
#include "localization/Format.h"
#include "localization/ScriptLocalization.h"
#include "ui/notices/UITooltip.h"
#include "ui/notices/WaitTogether.h"
#include <ranges>

namespace Texts = ScriptLocalization;

// Each chest is at its share of the last one's points, but far enough from its neighbours to be tapped.
static std::vector<double> PlacesOf(const std::vector<GameEventPrize> &prizes) {
    constexpr double first = 0.07, chest = 0.156; // the width of one
    if (prizes.empty()) return {};
    const double most = std::max(1., static_cast<double>(prizes.back().PointsNeeded)),
                 apart = std::min(chest, (1 - first) / static_cast<double>(prizes.size()));
    std::vector<double> places;
    for (const GameEventPrize &prize : prizes)
        places.push_back(std::max(std::min(1., static_cast<double>(prize.PointsNeeded) / most),
                                  places.empty() ? first : places.back() + apart));
    double next = 1 + apart;
    for (double &place : places | std::views::reverse) next = place = std::min(place, next - apart);
    return places;
}

// How many there are of a single item, and what each gives: "3×1 H", "10k".
static QString AmountOf(const Item &item, std::int64_t amount) {
    const QString size = item.Is("gold") ? QString() : item.GetStoreTypeDisplay();
    const std::int64_t count = item.Is("gold") ? amount * std::max(item.Quantity(), 1u) : amount;
    if (size.isEmpty()) return Utils::FormatNumberKilo(count);
    return count > 1 ? Utils::FormatNumberKilo(count) + "×" + size : size;
}

double UIEventPrizeChests::PlaceOf(std::int64_t points) const {
    std::int64_t from = 0;
    double begin = 0;
    for (std::size_t i = 0; i < prizes_.size(); ++i) {
        const std::int64_t to = prizes_[i].PointsNeeded;
        if (points < to)
            return begin + (places_[i] - begin) * static_cast<double>(points - from) / static_cast<double>(to - from);
        from = to;
        begin = places_[i];
    }
    return prizes_.empty() ? std::min(1., static_cast<double>(points) / 100) : 1;
}

void UIEventPrizeChests::Set(const GameEvent &event, const char *metric) {
    eventId_ = event.Id;
    metric_ = metric;
    points_ = event.SoloDetails ? event.SoloDetails->Points : 0;
    prizes_ = event.SoloDetails ? event.SoloDetails->Rewards : std::vector<GameEventPrize>();
    places_ = PlacesOf(prizes_);
    _slider->setFillAmount(PlaceOf(points_));
    _sliderDescription->setText(Texts::Points() + ": " + Utils::FormatNumberKilo(points_));
    _prizeItemsHolder->Fill<ChestButton>(prizes_.size(), [this](ChestButton &chest, int i) { SetPrize(chest, i); });
}

void UIEventPrizeChests::SetPrize(ChestButton &chest, int number) {
    const GameEventPrize &prize = prizes_[static_cast<std::size_t>(number)];
    const std::vector<ItemModel> &items = prize.Items;
    const bool isReady = prize.Claimed == GameEventPrize::ClaimedStatus::Available,
               isClaimed = prize.Claimed == GameEventPrize::ClaimedStatus::Claimed;
    WaitTogether(QString("prize %1 of event %2").arg(prize.Id).arg(eventId_), {&chest});
    using enum ChestButton::State;
    chest.Set(number, places_[static_cast<std::size_t>(number)], isReady ? Ready : isClaimed ? Collected : Shut);
    if (const auto only = items.size() == 1 ? Game::m_Items.GetItem(items[0].Id.toInt()) : std::nullopt)
        chest.ShowItem(only->GetIconSpriteName(), AmountOf(*only, static_cast<std::int64_t>(items[0].Amount)));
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
