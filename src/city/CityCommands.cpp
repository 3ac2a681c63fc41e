#include "city/CityCommands.h"
#include "bonuses/Bonuses.h"
#include "city/CityRequests.h"
#include "city/Embassy.h"
#include "city/construction/UIUpgradeStatsHelper.h"
#include "city/scene/CityMap.h"
#include "city/scene/UICityTileComponent.h"
#include "core/device/SoundManager.h"
#include "items/BlackMarket.h"
#include "items/ItemDoors.h"
#include "items/ItemEvents.h"
#include "localization/Format.h"
#include "localization/Localization.h"
#include "localization/ScriptLocalization.h"
#include "marches/MarchCommands.h"
#include "state/GameTutorial.h"
#include "store/PlayerStore.h"
#include "store/Spending.h"
#include "store/StoreEvents.h"
#include "store/catalog/PromoPacks.h"
#include "ui/celebration/UITriumph.h"
#include "ui/controls/Button.h"
#include "ui/framework/OpenScreens.h"
#include "ui/framework/ScreenManager.h"
#include "ui/framework/UIWindow.h"
#include "ui/notices/Ask.h"
#include "ui/notices/UINotification.h"

namespace GameManager {

namespace {

QString NameWithLevel(const Building &building) {
    return Localization::WithLevel(BuildingsTypes::names(building.Type), building.Level);
}

Routine<> StartCreateBuilding(int type, int tile, QPointer<Button> button) {
    auto &calls = Game::City.m_builderCalls;
    const auto called = std::ranges::find(calls, std::optional(tile)); // a repeated request reuses its builder
    const int slot = called != calls.end() ? static_cast<int>(called - calls.begin()) : Game::GetFreeBuilder();
    if (slot == 0) co_return;
    const Waiting waiting(button);
    const OpenScreens own;
    std::optional<int> &call = calls[static_cast<std::size_t>(slot)];
    call = tile;
    const Response response = co_await RequestManager::CreateBuilding(tile, type, slot);
    call.reset();
    OnRefreshCity();
    if (!response.IsOk()) co_return ShowFailure(response);
    own.Close();
    if (const Node timer = response.Message()["upgradeTimer"])
        SetUpgradeTimer(std::make_shared<UpgradeBuildingTimer>(timer, slot));
}

// The building confirmed by the servers, or the one whose first level is under construction.
std::optional<Building> ActualBuilding(int tile) {
    if (const Building *building = Game::GetBuilding(tile)) return *building;
    if (const auto job = Game::IsBuildingOnTile(tile)) return Building{job->TypeId, job->Level, tile};
    return {};
}

Routine<> StartInstantBuild(int type, int tile, QPointer<Button> button) {
    const Waiting waiting(button);
    const std::optional<Building> before = buildingTiles[std::size_t(tile)];
    Building building = BuildingFactory::make(type, tile);
    building.Level = before ? before->Level + 1 : 1;
    ApplyInstantBuild(building);

    const int seconds = ConstructionSeconds(type, building.Level);
    const bool isFree = IsFreeAtOnce(type, building.Level);
    const std::int64_t price = isFree ? 0 : Game::m_InstantBuildCosts.getGoldNeeded(seconds).value_or(0);
    const Response response =
        co_await ForGold(price, RequestManager::InstantBuild(tile, type, building.Level, seconds, isFree));
    SoundManager::PlayBuildingPlacementSound();
    if (response.Message()["building"]) {
        FinishBuilding(building);
        co_return;
    }
    if (response.Code() == 0) co_return ShowFailure(response); // no reply: it may have been built
    buildingTiles[std::size_t(tile)] = ActualBuilding(tile);
    OnRefreshCity();
    ShowFailure(response, [&] {
        UINotification::ShowFailure(ScriptLocalization::ActionNotCompleted(),
                                    NameWithLevel(building) + "\n" + ScriptLocalization::PleaseTryAgainLater());
    });
}

Routine<> IInstantDemolish(int tile) {
    const Waiting waiting;
    const OpenScreens own;
    const Building *building = Game::GetBuilding(tile);
    const int type = building ? building->Type : BuildingsTypes::NONE;
    if (type == BuildingsTypes::EMBASSY) co_await ISendReinforcementsHome(0);
    const Response response = co_await RequestManager::InstantDemolish(tile);
    if (!response.IsOk()) co_return ShowFailure(response);
    Game::DemolishBuilding(tile);
    buildingTiles[std::size_t(tile)].reset();
    OnRefreshCity();
    own.Close();
}

// What the castle's new levels have brought. A line may only end between two benefits.
QString CastleGains(int before, int level) {
    std::vector<UpgradeStatRowData> gains;
    for (int next = before + 1; next <= level; ++next)
        for (const UpgradeStatRowData &gain :
             UIUpgradeStatsHelper::Collect(Requirements::Construction, BuildingsTypes::CASTLE, next)) {
            const auto known = std::ranges::find(gains, gain.Text, &UpgradeStatRowData::Text);
            known == gains.end() ? gains.push_back(gain) : void(known->UpgradeValue += gain.UpgradeValue);
        }
    QStringList texts;
    for (const UpgradeStatRowData &gain : gains) {
        QString text = gain.Text + " +" + Utils::FormatNumber(gain.UpgradeValue) + (gain.ShowPercentage ? "%" : "");
        texts << text.replace(u' ', QChar(QChar::Nbsp));
    }
    return texts.join("   ");
}

void OnNewCastleLevel(int level) {
    if (level == marketLevel) OpenBlackMarket();
    if (IsGrowthEventActive() && !Game::Store.playerHasGrowthFundPack
        && Game::GrowthFundLevelDefinition.Contains(static_cast<std::uint32_t>(level)))
        Game::FundNotifications.GrowthFund = true;
    UpdateStorePacks(); // the owner of the fund may have a prize
    PromoPacks::CheckForCastleWelcomePack(level);
}

} // namespace

void CreateBuilding(int buildingType, int tile, Button *button) {
    if (CanStandOn(buildingType, tile)) StartRoutine(StartCreateBuilding(buildingType, tile, button));
}

void InstantBuild(int buildingType, int tile, Button *button) {
    if (CanStandOn(buildingType, tile)) StartRoutine(StartInstantBuild(buildingType, tile, button));
}

int ConstructionSeconds(int buildingType, int level) {
    return Game::m_Bonuses.GetNewConstructionRealTime(
        std::max(Game::m_Requirements.BuildRequirementsData.GetTimeNeeded(buildingType, level), 0));
}

bool IsFreeAtOnce(int buildingType, int level) {
    return ConstructionSeconds(buildingType, level) <= Game::Store.VipState.FreeSpeedUpSeconds();
}

void InstantDemolish(int tile) {
    if (BuildingOn(tile)) StartRoutine(IInstantDemolish(tile));
}

void ApplyInstantBuild(const Building &building) {
    buildingTiles.at(std::size_t(building.Tile)) = building;
    OnRefreshCity();
    if (!ScreenManager::Instance()->IsScreenShown("Rate App Modal")) UIWindow::ShowClean(); // leave that one open
}

bool CelebrateCastle(const Building &castle, int before) {
    if (castle.Level < marketLevel) return false; // the levels below take only minutes
    const QString picture = UICityTileComponent::PictureOf(castle);
    const CityMap::Sprite place = CityMap::Get().sprites.value(picture);
    UITriumph::Show({NameWithLevel(castle), CastleGains(before, castle.Level), picture,
                     -place.corner.x() / place.size.width(), "castle"});
    if (before < marketLevel && castle.Level >= marketLevel)
        UINotification::ShowFeat({.title = ScriptLocalization::BlackMarketTitle(),
                                  .description = ScriptLocalization::BlackMarketOpened(),
                                  .iconName = "black_market_indicator",
                                  .open = ItemDoors::OpenBlackMarket});
    return true;
}

void FinishBuilding(const Building &building) {
    const int before = Game::GetBuildingLevel(building.Type);
    buildingTiles.at(std::size_t(building.Tile)) = building;
    Game::AddBuilding(building);
    if (GameTutorial::IsGameTutorialActive()) SoundManager::PlayCompleteActionSound(); // there is no notice then
    const bool isCastle = building.Tile == CityPlots::castle, isLarger = isCastle && building.Level > before;
    const bool isCelebrated = isLarger && CelebrateCastle(building, before);
    if (!isCelebrated && (isLarger || !isCastle)) // several pushes may tell of the same castle
        UINotification::Show(ScriptLocalization::BuildingCompleted(), NameWithLevel(building), "construction_icon",
                             isLarger);
    if (isCastle) OnNewCastleLevel(building.Level);
}

void OpenBlackMarket() {
    StartRoutine(RequestNewBlackMarketItem());
    Game::m_Items.RemoveBeginnerTeleports();
    OnRefreshPlayerItems();
}

bool TakesTeleports(int castleLevel) {
    return castleLevel >= marketLevel && Game::GetBuildingLevel(BuildingsTypes::CASTLE) < marketLevel
           && Game::m_Items.OwnsTeleport(BaseItemTeleport::Type::Beginner);
}

} // namespace GameManager
