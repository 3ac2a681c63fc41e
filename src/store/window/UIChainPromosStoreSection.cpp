#include "store/window/UIChainPromosStoreSection.h"
#include "events/EventChangeEvents.h"
#include "items/ItemRewards.h"
#include "localization/ScriptLocalization.h"
#include "platform/RewardedVideo.h"
#include "store/StoreEvents.h"
#include "store/StoreGameEvents.h"
#include "store/StoreOffers.h"
#include "store/VideoAds.h"
#include "store/purchase/Purchases.h"
#include "ui/notices/UINotification.h"
#include "ui/notices/UIWindowGeneralPopup.h"

static const RegisteredSection section(StoreTab::ChainPromo, 0, "ChainPromo", "ChainDealTitle",
                                       "Client/Store/UIChainPromosStoreSection.qml");

namespace Texts = ScriptLocalization;
using UnlockedBy = GameEventPrize::UnlockedBy;

// Also for players who have left the store before the reply, or whose connection was lost during the video.
static const Subscription received =
    GameManager::ShowChainPromoItems.Subscribe([](Node items) { ItemRewards::ShowNotice(ItemRewards::Read(items)); });

// The deal that needs exactly the player's points is open; those below are done. After the event, only a free one is.
void UIComponentChainPromoListing::Set(const GameEvent &chain, const GameEventPrize &deal) {
    const std::int64_t points = chain.SoloDetails->Points;
    const bool isOver = chain.State() == GameEvent::EventState::Finished && deal.UnlockedByType != UnlockedBy::Free;
    const bool isDone = points > deal.PointsNeeded, isLocked = !isDone && (points < deal.PointsNeeded || isOver);
    ItemRewards::Show(*_items, deal.Items);
    setOpacity(isDone || isLocked ? 0.7 : 1);
    _lock->setVisible(isLocked);
    _checkmark->setVisible(isDone);
    _links->setVisible(deal.Id != chain.SoloDetails->Rewards.back().Id);
    _ribbon->setVisible(!isDone);
    _actionButton->setVisible(!isDone);
    _actionButton->setEnabled(!isLocked);
    Offer(chain, deal);
}

void UIComponentChainPromoListing::Offer(const GameEvent &chain, const GameEventPrize &deal) {
    _actionButton->setDimmed(false);
    if (deal.UnlockedByType != UnlockedBy::Purchase) StoreGameEvents::SetOrder(_actionButton, chain, deal);
    switch (deal.UnlockedByType) {
    case UnlockedBy::Free:
        _ribbon->setText(Texts::Free());
        _actionButton->setKind(Button::Green);
        _actionButton->setIcon({});
        _actionButton->setText(Texts::EventClaimButton());
        return _actionButton->SetButtonActions(
            [this, chain, deal] { StoreGameEvents::Claim(chain, deal, _actionButton); });
    case UnlockedBy::Purchase:
        _ribbon->setText(deal.BonusAmount.isEmpty() ? QString()
                                                    : "+" + deal.BonusAmount + " " + Texts::BonusItemsStore());
        _actionButton->setKind(Button::Gold);
        _actionButton->setIcon({});
        _actionButton->setText(PriceTag(Game::FindStorePack(deal.PackId)));
        return GameManager::SetBuyButton(_actionButton, deal.PackId);
    case UnlockedBy::VideoAd:
        _ribbon->setText(Texts::Free());
        _actionButton->setKind(Button::Purple);
        _actionButton->setIcon("video");
        _actionButton->setText(Texts::WatchAdButton());
        _actionButton->setEnabled(_actionButton->isEnabled() && RewardedVideo::isAvailable
                                  && !RewardedAdsHandler::IsRewardOnItsWay(chain.Id));
        return _actionButton->SetButtonActions(
            [id = chain.Id] { RewardedAdsHandler::ShowEventVideoAd(id, EventType::ChainPromo); });
    }
}

void UIChainPromosStoreSection::Awake() {
    _howItWorksButton->SetButtonActions(
        [] { GameManager::ShowGeneralModal(Texts::KvkHowItWorksButton(), Texts::ChainDealHowItWorksDescription()); });
}

void UIChainPromosStoreSection::OnEnable() {
    KeepFresh([this] { RefreshPacks(); }, GameManager::UpdateStorePacks, GameManager::UpdateEventPoints,
              RewardedVideo::isAvailable, RewardedVideo::Rewarded);
    WhileActive(GameManager::ShowChainPromoItems.Subscribe([this](Node) { GoToOpenDeal(); }));
    GoToOpenDeal();
}

void UIChainPromosStoreSection::RefreshPacks() {
    const GameEvent *chain = StoreGameEvents::FindUntilClaimOver(EventType::ChainPromo);
    if (!chain) return _scroller->Fill(0, {});
    StoreGameEvents::ShowTimeLeft(*_timeLeft, *chain);
    _scroller->Fill<UIComponentChainPromoListing>(
        chain->SoloDetails->Rewards.size(), [chain = *chain](UIComponentChainPromoListing &row, int i) {
            row.Set(chain, chain.SoloDetails->Rewards[static_cast<std::size_t>(i)]);
        });
}

void UIChainPromosStoreSection::GoToOpenDeal() {
    const GameEvent *chain = StoreGameEvents::FindUntilClaimOver(EventType::ChainPromo);
    if (!chain) return;
    const auto &deals = chain->SoloDetails->Rewards;
    const auto open = std::ranges::find_if(
        deals, [&](const GameEventPrize &deal) { return deal.PointsNeeded >= chain->SoloDetails->Points; });
    _scroller->CenterOnItem(static_cast<int>(open - deals.begin()));
}

#include "moc_UIChainPromosStoreSection.cpp"
