#include "store/purchase/UIModalPurchaseBattlePass.h"
#include "commanders/Commander.h"
#include "events/EventChangeEvents.h"
#include "events/GameEvent.h"
#include "items/ItemRewards.h"
#include "items/ItemsHandler.h"
#include "localization/ScriptLocalization.h"
#include "store/StoreDoors.h"
#include "store/StoreEvents.h"
#include "store/purchase/Purchases.h"
#include "ui/framework/ScreenManager.h"
#include "ui/notices/UINotification.h"
#include "ui/notices/WaitTogether.h"

static const ScreenAsset asset("Battle Pass Modal", "Client/Store/UIModalPurchaseBattlePass.qml");

namespace Texts = ScriptLocalization;

void StoreDoors::BuyEventPass(const std::vector<ItemModel> &rewards, const QString &promoPackId) {
    ScreenManager::Instance()->OpenScreen<UIModalPurchaseBattlePass>(
        "Battle Pass Modal", [=](UIModalPurchaseBattlePass &modal) { modal.Setup(rewards, promoPackId); });
}

void UIModalPurchaseBattlePass::Awake() {
    const auto unlock = [this] { OnUnlockClick(); };
    _unlockButton->SetButtonActions(unlock, unlock);
    _collectButton->SetButtonActions([this] { Close(); });
}

void UIModalPurchaseBattlePass::OnEnable() {
    KeepFresh([this] { ShowPrice(); }, GameManager::UpdateStorePacks);
    WhileActive(GameManager::PurchaseFinished.Subscribe([this](const QString &packId, bool) {
        if (packId == packId_) Close();
    }));
    WhileActive(GameManager::UpdateEventPoints.Subscribe([this] { CloseIfUseless(); }));
}

// The pass would bring nothing once the event's prizes can't be claimed any more, or if the player has it already.
void UIModalPurchaseBattlePass::CloseIfUseless() {
    if (!isForEvent_ || !IsShown()) return;
    const auto isOpen = [this](const GameEvent &event) {
        return event.BattlePassPackId == packId_ && !event.IsClaimOver();
    };
    if (Game::FindEvent([&](const GameEvent &event) { return isOpen(event) && !event.HasEventPass; })) return;
    if (!Game::FindEvent(isOpen))
        UINotification::ShowFailure(Texts::Notice(), Texts::EventCalendarGoToFinishedButton());
    Close();
}

void UIModalPurchaseBattlePass::Show(const QString &title, const QString &description,
                                     const std::vector<ItemModel> &rewards) {
    _windowTitle->setText(title);
    _windowDescription->setText(description);
    ItemRewards::Show(*_rewardsScrollRect, rewards);
    ReturnToStart(*_rewardsScrollRect);
    ShowPrice();
}

void UIModalPurchaseBattlePass::ShowPrice() {
    const IAPStoreProduct *pack = Game::FindStorePack(packId_);
    _price->setText(PriceTag(pack));
    _unlockButton->setDimmed(!pack || pack->price.isEmpty());
    WaitTogether("pack " + packId_, {_unlockButton});
}

void UIModalPurchaseBattlePass::Setup(const std::vector<ItemModel> &rewards, const QString &promoPackId) {
    packId_ = promoPackId;
    isForEvent_ = true;
    Show(Texts::BattlePassUnlockTitle(), Texts::BattlePassUnlockDescription(), rewards);
    const Commander *commander = nullptr;
    for (const ItemModel &reward : rewards)
        if (const Commander *found = Game::CommandersHandler.FindTalent(reward.Id.toInt()).first) commander = found;
    _commanderImage->setSprite(commander ? commander->LargeImagePath() : QString());
    _chestImage->setSprite({});
    _unlockButton->setVisible(true);
    _collectButton->setVisible(false);
}

void UIModalPurchaseBattlePass::SetupForVipRewards(const std::vector<ItemModel> &rewards, const QString &promoPackId) {
    packId_ = promoPackId;
    isForEvent_ = false;
    Show(Texts::Congratulations(), Texts::TavernOpenedChestDescription(), rewards);
    const bool isSold = !promoPackId.isEmpty();
    _commanderImage->setSprite({});
    _chestImage->setSprite(isSold ? "GenericShopLootChestLegendaryItem" : "GenericShopLootChestRareItem");
    _unlockButton->setVisible(isSold);
    _collectButton->setVisible(!isSold);
}

void UIModalPurchaseBattlePass::OnUnlockClick() {
    if (!Game::FindStorePack(packId_)) Close();
    GameManager::BuyPackage(packId_, _unlockButton);
}

#include "moc_UIModalPurchaseBattlePass.cpp"
