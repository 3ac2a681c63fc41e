#include "items/supplies/UIWindowSpecificInventory.h"
#include "bonuses/Booster.h"
#include "events/EventChangeEvents.h"
#include "items/BoostUse.h"
#include "items/BoosterItems.h"
#include "items/ItemCommands.h"
#include "items/ItemDoors.h"
#include "items/ItemEvents.h"
#include "items/Payment.h"
#include "localization/Format.h"
#include "localization/Localization.h"
#include "localization/ScriptLocalization.h"
#include "quests/QuestDoors.h"
#include "state/Game.h"
#include "state/User.h"
#include "store/PlayerStore.h"
#include "store/Spending.h"
#include "store/StoreDoors.h"
#include "store/StoreEvents.h"
#include "store/StoreOffers.h"
#include "ui/framework/ScreenManager.h"
#include "ui/notices/UIWindowGeneralPopup.h"
#include "ui/notices/WaitTogether.h"

static const ScreenAsset asset("Specific Inventory", "Client/Items/UIWindowSpecificInventory.qml");

static void Open(std::function<void(UIWindowSpecificInventory &)> prepare) {
    ScreenManager::Instance()->OpenScreen("Specific Inventory", std::move(prepare));
}
void ItemDoors::OpenSupplies(const QString &booster) {
    Open([=](UIWindowSpecificInventory &window) { window.SetAsBoosterItems(booster); });
}
void ItemDoors::OpenSpecialItems(int needed, const Item &item) {
    Open([=](UIWindowSpecificInventory &window) { window.SetAsSpecialItems(needed, item); });
}
void ItemDoors::OpenVipItems(const QString &kind) {
    Open([=](UIWindowSpecificInventory &window) { window.SetAsVipItems(kind); });
}
void ItemDoors::OpenQuestItems(const Item &item) {
    Open([=](UIWindowSpecificInventory &window) { window.SetAsRefreshQuestsItem(item); });
}

namespace Texts = ScriptLocalization;

namespace {

// Items for an upgrade or for the release of prisoners: the needed category, the text and the category for those that
// the player owns, and the categories that the store sells.
struct Special {
    QString needed;
    QString (*ownedText)();
    QString owned;
    QStringList sold;
};

const Special *FindSpecial(const QString &category) {
    static const Special all[] = {
        {"bookOfWar", Texts::WarScrollsRequired, "bookOfWar", {"bookOfWar", "bookOfWarPack"}},
        {"goldenScroll", Texts::GoldenScrollRequired, "goldenScroll", {"goldenScroll"}},
        {"upgradeScroll", Texts::UpgradeScrollsRequired, "upgradeScroll", {"upgradeScroll"}},
        {"liberationPassPack", Texts::PrisonCampLiberationPasses, "liberationPass", {"liberationPassPack"}},
        {"instantLiberationPassPack",
         Texts::PrisonCampInstantLiberationPasses,
         "instantLiberationPass",
         {"instantLiberationPassPack"}}};
    const auto found = std::ranges::find(all, category, &Special::needed);
    return found == std::end(all) ? nullptr : found;
}

int CountOwned(const QString &category) {
    int count = 0;
    for (const auto &[id, amount] : Game::Inventory.playerOwnedItemsDict)
        if (const auto data = Game::m_Items.GetItemConfig(id); data && data->ServerCategory == category)
            count += amount;
    return count;
}

bool AreMissing(const QString &category, int needed) {
    const Special *special = FindSpecial(category);
    return special && CountOwned(special->owned) < needed;
}

// The item that is missing, also if the store only sells packs of it.
Item FindOne(const Special &special, const Item &sold) {
    for (const auto &[id, data] : Game::m_Items.allItemsDict)
        if (special.owned != special.needed && data->ServerCategory == special.owned) return {data};
    return sold;
}

} // namespace

static std::optional<Booster> FindRunning(const QString &boost) {
    const auto found = std::ranges::find(Game::ActiveBoosts, boost, &Booster::BoosterName);
    return found == Game::ActiveBoosts.end() || found->Expired() ? std::nullopt : std::optional(*found);
}

// ---- A row

void UISpecificInventoryItem::SetData(const Item &item) {
    _itemDisplay->SetData(item, 0);
    _itemName->setText(item.GetTitle());
    const QString owned =
        item.Amount > 0 ? "\n" + Texts::OwnItems() + ": " + Utils::FormatNumber(item.Amount) : QString();
    _itemDescription->setText(item.GetDescription() + owned);
}

void UISpecificInventoryItem::SetAction(const QString &text, Button::Kind kind, std::function<void()> action) {
    _goldActionButton->setVisible(false);
    _actionButton->setVisible(!text.isEmpty());
    _actionButton->setText(text);
    _actionButton->setKind(kind);
    _actionButton->SetButtonActions(std::move(action));
}

void UISpecificInventoryItem::SetGoldAction(const QString &text, int cost, std::function<void()> action) {
    _actionButton->setVisible(false);
    _goldActionButton->setVisible(true);
    _goldActionButton->setText(text);
    _itemCost->setText(Utils::FormatNumber(cost));
    _goldActionButton->SetButtonActions(std::move(action));
}

// ---- The window

void UIWindowSpecificInventory::Set(WindowType type, const QString &itemType, const Item &item, int itemsNeeded) {
    _windowType = type;
    _itemType = itemType;
    _itemToBuy = item;
    _itemsNeeded = itemsNeeded;
    runningBefore_ = FindRunning(itemType);
    _bottomMenu->setVisible(false);
    LoadView();
    _scroller->positionViewAtBeginning();
}

void UIWindowSpecificInventory::SetAsBoosterItems(const QString &booster) { Set(WindowType::Boosters, booster); }
void UIWindowSpecificInventory::SetAsSpecialItems(int itemsNeeded, const Item &item) {
    Set(WindowType::SpecialItems, item.itemData->ServerCategory, item, itemsNeeded);
}
void UIWindowSpecificInventory::SetAsVipItems(const QString &vipItemType) { Set(WindowType::VipItems, vipItemType); }
void UIWindowSpecificInventory::SetAsRefreshQuestsItem(const Item &item) {
    Set(WindowType::RefreshQuestsItems, item.itemData->ServerCategory, item);
}

void UIWindowSpecificInventory::OnEnable() {
    _bottomMenu->setVisible(false);
    runningBefore_ = FindRunning(_itemType);
    KeepFresh([this] { LoadView(); }, GameManager::OnRefreshPlayerItems, GameManager::UpdateVipData,
              GameManager::UpdateStorePacks, GameManager::OnUpdateVipShop,
              GameManager::UpdateEventPoints); // the VIP shop's events
    // Closes when the boost has started: the player came for that.
    WhileActive(GameManager::OnRefreshActiveBoosts.Subscribe([this] {
        const auto running = FindRunning(_itemType);
        const bool hasStarted = running && (!runningBefore_ || running->TimeLeft() != runningBefore_->TimeLeft());
        if (_windowType == WindowType::Boosters && hasStarted) ScreenManager::Instance()->Hide(this);
    }));
}

void UIWindowSpecificInventory::LoadView() {
    _data = FindItems();
    std::ranges::stable_sort(_data, {}, &Item::Quantity);
    SetWindowTitle();
    UpdateProgressBar();
    _noItemsText->setVisible(_data.empty());
    _noItemsText->setText(_itemToBuy.itemData ? _itemToBuy.GetDescription() : Texts::InventoryEmpty());
    _scroller->Fill<UISpecificInventoryItem>(_data.size(), [this](UISpecificInventoryItem &row, int i) {
        ShowRow(row, _data[static_cast<std::size_t>(i)]);
    });
}

std::vector<Item> UIWindowSpecificInventory::FindItems() const {
    const auto isOfType = [this](const BaseItem &data) { return data.ServerCategory == _itemType; };
    std::vector<Item> items;
    switch (_windowType) {
    case WindowType::None:
        break;
    case WindowType::Boosters:
        if (!BoostsInVipShop.contains(_itemType)) return Game::m_Items.GetMyAndStoreItems(isOfType);
        for (const auto &[id, data] : Game::m_Items.allItemsDict)
            if (isOfType(*data)) items.push_back({data, Game::m_Items.GetItemsNoOwned(id), 0, ItemKind::MyItem});
        break;
    case WindowType::SpecialItems:
        if (const Special *special = FindSpecial(_itemType))
            for (Item &item : Game::m_Items.GetStoreItems(ItemCategory::Special))
                if (special->sold.contains(item.itemData->ServerCategory)) items.push_back(std::move(item));
        break;
    case WindowType::VipItems:
        return Game::m_Items.GetMyAndStoreItems(isOfType);
    case WindowType::RefreshQuestsItems:
        const auto *wanted = _itemToBuy.As<BaseItemRefreshQuests>();
        return Game::m_Items.GetMyAndStoreItems([wanted](const BaseItem &data) {
            const auto *quests = dynamic_cast<const BaseItemRefreshQuests *>(&data);
            return quests && wanted && quests->QuestType == wanted->QuestType;
        });
    }
    return items;
}

void UIWindowSpecificInventory::SetWindowTitle() {
    const Special *special = _windowType == WindowType::SpecialItems ? FindSpecial(_itemType) : nullptr;
    if (_windowType == WindowType::VipItems)
        _titleText->setText(_itemType == "vipPoints" ? Texts::vipPointsDialogTitle() : Texts::vipTimeDialogTitle());
    else if (_windowType == WindowType::Boosters)
        _titleText->setText(Localization::Text(_itemType + "Title"));
    else if (special)
        _titleText->setText(FindOne(*special, _itemToBuy).GetTitle());
    else
        _titleText->setText(_itemToBuy.itemData ? _itemToBuy.GetTitle() : QString());
    _ownedText->setVisible(special);
    if (!special) return;
    const int owned = CountOwned(special->owned);
    _ownedText->setText(QString("%1: %2 / %3")
                            .arg(special->ownedText(), Utils::FormatNumber(owned), Utils::FormatNumber(_itemsNeeded)));
    _ownedText->setTone(owned < _itemsNeeded ? Label::Missing : Label::Ready);
}

void UIWindowSpecificInventory::UpdateProgressBar() {
    const VIPState &vip = Game::Store.VipState;
    const std::uint32_t needed = vip.PointsForNextLevel();
    _progressBar->setVisible(_windowType == WindowType::VipItems);
    _progressBarDescription->setText(Texts::VipDialogProgressBar().replace("{LEVEL}", QString::number(vip.Level)));
    _progressBar->ShowProgress(static_cast<std::size_t>(Game::m_User->Id), static_cast<int>(vip.Level),
                               needed ? static_cast<double>(vip.Points) / needed : 1);
    _progressBar->setText(needed ? Utils::FormatOutOf(vip.Points, needed) : QString());
}

void UIWindowSpecificInventory::ShowRow(UISpecificInventoryItem &row, const Item &item) {
    row.SetData(item);
    // The first may be all that the player needs: a second boost would replace it.
    WaitTogether("items for " + _itemType, {row._actionButton, row._goldActionButton});
    if (_windowType == WindowType::SpecialItems) // many quick taps buy no more than is missing
        row._goldActionButton->setSpends(AreMissing(_itemType, _itemsNeeded) ? "gold" : "gold for spare ones");
    if (item.ItemKind == ItemKind::StoreItem)
        return row.SetGoldAction(_windowType == WindowType::SpecialItems ? Texts::Purchase() : Texts::BuyAndUse(),
                                 item.GoldCost, [this, item, tapped = row._goldActionButton] { OnBuy(item, tapped); });
    if (item.Amount > 0)
        return row.SetAction(Texts::Use(), Button::Green,
                             [this, item, tapped = row._actionButton] { OnUse(item, tapped); });
    if (item.ItemKind == ItemKind::PromoPackItem) return ShowPack(row, item);
    const auto isThis = [id = item.IntegerId()](const BaseItem &other) { return other.IntegerId == id; };
    if (!Game::m_Items.IsInVipShop(isThis)) return row.SetAction({}, Button::Plain, {});
    row._itemDescription->setText(Texts::BoostersVipShopRedirectText());
    row.SetAction(Texts::BoostersVipShopRedirectButton(), Button::Plain,
                  [id = item.IntegerId()] { StoreDoors::OpenVipShop(id); });
}

void UIWindowSpecificInventory::ShowPack(UISpecificInventoryItem &row, const Item &item) {
    const IAPStoreProduct *pack = Game::FindPackWithBoost(*item.itemData);
    const int id = pack ? pack->ProductBackEndId.toInt() : 0;
    const auto known = std::ranges::find(Game::m_storePacksInfo, id, &StorePackInfo::InternalId);
    if (known != Game::m_storePacksInfo.end())
        row._itemDescription->setText(Texts::BoostersInfoGoToStore().replace("{PACK_NAME}", known->GetPackName()));
    row.SetAction(Texts::ItemGoToStoreButton(), Button::Plain, [item, id] {
        GameManager::HandleBoostIfPossible(item, [id] { StoreDoors::OpenPack(QString::number(id)); });
    });
}

void UIWindowSpecificInventory::ChooseAmount(const Item &item) {
    using enum InventoryBottomMenuData::WindowType;
    if (_bottomMenu->isVisible() && _bottomMenu->SelectedItem().IntegerId() == item.IntegerId())
        return _bottomMenu->setVisible(false); // the second tap closes it
    _bottomMenu->Setup({item, item.ItemKind == ItemKind::MyItem ? MyItems : GoldShop, true});
}

void UIWindowSpecificInventory::OnUse(const Item &item, QPointer<Button> tapped) {
    if (_windowType == WindowType::VipItems && item.Amount > 1) return ChooseAmount(item);
    Use(item, tapped);
}

void UIWindowSpecificInventory::OnBuy(const Item &item, QPointer<Button> tapped) {
    if (!GameManager::CheckIfEnoughGoldAvailable(item.GoldCost)) return;
    if (_windowType == WindowType::VipItems) return ChooseAmount(item);
    if (_windowType == WindowType::SpecialItems) {
        return GameManager::PayGold(
            item.GoldCost, [item, tapped] { GameManager::BuyItem(item, 1, tapped); },
            Premise::Unchanged([type = _itemType, needed = _itemsNeeded] { return AreMissing(type, needed); },
                               GameManager::OnRefreshPlayerItems),
            GameManager::Sums::Any);
    }
    if (!item.As<BaseItemBoost>()) return BuyAndUse(item, tapped);
    GameManager::HandleBoostIfPossible(item, [this, item, tapped] { BuyAndUse(item, tapped); });
}

void UIWindowSpecificInventory::BuyAndUse(const Item &item, QPointer<Button> tapped) {
    const auto buy = [this, item, tapped] {
        if (item.As<BaseItemRefreshQuests>()) ScreenManager::Instance()->Hide(this);
        GameManager::BuyAndUseItem(item, {.button = tapped});
    };
    GameManager::PayGold(item.GoldCost, buy,
                         GameManager::UntilFirstOrLast(item) && GameManager::UntilBoostsChange(item),
                         GameManager::Sums::Any);
}

void UIWindowSpecificInventory::Use(const Item &item, QPointer<Button> tapped) {
    if (_itemType == "peaceShield") RequestManager::LogMetric("tapUseShield", {{"itemId", item.IntegerId()}});
    if (!item.As<BaseItemRefreshQuests>()) return GameManager::UseItem(item, {.button = tapped});
    if (QuestDoors::AreMissionsOpen()) {
        ScreenManager::Instance()->Hide(this);
        return GameManager::UseItem(item, {.button = tapped});
    }
    if (!GameManager::CanRefreshQuests(item)) return;
    UIWindowGeneralPopup::Confirm(Texts::refreshMissionsRedirectPopupTitle(), Texts::refreshMissionsRedirectPopupText(),
                                  [item] { QuestDoors::OpenQuestsFor(item); });
}

#include "moc_UIWindowSpecificInventory.cpp"
