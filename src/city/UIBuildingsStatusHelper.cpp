/*
 * Shows the building on the active tile and opens the windows for its details and its upgrade.
 * RefreshView copies the building into activeBuilding, which the upgrade button's handler reads
 * later.
 */
#include "city/UIBuildingsStatusHelper.h"
#include "localization/ScriptLocalization.h"
#include "net/RequestManager.h"
#include "state/BuildRequirements.h"
#include "ui/framework/ScreenManager.h"

void UIBuildingsStatusHelper::Awake() {
    _buildingInfoButton->SetButtonActions([] { ScreenManager::Instance()->OpenScreen("Modal - Stats", false); });
    _upgradeButton->SetButtonActions([this] { OnUpgradeButtonClicked(); });
}

void UIBuildingsStatusHelper::OnEnable() {
    RefreshView();
    WhileActive(
        GameManager::OnRefreshCity.Subscribe([this] { _refresh = FrameLoop::OnNextFrame([this] { RefreshView(); }); }));
}

void UIBuildingsStatusHelper::RefreshView() {
    const Building *building = GameManager::ActiveBuilding();
    // On a tile without a building, the last one shown and its copy stay in place.
    if (!building) return;
    activeBuilding = *building;
    _buildingImage->setSprite(GameManager::GetBuildingSpriteName(*building));
    _buildingLevelText->setText(
        QString("%1 %2/%3").arg(ScriptLocalization::Level()).arg(building->Level).arg(Game::constructionMaxLevel));
    // At the highest level there is nothing left to upgrade to.
    _upgradeButton->setVisible(building->Level < Game::constructionMaxLevel);
}

// Needs a RefreshView that has found a building, as activeBuilding is read unchecked. The window
// opens without waiting for the metric to be sent.
void UIBuildingsStatusHelper::OnUpgradeButtonClicked() {
    ::StartRoutine(RequestManager::LogMetric("openUpgradeWindow", {{"building", activeBuilding->Type}}));
    ScreenManager::Instance()->OpenScreen("Upgrade Requirements", false);
}

#include "moc_UIBuildingsStatusHelper.cpp"
