#include "items/ItemCommands.h"
#include "account/AccountEvents.h"
#include "alliances/AllianceCommands.h"
#include "city/City.h"
#include "city/CityRequests.h"
#include "commanders/CommanderEvents.h"
#include "core/ChangeEvents.h"
#include "items/BoostUse.h"
#include "items/ItemEffects.h"
#include "items/ItemEvents.h"
#include "items/Payment.h"
#include "localization/Format.h"
#include "localization/ScriptLocalization.h"
#include "state/Game.h"
#include "state/User.h"
#include "store/PlayerStore.h"
#include "store/Spending.h"
#include "store/StoreEvents.h"
#include "store/StoreRequests.h"
#include "store/VipPrompt.h"
#include "ui/framework/OpenScreens.h"
#include "ui/notices/Ask.h"
#include "ui/notices/UINotification.h"
#include "ui/notices/UIWindowGeneralPopup.h"

namespace GameManager {

namespace Texts = ScriptLocalization;

namespace {

void ShowReceived(const Item &item, uint amount, QString text) {
    UINotification::Show(
        Texts::ConfirmationGetItemTitle(),
        text.replace("{ITEM_AMOUNT}", Utils::FormatNumber(amount)).replace("{ITEM_NAME}", item.GetTitle()),
        item.GetIconSpriteName());
}

void ShowNotBought() { ShowGeneralModal(Texts::ActionNotCompleted(), Texts::PleaseTryAgainLater()); }

// Sets a flag while it exists.
class Raised {
  public:
    explicit Raised(bool *flag) : flag_(flag) {
        if (flag_) *flag_ = true;
    }
    ~Raised() {
        if (flag_) *flag_ = false;
    }
    Raised(const Raised &) = delete;

  private:
    bool *flag_;
};

Routine<> IUseItem(Item item, ItemUse use, bool isBuyAndUse) {
    co_await EndOfFrame();
    if (use.timer && use.timer->TimeLeft() < 1) co_return; // the job has ended while the player was asked
    if (item.itemData->ItemCategory == ItemCategory::Speedup) OnUseItem(item);
    const ItemEffect &effect = EffectOf(item);
    if (effect.prepare && !effect.prepare(item)) co_return;
    const Raised isInUse(effect.isInUse);
    const double end = use.timer ? use.timer->End() : 0;
    const Waiting waiting(use.button);
    const Subscription boost = CountAsRunning(item);
    const Response response =
        co_await RequestManager::UseItem(item, use.amount, use.timer.get(), isBuyAndUse, use.info, use.extraParams);
    if (item.Is("changeName")) UpdateUserName(response.IsOk());
    if (!response.IsOk()) {
        const auto show = [&] { effect.showRefusal(item, use, response.Message()); };
        co_return ShowFailure(response, effect.showRefusal ? std::function<void()>(show) : nullptr);
    }
    if (effect.apply) effect.apply(item, use, response.Message());
    if (effect.showResult)
        effect.showResult(item, use);
    else if (item.As<BaseItemToken>() && isBuyAndUse) // tokens are sold only in the alliance's event
        UINotification::Show(Texts::ConfirmationGetItemTitle(), Texts::AllianceFeedWithGoldConfirmationNotification(),
                             "_empty");
    else if (!use.timer) // a shorter job is visible without a notice
        ShowReceived(item, use.amount, Texts::ItemsMultipleUseMessageConfirmation());
    if (use.timer) co_await UntilSooner(use.timer, end);
}

Routine<> IBuyItem(Item item, uint amount, Routine<Response> purchase, QPointer<Button> button) {
    const Waiting waiting(button);
    const Response response = co_await purchase;
    const auto &offer = item.VipShopDetails;
    if (response.IsOk()) {
        if (offer)
            Game::Inventory.playerVipShopItemsDict[static_cast<int>(offer->Position)] += static_cast<int>(amount);
        ShowReceived(item, amount, Texts::ItemsMultipleGetMessageConfirmation());
    } else {
        ShowFailure(response, ShowNotBought);
    }
    if (offer) OnUpdateVipShop(); // also after a failure, as the shop may have changed its offers
}

std::uint32_t BookmarksIn(const RequestManager::ItemCounts &items) {
    std::uint32_t places = 0;
    for (const auto &[id, amount] : items)
        if (const auto item = Game::m_Items.GetItem(id); item && item->Is("bookmarkSlots"))
            places += item->Quantity() * amount;
    return places;
}

Routine<> IBuyAndUseAmountItems(RequestManager::ItemCounts useItems, RequestManager::ItemCounts buyItems,
                                std::int64_t totalQuantity, QString resourceName, QString iconName,
                                QPointer<Button> button) {
    const Waiting waiting(button);
    const Response response = co_await RequestManager::PurchaseUseResourceItems(useItems, buyItems);
    if (response.IsOk()) {
        if (const std::uint32_t places = BookmarksIn(useItems) + BookmarksIn(buyItems)) AddBookmarks(places);
        UINotification::Show(Texts::ConfirmationGetItemTitle(),
                             Texts::ItemsResourcesAddedNotification()
                                 .replace("{TOTAL_RESOURCE}", Utils::FormatNumber(totalQuantity))
                                 .replace("{RESOURCE}", resourceName),
                             iconName);
    } else {
        ShowFailure(response, ShowNotBought);
    }
    OnBuyUseItemAmountAction(response.IsOk());
}

Routine<> IStartInstantComplete(QString timerType, int goldCost, QPointer<Button> button) {
    const Waiting waiting(button);
    const OpenScreens own;
    const Response response = co_await ForGold(goldCost, RequestManager::UseInstantSpeedup(timerType, goldCost));
    if (response.IsOk() && own.AreLast() && button)
        BaseScreen::CloseAround(*button); // back to the screen behind it
    else if (!response.IsOk())
        ShowFailure(response, ShowNotCompleted);
}

} // namespace

Premise UntilFirstOrLast(const Item &item) {
    return Premise::Unchanged([id = item.IntegerId()] { return Game::m_Items.GetItemsNoOwned(id) > 0; },
                              OnRefreshPlayerItems);
}

static void AskBeforeWaste(const Item &item, const ItemUse &use, const std::function<void()> &go) {
    if (!CanRefreshQuests(item)) return;                // it would bring none
    if (use.timer && use.timer->TimeLeft() < 1) return; // its window is about to close
    const auto askFirst = EffectOf(item).askFirst;
    const auto [title, question] = askFirst ? askFirst(item, use) : ItemEffect::Question();
    if (question.isEmpty()) return go();
    // If the job becomes much shorter, more would be lost than the question says. Each help from an ally saves a
    // little.
    const double lost = use.timer ? static_cast<double>(item.Quantity()) - use.timer->TimeLeft() : 0,
                 earliest = use.timer ? use.timer->End() - std::max(600., lost / 20) : 0;
    const auto isOfUse = [=] {
        const bool isThere = item.ItemKind != ItemKind::MyItem
                             || std::cmp_greater_equal(Game::m_Items.GetItemsNoOwned(item.IntegerId()), use.amount);
        return isThere
               && (use.timer ? use.timer->TimeLeft() > 0 && use.timer->End() > earliest
                             : askFirst(item, use).text == question);
    };
    UIWindowGeneralPopup::Confirm(
        title, question, go,
        Premise(isOfUse, OnRefreshPlayerItems, UpdateSpeedupWindow, OnRefreshCity, UpdateVipData, CommanderRefreshed)
            && UntilFirstOrLast(item) && use.premise);
}

void UseItem(const Item &item, const ItemUse &use) {
    const auto go = [=] { StartRoutine(IUseItem(item, use, false)); };
    item.As<BaseItemBoost>() ? HandleBoostIfPossible(item, go) : AskBeforeWaste(item, use, go);
}

bool CanRefreshQuests(const Item &item) {
    using enum BaseItemRefreshQuests::Type;
    const auto *quests = item.As<BaseItemRefreshQuests>();
    if (quests && quests->QuestType == Alliance && !Game::m_User->IsInAlliance()) {
        UIWindowGeneralPopup::Confirm(Texts::Warning(), Texts::MissionsJoinAlliance(),
                                      LaunchJoinAllianceOrAllianceWindow);
        return false;
    }
    if (quests && quests->QuestType == Vip && !Game::Store.VipState.IsActive) {
        LaunchActivateVIPWindow();
        return false;
    }
    return true;
}

void BuyAndUseItem(const Item &item, const ItemUse &use) {
    AskBeforeWaste(item, use, [=] { StartRoutine(IUseItem(item, use, true)); });
}

void UseOrBuyItem(const Item &item, const ItemUse &use) {
    if (item.ItemKind == ItemKind::MyItem) return UseItem(item, use);
    PayGold(
        std::int64_t{item.GoldCost} * use.amount, [=] { BuyAndUseItem(item, use); },
        use.premise && UntilFirstOrLast(item));
}

void BuyItem(const Item &item, uint amount, Button *button) {
    StartRoutine(IBuyItem(
        item, amount, ForGold(std::int64_t{item.GoldCost} * amount, RequestManager::PurchaseItem(item.Id(), amount)),
        button));
}

void UseItemAllianceStore(const Item &item, uint amount, Button *button) {
    StartRoutine(IBuyItem(item, amount, RequestManager::PurchaseAllianceStoreItem(item.Id(), amount), button));
}

void PurchaseVipShopItem(const Item &item, uint amount, Button *button) {
    const VipShopDetails &offer = *item.VipShopDetails;
    StartRoutine(IBuyItem(item, amount,
                          ForGold(offer.Currency == Currency::Gold ? std::int64_t{offer.Price} * amount : 0,
                                  RequestManager::PurchaseVipShopItem(offer.Position, offer.ItemId, amount,
                                                                      Game::m_Items.VipShopListKey())),
                          button));
}

void BuyAndUseAmountItems(const RequestManager::ItemCounts &useItems, const RequestManager::ItemCounts &buyItems,
                          std::int64_t totalQuantity, const QString &resourceName, const QString &iconName,
                          Button *button) {
    StartRoutine(IBuyAndUseAmountItems(useItems, buyItems, totalQuantity, resourceName, iconName, button));
}

void StartInstantComplete(const QString &timerType, int goldCost, Button *button) {
    StartRoutine(IStartInstantComplete(timerType, goldCost, button));
}

} // namespace GameManager
