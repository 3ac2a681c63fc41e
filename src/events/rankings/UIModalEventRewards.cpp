#include "events/rankings/UIModalEventRewards.h"
#include "account/AccountDefinitions.h"
#include "events/EventChangeEvents.h"
#include "events/EventDoors.h"
#include "events/rankings/EventRankings.h"
#include "items/ItemRewards.h"
#include "localization/ScriptLocalization.h"
#include "localization/Units.h"
#include "ui/framework/ScreenManager.h"
#include "ui/notices/Ask.h"

namespace Texts = ScriptLocalization;
using Scope = GameEvent::EventScope;

static const ScreenAsset asset("Modal - Event Rewards", "Client/Events/UIModalEventRewards.qml");

void UIEventRewardListing::Set(const EventRewardData &data) {
    const bool isHeading = data.Items.empty();
    _header->setVisible(isHeading);
    _header->Set(data.Title);
    _reward->setVisible(!isHeading);
    _highlight->setVisible(data.IsOwn);
    _title->setText(data.Title);
    ItemRewards::Show(*_items, data.Items);
}

void UIModalEventRewards::OpenEvent(const GameEvent &event) {
    ScreenManager::Instance()->OpenScreen<UIModalEventRewards>(
        "Modal - Event Rewards", [event](UIModalEventRewards &modal) { modal.SetAsEvent(event); });
}

void EventDoors::OpenReferralRewards() {
    ScreenManager::Instance()->OpenScreen<UIModalEventRewards>(
        "Modal - Event Rewards", [](UIModalEventRewards &modal) { modal.SetAsReferral(); });
}

// ---- Prizes

static void AddPrizes(std::vector<EventRewardData> &rows, const GameEventComponent &details, const QString &heading) {
    if (!heading.isEmpty() && !details.TopPrizes.empty()) rows.push_back({heading, {}});
    for (const auto &[places, items] : details.TopPrizes)
        rows.push_back({Utils::WithUnit("#" + places, Texts::PlaceRewards()), items});
}

static void AddWonPrizes(std::vector<EventRewardData> &rows, const std::optional<GameEventComponent> &details,
                         const QString &title) {
    if (!details || !details->HasClaimableLeaderBoardPrize) return;
    if (auto items = details->PrizeOfPlace(details->Rank); !items.empty())
        rows.push_back({title, std::move(items), true});
}

std::vector<EventRewardData> UIModalEventRewards::RowsOf(const GameEvent &event) {
    std::vector<EventRewardData> rows;
    if (event.HasLeaderboardPrize()) { // and there is still time to claim it
        AddWonPrizes(rows, event.SoloDetails, Texts::EventYourTop100Rewards());
        AddWonPrizes(rows, event.AllianceDetails, Texts::EventYourTop10Rewards());
    }
    const bool isBetweenKingdoms = event.GameEventScope == Scope::KVKEvent;
    if (isBetweenKingdoms && !rows.empty()) rows.insert(rows.begin(), {Texts::EventYourRewardsTitle(), {}});
    if (event.SoloDetails) AddPrizes(rows, *event.SoloDetails, isBetweenKingdoms ? Texts::EventLeaders() : QString());
    if (event.AllianceDetails && event.GameEventScope != Scope::AvA)
        AddPrizes(rows, *event.AllianceDetails,
                  event.GameEventScope == Scope::AllianceEvent ? QString() : Texts::Top10AlliancePrizesTitle());
    return rows;
}

void UIModalEventRewards::OnEnable() {
    const auto refresh = [this] {
        if (event_) ShowEvent(); // also while another screen hides this one
    };
    WhileActive(refresh, GameManager::OnClaimedGameEventRewardsAction, GameManager::UpdateEventPoints);
}

void UIModalEventRewards::SetAsEvent(const GameEvent &event) {
    const Scope scope = event.GameEventScope;
    event_ = event.Id;
    _title->setText(scope == Scope::AvA ? Texts::AvaEventRankingsTop10PlayersRewards() : Texts::Prizes());
    _information->setText(scope == Scope::UserEvent       ? Texts::EventLeadersDescription()
                          : scope == Scope::AllianceEvent ? Texts::Top10AlliancePrizesInfo()
                          : scope == Scope::AvA           ? Texts::AvaEventRankingsTop10PlayersRewardsDescription()
                                                          : Texts::KvKEventLeadersDescription());
    _claimButton->setVisible(true);
    _claimButton->SetButtonActions([this] { Ask(_claimButton, GameManager::IClaimLeaderboardPrizes(event_)); });
    ReturnToStart(*_list);
    ShowEvent();
}

void UIModalEventRewards::ShowEvent() {
    const GameEvent *event = Game::FindEvent(event_);
    if (!event) return Close(); // it is over
    _claimButton->setEnabled(event->HasLeaderboardPrize());
    Show(RowsOf(*event));
}

void UIModalEventRewards::SetAsReferral() {
    event_ = 0;
    _title->setText(Texts::ReferralRewards());
    _information->setText(Texts::RewardsText());
    _claimButton->setVisible(false);
    std::vector<EventRewardData> rows;
    for (const auto &[level, reward] : Game::ReferralRewards) {
        EventRewardData row{Texts::CastleRewardsTitle().replace("{LEVEL}", QString::number(level)), {}};
        if (const auto gold = ConvertJson::ToUInt32(Node(reward)["gold"])) row.Items.push_back(ItemModel::Gold(gold));
        std::ranges::move(ItemRewards::Read(Node(reward)["items"]), std::back_inserter(row.Items));
        rows.push_back(std::move(row));
    }
    ReturnToStart(*_list);
    Show(std::move(rows));
}

void UIModalEventRewards::Show(std::vector<EventRewardData> rows) {
    rows_ = std::move(rows);
    _list->Fill<UIEventRewardListing>(
        rows_.size(), [this](UIEventRewardListing &row, int i) { row.Set(rows_[static_cast<std::size_t>(i)]); });
}

#include "moc_UIModalEventRewards.cpp"
