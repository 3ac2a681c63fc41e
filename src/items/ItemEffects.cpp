#include "items/ItemEffects.h"
#include "account/AttributionManager.h"
#include "alliances/AllianceCommands.h"
#include "bonuses/Booster.h"
#include "city/CityCommands.h"
#include "city/construction/Requirements.h"
#include "city/scene/CityView.h"
#include "commanders/Commander.h"
#include "commanders/CommanderEvents.h"
#include "commanders/Hero.h"
#include "commanders/PlayerItems.h"
#include "core/utils/Text.h"
#include "events/GlobalBuffs.h"
#include "events/KingdomEvents.h"
#include "items/BoostUse.h"
#include "items/ItemRewards.h"
#include "items/UIModalItemsReceived.h"
#include "localization/Format.h"
#include "localization/ScriptLocalization.h"
#include "map/KingdomTerrain.h"
#include "map/MapCommands.h"
#include "map/MapEvents.h"
#include "map/PlayerMap.h"
#include "marches/OwnMarches.h"
#include "quests/TimeBasedQuests.h"
#include "research/ResearchDoors.h"
#include "research/ResearchJobs.h"
#include "state/Game.h"
#include "state/Kingdoms.h"
#include "state/User.h"
#include "store/PlayerStore.h"
#include "store/StoreDefinitions.h"
#include "store/VipPrompt.h"
#include "ui/celebration/UITriumph.h"
#include "ui/framework/OpenScreens.h"
#include "ui/framework/UIWindow.h"
#include "ui/notices/Ask.h"
#include "ui/notices/UINotification.h"
#include "ui/notices/UIWindowGeneralPopup.h"

namespace Texts = ScriptLocalization;
using GameManager::ItemUse, GameManager::ShowGeneralModal;
using Question = ItemEffect::Question;
using Deed = AttributionEvent::EventName;

void GameManager::AddBookmarks(std::uint32_t places) {
    Game::Places.m_BookmarksCapacity += places;
    OnUpdateSavedBookmarks();
}

namespace {

void ShowNotice(const QString &text, const QString &icon) {
    UINotification::Show(Texts::ConfirmationGetItemTitle(), text, icon);
}

// Whether the player still looks at the window where the item was used.
bool IsAwaited(const ItemUse &use) { return !use.button || IsInFront(*use.button); }

std::uint64_t Total(const Item &item, const ItemUse &use) { return std::uint64_t{item.Quantity()} * use.amount; }

// ---- Speed-ups and experience

Question AskToWasteTime(const Item &item, const ItemUse &use) {
    if (!use.timer) return {};
    const std::int64_t quantity = item.Quantity(), left = use.timer->TimeLeft(), lost = quantity - left;
    if (lost < 660 || static_cast<double>(left) * 1.2 >= static_cast<double>(quantity)) return {};
    return {Texts::WarningSpeedUpTitle(),
            Texts::WarningSpeedUpDescriptionQuantity().replace("{AMOUNT}", Utils::FormatTime(lost / 60 * 60))};
}

// Whether so much would be lost that the player is asked, for an item that gives a quantity.
bool IsMuch(std::int64_t lost, std::int64_t quantity) { return lost >= 1000 && quantity < lost * 10; }

Question AskToWasteExperience(const Item &item, const ItemUse &use) {
    const Node learner = use.extraParams.if_contains("commanderId");
    const Commander *commander = Game::CommandersHandler.GetCommander(ConvertJson::ToUInt32(learner));
    if (!commander) return {};
    const std::int64_t quantity = item.Quantity(),
                       lost = quantity * use.amount - commander->GetMaxRemainingExperience();
    if (!IsMuch(lost, quantity)) return {};
    return {Texts::WarningCommanderXPTitleQuantity(),
            Texts::WarningCommanderXPDescriptionQuantity().replace("{AMOUNT}", Utils::FormatNumber(lost))};
}

void ShowExperience(const Item &item, const ItemUse &use) {
    ShowNotice(Texts::XpPointsAddedNotification().replace("{AMOUNT_XP_POINTS}", Utils::FormatNumber(Total(item, use))),
               item.GetIconSpriteName());
}

// ---- Boosts

void StartBoost(const Item &item, const ItemUse &, Node) { GameManager::StartBoost(item); }

void ShowShield(const Item &, const ItemUse &) {
    if (WarZone::IsTileInForest(Game::m_User->GridPosition())) return; // the player knows that it has no effect there
    UINotification::Show(Texts::ShieldActivatedNotificationTitle(), Texts::ShieldActivatedNotificationText(),
                         Booster::peaceShield);
}

// ---- Teleports and maps

bool IsRandomTeleport(const Item &item) {
    return item.As<BaseItemTeleport>()->TeleportType == BaseItemTeleport::Type::Random;
}

// Why a random teleport is impossible while armies are away; empty if it is possible.
QString TeleportRefusal(const Item &item) {
    if (!IsRandomTeleport(item) || Game::Marches.Armies.empty()) return {};
    const bool isInSuperKingdom = Game::UserIsLocatedInSuperWonderKingdom(),
               isAtWar = KvKGameEvent::IsInvolvedInKvK(Game::m_User->MyOrOriginalRealKingdom());
    if (Game::EventGlobalBuff.HasTeleportBuff())
        return isInSuperKingdom || isAtWar ? Texts::OngoingMarchesTeleportPopUp() : QString();
    return isInSuperKingdom && isAtWar ? QString() : Texts::ActiveMarchesTeleportPopUp();
}

bool CanTeleport(const Item &item) {
    const QString refusal = TeleportRefusal(item);
    if (!refusal.isEmpty()) ShowGeneralModal(Texts::Teleport(), refusal);
    return refusal.isEmpty();
}

Routine<> IShowNewPlace() {
    co_await Seconds(0.5); // the new place arrives by a push
    GameManager::GoToMapCoordinates(Game::m_User->GridPosition());
}

void ShowNewPlace(const Item &item, const ItemUse &use, Node) {
    if (!IsRandomTeleport(item) || !IsAwaited(use)) return;
    UIWindow::ShowClean(); // another tap would use another teleport
    StartRoutine(IShowNewPlace());
}

// Only rallies can storm a fort, which would disappear before a player without allies has found some.
bool CanStormFort(const Item &) {
    if (Game::m_User->IsInAlliance()) return true;
    UIWindowGeneralPopup::Confirm(Texts::RallyJoinAlliancePopUpTitle(),
                                  Texts::SpecialFortGenericEventHowItWorksDescription(),
                                  GameManager::LaunchJoinAllianceOrAllianceWindow, {}, Texts::JoinAlliance());
    return false;
}

void GoToFort(const Item &item, const ItemUse &use, Node message) {
    const Node place = message["fortLocation"];
    if (!place) return;
    const GridPosition fort = Game::m_Kingdoms.GetGridPositionFromRealKingdom(
        {ConvertJson::ToInt32(place["x"]), ConvertJson::ToInt32(place["y"])}, ConvertJson::ToInt32(place["k"]));
    const auto go = [fort] {
        UIWindow::ShowClean(); // another tap would use another map
        GameManager::GoToMapCoordinates(fort);
    };
    if (IsAwaited(use)) return go();
    UINotification::Show({.title = item.GetTitle(),
                          .description = Game::m_Kingdoms.GetDisplayCoordinatesWithKingdomString(fort),
                          .iconName = item.GetIconSpriteName(),
                          .open = go});
}

// ---- Levels at once

Question AskToLoseTeleports(const Item &item, const ItemUse &) {
    if (!GameManager::TakesTeleports(item.itemData->Level)) return {};
    return {Texts::BeginnerTeleportWarningTitle(), Texts::BeginnerTeleportWarningDescription()};
}

bool ShowCastle(const Item &) {
    UIWindow::ShowClean();
    if (CityView *city = CityView::Instance()) city->HighlightTile(0, true);
    return true;
}

void ShowCastleRefusal(const Item &item, const ItemUse &, Node) {
    if (Game::GetBuildingLevel(BuildingsTypes::CASTLE) >= item.itemData->Level)
        UINotification::ShowFailure(Texts::Error(), Texts::instantUpgradeAlreadyReachedErrorText());
    else
        UINotification::ShowFailure(Texts::instantUpgradeMissingBuildingErrorTitle(),
                                    Texts::instantUpgradeMissingBuildingErrorText());
}

void ShowResearchRefusal(const Item &item, const ItemUse &, Node message) {
    const QString reason = ReasonOf(message);
    const auto *buildings = Game::m_Requirements.GetBuildingsNeeded(
        Requirements::Research, item.As<BaseItemInstantResearch>()->ResearchType, item.itemData->Level);
    if (reason == "You have a research in progress")
        UINotification::ShowFailure(Texts::ResearchInProgress(), Texts::ResearchInProgressSpeedUpCurrentResearch());
    else if (reason == "You already have this research")
        UINotification::ShowFailure(Texts::Error(), Texts::instantResearchAlreadyResearchedErrorTitle());
    else if (reason == "Buildings requirement not met" && buildings && !buildings->empty())
        UINotification::ShowFailure(Texts::Error(), Texts::instantResearchMissingBuildingLevelErrorTitle().replace(
                                                        "{level}", QString::number(buildings->begin()->second)));
    else
        UINotification::ShowFailure(Texts::Error(), Texts::PleaseTryAgainLater());
}

// ---- Chests

template<const char *key> void ShowLoot(const Item &, const ItemUse &use, Node message) {
    const std::vector<ItemModel> rewards = ItemRewards::Read(message[key]);
    IsAwaited(use) ? ResearchDoors::ShowTavernGifts(rewards) : ItemRewards::ShowNotice(rewards);
}
constexpr char lootItems[] = "lootItems", loot[] = "loot";

// Equipment and supplies for commanders aren't items themselves. They look like the items that are parts of them.
template<class Definition>
std::vector<Item> ReadPieces(Node pieces, const char *part, const Definition *(*find)(int id)) {
    std::vector<Item> items;
    for (const ItemModel &reward : ItemRewards::Read(pieces)) {
        const Definition *piece = find(reward.Id.toInt());
        if (!piece) continue;
        const auto data = std::make_shared<BaseItemEquipmentSupply>();
        data->ServerCategory = part;
        data->TypeId = piece->ItemId;
        data->Rarity = piece->Rarity;
        items.push_back({data, static_cast<int>(reward.Amount)});
    }
    return items;
}

void ShowNoticeOf(const std::vector<Item> &pieces) {
    UIComponentNotification::Rewards rows;
    for (const Item &piece : pieces) {
        const QString count = Utils::FormatNumber(piece.Amount), name = piece.GetTitle();
        rows.emplace_back(piece.GetIconSpriteName(), pieces.size() > 1  ? count
                                                     : piece.Amount > 1 ? count + " × " + name
                                                                        : name);
    }
    if (!rows.empty()) UINotification::ShowWithRewards(Texts::Rewards(), rows, "_empty");
}

void ShowPieces(const Item &item, const ItemUse &use, Node message) {
    using enum BaseItemResourcePack::Type;
    const auto type = item.As<BaseItemResourcePack>()->ChestType;
    if (type == HeroEquipment) {
        std::vector<Item> equipment =
            ReadPieces(message["chestEquipment"], "equipmentPart", Game::GetEquipmentItemDefinition);
        IsAwaited(use) ? UIModalItemsReceived::ShowEquipment(std::move(equipment)) : ShowNoticeOf(equipment);
    }
    if (type != HeroSupplies) return;
    std::vector<Item> supplies = ReadPieces(message["supplies"], "supplyPart", Game::GetSupplyItemDefinition);
    for (const Item &supply : supplies) // there is no push for their counts
        Game::UpdateSupplyState(supply.As<BaseItemEquipmentSupply>()->TypeId, supply.Amount);
    GameManager::OnRefreshEquipmentOrSupply();
    IsAwaited(use) ? UIModalItemsReceived::ShowSupplies(std::move(supplies)) : ShowNoticeOf(supplies);
}

// ---- The player

void ShowMoreBookmarks(const Item &item, const ItemUse &) {
    ShowNotice(Texts::BookmarkSlotsAddedNotification(), item.GetIconSpriteName());
}

void ShowNewName(const Item &, const ItemUse &) {
    AttributionManager::TrackEvent(Deed::changeName);
    ShowNotice(Texts::ChangeNameSuccessMessage(), "");
}

// The servers only refuse it because of the name.
void ShowNameRefusal(const Item &, const ItemUse &use, Node) {
    if (Utils::ContainsSymbols(use.info))
        UINotification::ShowFailure(Texts::SpecialCharacterErrorTitle(), Texts::SpecialCharacterErrorDescription());
    else
        UINotification::ShowFailure(Texts::NameTaken(), Texts::NameTakenDescription());
}

void ShowNewSide(const Item &, const ItemUse &use) {
    // The push with the new side may come later: until then, another tap would change it back, for another item.
    if (use.button) BaseScreen::CloseAround(*use.button);
    UINotification::Show(Texts::ChangePlayerSideConfirmationTitle(), Texts::ChangePlayerSideConfirmationDescription(),
                         "mark_check");
}

void ForgetSkills(const Item &, const ItemUse &, Node) {
    Game::HeroHandler.Hero.ResetHeroSkillTree();
    GameManager::UpdateHeroSkillPoints();
}

void ShowForgottenSkills(const Item &item, const ItemUse &use) {
    const QString title = Texts::ResetHeroSkillTreeModalTitle(),
                  text = Texts::ResetHeroSkillTreeModalDescriptionSuccesful();
    IsAwaited(use) ? ShowGeneralModal(title, text) : UINotification::Show(title, text, item.GetIconSpriteName());
}

Question AskToWasteVipPoints(const Item &item, const ItemUse &use) {
    const std::uint32_t level = Game::Store.VipState.Level;
    if (!Game::VIPLevels.Contains(level)) return {};
    if (!Game::VIPLevels.Contains(level + 1)) return {Texts::Warning(), Texts::VipPointsHaveNoEffect()};
    const std::uint32_t highest = std::prev(Game::VIPLevels.end())->first;
    const std::int64_t lost = static_cast<std::int64_t>(Total(item, use)) - GameManager::MissingVipPoints(highest);
    if (!IsMuch(lost, item.Quantity())) return {};
    return {Texts::Warning(), Texts::VipPointsBeyondHighestLevel().replace("{AMOUNT}", Utils::FormatNumber(lost))};
}

// With a high VIP level, quests can be collected without starting them. New ones take their place.
Question AskToWasteQuests(const Item &item, const ItemUse &) {
    const auto kind = item.As<BaseItemRefreshQuests>()->QuestType;
    if (kind == BaseItemRefreshQuests::Type::None) return {};
    const auto type = static_cast<TimeBasedQuestType>(static_cast<int>(kind) - 1);
    const auto isLost = [type](const TimeBasedQuest &quest) {
        return quest.QuestStatus == TimeBasedQuest::Status::Available && quest.CanCollect(type);
    };
    if (std::ranges::none_of(Game::QuestsOf(type).quests, isLost)) return {};
    return {Texts::Warning(), Texts::UncollectedRewardsLost()};
}

void ShowVipPoints(const Item &item, const ItemUse &use) {
    AttributionManager::TrackEvent(Deed::activateVip);
    const bool haveBroughtLevel = Game::Store.VipState.Points < Total(item, use); // the count begins anew at each
    if (haveBroughtLevel && UITriumph::IsAny()) return;                           // it is celebrated
    ShowNotice(Texts::VipPointsAddedNotification().replace("{POINTS}", Utils::FormatNumber(Total(item, use))),
               "vip_quests");
}

void ShowVipTime(const Item &item, const ItemUse &use) {
    AttributionManager::TrackEvent(Deed::activateVip);
    ShowNotice(Texts::VipTimeAddedNotification().replace("{TIME}", Utils::FormatTimeFriendly(Total(item, use))),
               "vip_quests");
}

const ItemEffect effects[] = {
    {.category = "speedUp", .askFirst = AskToWasteTime},
    {.category = "lordXp", .askFirst = AskToWasteExperience, .showResult = ShowExperience},
    {.category = Booster::peaceShield, .apply = StartBoost, .showResult = ShowShield},
    {.category = "teleport", .prepare = CanTeleport, .apply = ShowNewPlace},
    {.category = "fortMap", .prepare = CanStormFort, .apply = GoToFort},
    {.category = "instantUpgrade",
     .askFirst = AskToLoseTeleports,
     .prepare = ShowCastle,
     .isInUse = &Game::City.ItemUpgradeCastleInUse,
     .showResult = [](const Item &, const ItemUse &) {}, // a larger castle is always announced
     .showRefusal = ShowCastleRefusal},
    {.category = "instantResearch",
     .isInUse = &Game::Jobs.ItemInstantResearchInUse,
     .showRefusal = ShowResearchRefusal},
    {.category = "lootChest", .apply = ShowLoot<lootItems>},
    {.category = "lootCrateKey", .apply = ShowLoot<loot>},
    {.category = "chest", .apply = ShowPieces},
    {.category = "equipmentChest", .apply = ShowPieces},
    {.category = "suppliesChest", .apply = ShowPieces},
    {.category = "bookmarkSlots",
     .apply = [](const Item &item, const ItemUse &use,
                 Node) { GameManager::AddBookmarks(item.Quantity() * use.amount); },
     .showResult = ShowMoreBookmarks},
    {.category = "changeName", .showResult = ShowNewName, .showRefusal = ShowNameRefusal},
    {.category = "changeSide", .showResult = ShowNewSide},
    {.category = "resetHeroSkills", .apply = ForgetSkills, .showResult = ShowForgottenSkills},
    {.category = "refreshMissions", .askFirst = AskToWasteQuests},
    {.category = "vipPoints", .askFirst = AskToWasteVipPoints, .showResult = ShowVipPoints},
    {.category = "vipTime", .showResult = ShowVipTime},
};

const ItemEffect ofOtherBoosts{.category = "", .apply = StartBoost};

} // namespace

const ItemEffect &EffectOf(const Item &item) {
    static const ItemEffect none{.category = ""};
    const auto effect = std::ranges::find_if(effects, [&](const ItemEffect &entry) { return item.Is(entry.category); });
    return effect != std::end(effects) ? *effect : item.As<BaseItemBoost>() ? ofOtherBoosts : none;
}
