#include "city/construction/UIWindowUpgradeRequirements.h"
#include "account/AccountEvents.h"
#include "bonuses/BonusEvents.h"
#include "city/City.h"
#include "city/CityDoors.h"
#include "core/ChangeEvents.h"
#include "items/ItemEvents.h"
#include "research/Research.h"
#include "research/ResearchEvents.h"
#include "store/StoreEvents.h"
#include "ui/framework/ScreenManager.h"

static const ScreenAsset asset("Upgrade Requirements", "Client/City/UIWindowUpgradeRequirements.qml");

static void Open(std::function<void(UIWindowUpgradeRequirements &)> prepare) {
    ScreenManager::Instance()->OpenScreen("Upgrade Requirements", std::move(prepare));
}
void CityDoors::OpenConstruction(int tile, int newBuilding) {
    Open([=](UIWindowUpgradeRequirements &window) { window.ShowConstructionRequirements(tile, newBuilding); });
}
void CityDoors::OpenResearch(int research) {
    Open([=](UIWindowUpgradeRequirements &window) { window.ShowResearchRequirements(research); });
}

void UIWindowUpgradeRequirements::Awake() {
    const auto updateButtons = [this] {
        _uiUpgradeRequirementsStatusHelper->SetRequirementsMet(_uiUpgradeRequirementsHelper->AreRequirementsMet());
    };
    WhileAlive(_uiUpgradeRequirementsHelper->onStatusChanged.Subscribe(updateButtons));
    WhileAlive(_uiUpgradeRequirementsHelper->onResearchChosen.Subscribe(
        [this](int research) { ShowResearchRequirements(research); }));
    WhileAlive(_uiUpgradeRequirementsStatusHelper->onMissingAsked.Subscribe([this] {
        _scroll->setContentY(0);
        _uiUpgradeRequirementsHelper->PointOutMissing();
    }));
}

void UIWindowUpgradeRequirements::OnEnable() {
    LoadData();
    // All events that may change a requirement or whether it is met. The rows of resources update themselves.
    const auto refresh = [this] {
        refresh_ = FrameLoop::OnNextFrame([this] {
            const bool isTornDown = !_researchType && !newBuilding_ && !GameManager::BuildingOn(tile_);
            isTornDown ? Close() : LoadData();
        });
    };
    WhileActive(refresh, GameManager::OnRefreshCity, GameManager::OnRefreshPlayerItems, GameManager::UpdateResearchTree,
                GameManager::UpdateSpeedupWindow, GameManager::OnAccountUpdate, GameManager::UpdateBonuses,
                GameManager::UpdateVipData, GameManager::UpdateStorePacks); // VIP and subscriptions free the builders
}

void UIWindowUpgradeRequirements::ShowConstructionRequirements(int tile, int newBuilding) {
    tile_ = tile;
    newBuilding_ = newBuilding;
    _researchType = 0;
    _scroll->setContentY(0);
    if (IsActive()) LoadData();
}

void UIWindowUpgradeRequirements::ShowResearchRequirements(int researchType) {
    _researchType = researchType;
    _scroll->setContentY(0);
    if (IsActive()) LoadData();
}

void UIWindowUpgradeRequirements::LoadData() {
    auto kind = Requirements::Construction;
    int type = newBuilding_, level = 1;
    if (_researchType > 0 && _researchType < ResearchTypes::count) {
        kind = Requirements::Research;
        type = _researchType;
        level = Game::GetResearchLevel(type) + 1;
    } else if (const Building *building = GameManager::BuildingOn(tile_)) { // also one begun since the window opened
        type = building->Type;
        level = Game::GetBuilding(tile_) ? building->Level + 1 : 1;
    }
    const bool isResearch = kind == Requirements::Research;
    _windowTitleLabel->setText(isResearch ? ResearchTypes::names(type) : BuildingsTypes::names(type));
    _typeImage->setVisible(isResearch);
    _typeImage->setSprite(isResearch ? ResearchTypes::entries[type].icon : "");
    if (!isResearch && type) _scene->Show({type, level, 0});
    _uiUpgradeRequirementsHelper->SetRequirements(kind, type, level);
    _uiUpgradeStatsHelper->SetStats(kind, type, level, tile_);
    _uiUpgradeRewardsHelper->SetRewards(kind, type, level);
    _uiUpgradeRequirementsStatusHelper->Setup(kind, type, level, tile_);
    _uiUpgradeRequirementsStatusHelper->SetRequirementsMet(_uiUpgradeRequirementsHelper->AreRequirementsMet());
}

#include "moc_UIWindowUpgradeRequirements.cpp"
