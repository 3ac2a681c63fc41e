#include "items/ItemCommands.h"
#include "account/AccountEvents.h"
#include "account/AttributionManager.h"
#include "alliances/AllianceCommands.h"
#include "bonuses/Booster.h"
#include "city/CityRequests.h"
#include "city/construction/Requirements.h"
#include "city/scene/CityView.h"
#include "commanders/Commander.h"
#include "commanders/CommanderEvents.h"
#include "commanders/PlayerItems.h"
#include "core/utils/Text.h"
#include "events/GlobalBuffs.h"
#include "events/KingdomEvents.h"
#include "items/BoostUse.h"
#include "items/ItemEvents.h"
#include "items/ItemRewards.h"
#include "items/UIModalItemsReceived.h"
#include "localization/Format.h"
#include "localization/ScriptLocalization.h"
#include "map/KingdomTerrain.h"
#include "map/MapCommands.h"
#include "map/MapEvents.h"
#include "map/PlayerMap.h"
#include "marches/OwnMarches.h"
#include "research/PlayerResearch.h"
#include "research/ResearchDoors.h"
#include "research/ResearchJobs.h"
#include "state/Game.h"
#include "state/Kingdoms.h"
#include "state/User.h"
#include "store/PlayerStore.h"
#include "store/StoreNews.h"
#include "store/StoreRequests.h"
#include "store/VipPrompt.h"
#include "ui/framework/GameViews.h"
#include "ui/framework/OpenScreens.h"
#include "ui/framework/ScreenManager.h"
#include "ui/framework/UIWindow.h"
#include "ui/notices/Ask.h"
#include "ui/notices/UINotification.h"
#include "ui/notices/UIWindowGeneralPopup.h"

namespace GameManager {

namespace Texts = ScriptLocalization;
using AttributionManager::TrackEvent;
using Deed = AttributionEvent::EventName;

namespace {

void ShowError(const QString &title, const QString &text) { UINotification::Show(title, text, "error_icon"); }

void ShowReceived(const Item &item, uint amount, QString text) {
    UINotification::Show(
        Texts::ConfirmationGetItemTitle(),
        text.replace("{ITEM_AMOUNT}", Utils::FormatNumber(amount)).replace("{ITEM_NAME}", item.GetTitle()),
        item.GetIconSpriteName());
}

// ---- Before the use

// A teleport to nowhere in particular leaves no army behind. Empty when the player may go.
QString TeleportRefusal(const Item &item) {
    const auto *teleport = item.As<BaseItemTeleport>();
    if (!teleport || teleport->TeleportType != BaseItemTeleport::Type::Random || Game::Marches.Armies.empty())
        return {};
    const bool isInSuperKingdom = Game::UserIsLocatedInSuperWonderKingdom(),
               isAtWar = KvKGameEvent::IsInvolvedInKvK(Game::m_User->MyOrOriginalRealKingdom());
    if (Game::EventGlobalBuff.HasTeleportBuff())
        return isInSuperKingdom || isAtWar ? Texts::OngoingMarchesTeleportPopUp() : QString();
    return isInSuperKingdom && isAtWar ? QString() : Texts::ActiveMarchesTeleportPopUp();
}

void WarnOfForest(const Item &item) {
    const auto *boost = item.As<BaseItemBoost>();
    if (boost && boost->BoostName == Booster::peaceShield
        && WarZone::IsTileInForest({Game::m_User->X, Game::m_User->Y}))
        ShowError(Texts::NoShieldInForestPopupTitle(), Texts::NoShieldInForestPopupText());
}

// The question whether the player wants to lose so much of it; empty when little is lost.
std::pair<QString, QString> WasteWarning(const Item &item, const ItemUse &use) {
    const std::int64_t quantity = item.Quantity();
    if (item.As<BaseItemSpeedUp>() && use.timer) {
        const std::int64_t left = use.timer->TimeLeft(), lost = quantity - left;
        if (lost >= 660 && static_cast<double>(left) * 1.2 < static_cast<double>(quantity))
            return {Texts::WarningSpeedUpTitle(),
                    Texts::WarningSpeedUpDescriptionQuantity().replace("{AMOUNT}", Utils::FormatTime(lost / 60 * 60))};
    }
    const Node learner = use.extraParams.if_contains("commanderId");
    const Commander *commander = Game::CommandersHandler.GetCommander(ConvertJson::ToUInt32(learner));
    if (item.Is("lordXp") && commander) {
        const std::int64_t lost = quantity * use.amount - commander->GetMaxRemainingExperience();
        if (lost >= 1000 && quantity < lost * 10)
            return {Texts::WarningCommanderXPTitleQuantity(),
                    Texts::WarningCommanderXPDescriptionQuantity().replace("{AMOUNT}", Utils::FormatNumber(lost))};
    }
    return {};
}

// ---- After it

void AddBookmarks(std::uint32_t places) {
    Game::Places.m_BookmarksCapacity += places;
    OnUpdateSavedBookmarks();
}

void GoToFort(Node place) {
    const int kingdom = ConvertJson::ToInt32(place["k"]);
    if (place)
        GoToMapCoordinates(ConvertJson::ToInt32(place["x"]), ConvertJson::ToInt32(place["y"]),
                           Game::m_Kingdoms.GetDisplayKingdomId(kingdom));
}

// Pieces for commanders have numbers of their own; the item that stands for one shows it.
std::vector<ItemModel> ReadPieces(Node loot, QLatin1StringView kind) {
    std::vector<ItemModel> pieces = ItemRewards::Read(loot);
    for (ItemModel &reward : pieces)
        for (const auto &[id, data] : Game::m_Items.allItemsDict)
            if (const auto *piece = dynamic_cast<const BaseItemEquipmentSupply *>(data.get());
                piece && piece->ServerCategory == kind && piece->TypeId == reward.Id.toInt()) {
                reward.Id = data->Id;
                break;
            }
    return pieces;
}

void AfterUse(const Item &item, const ItemUse &use, bool isBuyAndUse, Node message) {
    if (item.As<BaseItemBoost>()) StartBoost(item);
    if (item.As<BaseItemSummonMapFort>()) GoToFort(message["fortLocation"]);
    if (item.As<BaseItemLootChest>()) ResearchDoors::ShowTavernGifts(ItemRewards::Read(message["lootItems"]));
    if (item.As<BaseItemLootCrateKey>()) ResearchDoors::ShowTavernGifts(ItemRewards::Read(message["loot"]));
    if (const auto *pack = item.As<BaseItemResourcePack>()) {
        using enum BaseItemResourcePack::Type;
        if (pack->ChestType == HeroEquipment)
            UIModalItemsReceived::ShowEquipment(
                ReadPieces(message["chestEquipment"], QLatin1StringView("equipmentPart")));
        if (pack->ChestType == HeroSupplies) {
            // No push counts them.
            for (const ItemModel &supply : ItemRewards::Read(message["supplies"]))
                if (const int id = supply.Id.toInt(); Game::GetSupplyItemDefinition(id))
                    Game::UpdateSupplyState(id, static_cast<int>(supply.Amount));
            OnRefreshEquipmentOrSupply();
            UIModalItemsReceived::ShowSupplies(ReadPieces(message["supplies"], QLatin1StringView("supplyPart")));
        }
    }
    if (const auto *teleport = item.As<BaseItemTeleport>();
        teleport && teleport->TeleportType == BaseItemTeleport::Type::Random)
        OpenKingdomView();
    if (item.Is("bookmarkSlots")) AddBookmarks(item.Quantity() * use.amount);
    if (item.Is("lordXp"))
        return UINotification::Show(
            Texts::ConfirmationGetItemTitle(),
            Texts::XpPointsAddedNotification().replace(
                "{AMOUNT_XP_POINTS}", Utils::FormatNumber(std::uint64_t{item.Quantity()} * use.amount)),
            item.GetIconSpriteName());
    if (item.Is("changeName")) {
        TrackEvent(Deed::changeName);
        return UINotification::Show(Texts::ConfirmationGetItemTitle(), Texts::ChangeNameSuccessMessage(), "");
    }
    if (item.Is("changeSide"))
        return UINotification::Show(Texts::ChangePlayerSideConfirmationTitle(),
                                    Texts::ChangePlayerSideConfirmationDescription(), "mark_check");
    if (item.Is("resetHeroSkills"))
        return ShowGeneralModal(Texts::ResetHeroSkillTreeModalTitle(),
                                Texts::ResetHeroSkillTreeModalDescriptionSuccesful());
    if (item.Is("vipPoints") || item.Is("vipTime")) TrackEvent(Deed::activateVip);
    if (item.Is("vipPoints"))
        UINotification::Show(Texts::ConfirmationGetItemTitle(),
                             Texts::VipPointsAddedNotification().replace(
                                 "{POINTS}", Utils::FormatNumber(std::uint64_t{item.Quantity()} * use.amount)),
                             "vip_quests");
    else if (item.Is("vipTime"))
        UINotification::Show(Texts::ConfirmationGetItemTitle(),
                             Texts::VipTimeAddedNotification().replace(
                                 "{TIME}", Utils::FormatTimeFriendly(std::uint64_t{item.Quantity()} * use.amount)),
                             "vip_quests");
    else if (!use.timer && !(item.As<BaseItemToken>() && isBuyAndUse)) // that a job is shorter is seen where it is
        ShowReceived(item, use.amount, Texts::ItemsMultipleUseMessageConfirmation());
}

void TellNotCompleted() { ShowGeneralModal(Texts::ActionNotCompleted(), Texts::PleaseTryAgainLater()); }

void TellRefusal(const Item &item, const ItemUse &use, const Response &response) {
    if (item.Is("changeName")) { // what the servers said no to can only be the name
        if (Utils::ContainsSymbols(use.info))
            ShowError(Texts::SpecialCharacterErrorTitle(), Texts::SpecialCharacterErrorDescription());
        else
            ShowError(Texts::NameTaken(), Texts::NameTakenDescription());
    } else if (const auto *castle = item.As<BaseItemUpgradeCastle>()) {
        if (Game::GetBuildingLevel(BuildingsTypes::CASTLE) >= castle->Level)
            ShowError(Texts::Error(), Texts::instantUpgradeAlreadyReachedErrorText());
        else
            ShowError(Texts::instantUpgradeMissingBuildingErrorTitle(),
                      Texts::instantUpgradeMissingBuildingErrorText());
    } else if (const auto *research = item.As<BaseItemInstantResearch>()) {
        const std::string reason = ConvertJson::ToUtf8(response.Message()["errorMessage"]);
        const auto *buildings =
            Game::m_Requirements.GetBuildingsNeeded(Requirements::Research, research->ResearchType, research->Level);
        if (reason == "You have a research in progress")
            ShowError(Texts::ResearchInProgress(), Texts::ResearchInProgressSpeedUpCurrentResearch());
        else if (reason == "You already have this research")
            ShowError(Texts::Error(), Texts::instantResearchAlreadyResearchedErrorTitle());
        else if (reason == "Buildings requirement not met" && buildings && !buildings->empty())
            ShowError(Texts::Error(), Texts::instantResearchMissingBuildingLevelErrorTitle().replace(
                                          "{level}", QString::number(buildings->begin()->second)));
        else
            ShowError(Texts::Error(), Texts::PleaseTryAgainLater());
    } else {
        TellFailure(response);
    }
}

// ---- The commands

// What must not be disturbed while the castle grows or a research is learnt at once; over with any answer.
class InUse {
  public:
    explicit InUse(const Item &item)
        : flag_(item.As<BaseItemUpgradeCastle>()     ? &Game::City.ItemUpgradeCastleInUse
                : item.As<BaseItemInstantResearch>() ? &Game::Jobs.ItemInstantResearchInUse
                                                     : nullptr) {
        if (flag_) *flag_ = true;
    }
    ~InUse() {
        if (flag_) *flag_ = false;
    }
    InUse(const InUse &) = delete;

  private:
    bool *flag_;
};

Routine<> IUseItem(Item item, ItemUse use, bool isBuyAndUse) {
    co_await EndOfFrame();
    if (item.itemData->ItemCategory == ItemCategory::Speedup) OnUseItem(item);
    if (const QString refusal = TeleportRefusal(item); !refusal.isEmpty()) {
        ShowGeneralModal(Texts::Teleport(), refusal);
        co_return;
    }
    WarnOfForest(item);
    if (item.As<BaseItemUpgradeCastle>()) {
        UIWindow::ShowClean();
        if (CityView *city = CityView::Instance()) city->HighlightTile(0, true);
    }
    const InUse inUse(item);
    const Waiting waiting(use.button);
    const Response response =
        co_await RequestManager::UseItem(item, use.amount, use.timer.get(), isBuyAndUse, use.info, use.extraParams);
    if (response.IsOk())
        AfterUse(item, use, isBuyAndUse, response.Message());
    else
        TellFailure(response, [&] { TellRefusal(item, use, response); });
    if (item.Is("changeName")) UpdateUserName(response.IsOk());
}

Routine<> IBuyItem(Item item, uint amount, Routine<Response> purchase, QPointer<Button> button) {
    const Waiting waiting(button);
    const Response response = co_await purchase;
    const auto &offer = item.VipShopDetails;
    if (response.IsOk()) {
        if (offer) Game::m_Items.playerVipShopItemsDict[static_cast<int>(offer->Position)] += static_cast<int>(amount);
        ShowReceived(item, amount, Texts::ItemsMultipleGetMessageConfirmation());
    } else {
        TellFailure(response, TellNotCompleted);
    }
    if (offer) OnUpdateVipShop(); // also when the shop has changed its offers meanwhile
}

std::uint32_t BookmarksIn(const RequestManager::ItemCounts &items) {
    std::uint32_t places = 0;
    for (const auto &[id, amount] : items)
        if (const auto item = Game::m_Items.GetItem(id); item && item->Is("bookmarkSlots"))
            places += item->Quantity() * amount;
    return places;
}

Routine<> IBuyAndUseAmountItems(RequestManager::ItemCounts useItems, RequestManager::ItemCounts buyItems,
                                std::int64_t totalQuantity, QString resourceName, QString iconName) {
    const Response response = co_await RequestManager::PurchaseUseResourceItems(useItems, buyItems);
    if (response.IsOk()) {
        if (const std::uint32_t places = BookmarksIn(useItems) + BookmarksIn(buyItems)) AddBookmarks(places);
        UINotification::Show(Texts::ConfirmationGetItemTitle(),
                             Texts::ItemsResourcesAddedNotification()
                                 .replace("{TOTAL_RESOURCE}", Utils::FormatNumber(totalQuantity))
                                 .replace("{RESOURCE}", resourceName),
                             iconName);
    } else {
        TellFailure(response, TellNotCompleted);
    }
    OnBuyUseItemAmountAction();
}

Routine<> IStartInstantComplete(QString timerType, int goldCost, QPointer<Button> button) {
    const Waiting waiting(button);
    const Response response = co_await RequestManager::UseInstantSpeedup(timerType, goldCost);
    if (response.IsOk() && button)
        BaseScreen::CloseAround(*button); // the one behind it goes on where it was left
    else if (!response.IsOk())
        TellFailure(response, [] { ShowError(Texts::Error(), Texts::ActionNotCompleted()); });
}

} // namespace

void UseItem(const Item &item, const ItemUse &use) {
    const auto go = [=] { StartRoutine(IUseItem(item, use, false)); };
    if (item.As<BaseItemBoost>()) return HandleBoostIfPossible(item, go);
    const auto [title, question] = WasteWarning(item, use);
    if (question.isEmpty()) return go();
    UIWindowGeneralPopup::ShowGeneral(
        go, [] {}, title, question);
}

bool CanRefreshQuests(const Item &item) {
    using enum BaseItemRefreshQuests::Type;
    const auto *quests = item.As<BaseItemRefreshQuests>();
    if (quests && quests->QuestType == Alliance && !Game::m_User->IsInAlliance()) {
        UIWindowGeneralPopup::ShowGeneral(
            LaunchJoinAllianceOrAllianceWindow, [] {}, Texts::Warning(), Texts::MissionsJoinAlliance());
        return false;
    }
    if (quests && quests->QuestType == Vip && !Game::Store.VipState.IsActive) {
        LaunchActivateVIPWindow();
        return false;
    }
    return true;
}

void BuyAndUseItem(const Item &item, const ItemUse &use) { StartRoutine(IUseItem(item, use, true)); }

void BuyItem(const Item &item, uint amount, Button *button) {
    StartRoutine(IBuyItem(item, amount, RequestManager::PurchaseItem(item.Id(), amount), button));
}

void UseItemAllianceStore(const Item &item, uint amount, Button *button) {
    StartRoutine(IBuyItem(item, amount, RequestManager::PurchaseAllianceStoreItem(item.Id(), amount), button));
}

void PurchaseVipShopItem(const Item &item, uint amount, Button *button) {
    const VipShopDetails &offer = *item.VipShopDetails;
    StartRoutine(IBuyItem(
        item, amount,
        RequestManager::PurchaseVipShopItem(offer.Position, offer.ItemId, amount, Game::m_Items.VipShopListKey()),
        button));
}

void BuyAndUseAmountItems(const RequestManager::ItemCounts &useItems, const RequestManager::ItemCounts &buyItems,
                          std::int64_t totalQuantity, const QString &resourceName, const QString &iconName) {
    StartRoutine(IBuyAndUseAmountItems(useItems, buyItems, totalQuantity, resourceName, iconName));
}

void StartInstantComplete(const QString &timerType, int goldCost, Button *button) {
    StartRoutine(IStartInstantComplete(timerType, goldCost, button));
}

} // namespace GameManager
