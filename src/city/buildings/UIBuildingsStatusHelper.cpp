#include "city/buildings/UIBuildingsStatusHelper.h"
#include "bonuses/BonusEvents.h"
#include "city/CityDoors.h"
#include "city/Embassy.h"
#include "city/JobCommands.h"
#include "city/buildings/StatTables.h"
#include "city/buildings/UIWindowBuildingDetails.h"
#include "city/construction/Requirements.h"
#include "items/ItemDoors.h"
#include "items/speedups/JobDisplay.h"
#include "localization/Format.h"
#include "localization/ScriptLocalization.h"
#include "marches/MarchEvents.h"
#include "marches/Reinforcements.h"
#include "net/RequestManager.h"
#include "research/PlayerTroops.h"
#include "research/ResearchEvents.h"
#include "research/TroopCounts.h"
#include "store/PlayerStore.h"
#include "ui/notices/UITooltip.h"

using namespace BuildingsTypes;

static QString OutOf(const QString &name, std::int64_t count, std::int64_t capacity) {
    return QString("%1: %2 / %3").arg(name, Utils::FormatNumberKilo(count), Utils::FormatNumberKilo(capacity));
}

void UIBuildingsStatusHelper::Awake() {
    _buildingInfoButton->SetButtonActions(
        [this] { CityDoors::OpenBuildingStats(activeBuilding.Type, activeBuilding.Tile); });
    _upgradeButton->SetButtonActions([this] { OnUpgradeButtonClicked(); });
    _pictureButton->SetButtonActions([this] { // on the picture, to keep the window's title visible
        UITooltip::Show(*_buildingLevelText, names(activeBuilding.Type), HelpTip(activeBuilding.Type));
    });
}

void UIBuildingsStatusHelper::OnEnable() {
    held_ = chosen_ = 0;
    isFieldHospital_ = false;
    RefreshView();
    WhileActive(
        GameManager::OnRefreshCity.Subscribe([this] { refresh_ = FrameLoop::OnNextFrame([this] { RefreshView(); }); }));
    WhileActive(GameManager::OnUpdateHospitalTroops.Subscribe([this](std::uint32_t wounded, bool isInField) {
        if (activeBuilding.Type != HOSPITAL) return;
        held_ = wounded;
        std::exchange(isFieldHospital_, isInField) == isInField ? SetTroopCount() : RefreshView();
    }));
    WhileActive([this] { SetTroopCount(); }, GameManager::OnUpdateReinforcements, GameManager::UpdateBonuses,
                Game::UserTroops);
    for (auto [event, count] : {std::pair(&GameManager::OnUpdatePrisonCampTroops, &held_),
                                std::pair(&GameManager::OnUpdatePrisonCampCapacity, &chosen_)})
        WhileActive(event->Subscribe([this, count](std::uint32_t troops) {
            if (activeBuilding.Type != PRISON_CAMP) return;
            *count = troops;
            SetTroopCount();
        }));
}

void UIBuildingsStatusHelper::OnDisable() {
    timer_.Stop();
    refresh_.Cancel();
}

void UIBuildingsStatusHelper::RefreshView() {
    const std::optional<Building> building = UIWindowBuildingDetails::BuildingAround(*this);
    if (!building) return;
    activeBuilding = *building;
    const auto job = Game::IsBuildingOnTile(building->Tile);
    const bool isUpgrading = job && job->TimeLeft() > 0;
    upgradeBuildingTimer = isUpgrading ? job : nullptr;

    const bool isField = isFieldHospital_ && activeBuilding.Type == HOSPITAL; // has no levels
    _buildingInfoButton->setVisible(StatTable::Exists(activeBuilding.Type) && !isField);
    _scene->Show(activeBuilding);
    _pictureButton->setEnabled(!HelpTip(activeBuilding.Type).isEmpty() && !isField);
    const int highest = Game::m_Requirements.BuildRequirementsData.GetHighestLevel(activeBuilding.Type);
    _buildingLevelText->setText(isField ? QString()
                                        : QString("%1 %2/%3")
                                              .arg(ScriptLocalization::Level())
                                              .arg(activeBuilding.Level)
                                              .arg(highest));
    const bool canUpgrade = activeBuilding.Level < highest;
    _demolishButton->Set(activeBuilding.Tile);
    if (isField) _demolishButton->setVisible(false);
    _speedupUpgradeHolder->setVisible(isUpgrading);
    _upgradeButton->setVisible(!isUpgrading && canUpgrade && !isField);
    _maxLevelText->setVisible(!isUpgrading && !canUpgrade && !isField);
    SetTroopCount();

    timer_.Stop();
    if (!isUpgrading) return;
    _speedupSliderDescription->setText(upgradeBuildingTimer->Description);
    GameManager::SetJob({_speedupButton}, upgradeBuildingTimer.get());
    timer_ = FrameLoop::Ticker(1, [this] { UpdateSlider(); });
}

void UIBuildingsStatusHelper::UpdateSlider() {
    const int left = upgradeBuildingTimer->TimeLeft();
    if (left <= 0) return RefreshView();
    _speedupSlider->setFillAmount(JobDisplay::Progress(*upgradeBuildingTimer));
    _speedupSlider->setText(Utils::FormatTimeShort(left));

    // Help from allies is offered first, since it is free as well.
    struct Offer {
        QString text;
        Button::Kind button;
        ProgressBar::Kind bar;
        std::function<void()> action;
    };
    const auto refresh = [self = QPointer(this)] {
        if (self && self->IsActive()) self->RefreshView();
    };
    const Offer offer = JobDisplay::CanRequestHelp(*upgradeBuildingTimer)
                            ? Offer{ScriptLocalization::Help(), Button::Gold, ProgressBar::Gold,
                                    [this, timer = upgradeBuildingTimer, refresh] {
                                        GameManager::RequestHelp(timer, _speedupButton, refresh);
                                    }}
                        : left <= Game::Store.VipState.FreeSpeedUpSeconds()
                            ? Offer{ScriptLocalization::Free(), Button::Green, ProgressBar::Green,
                                    [timer = upgradeBuildingTimer] { GameManager::UseFreeSpeedUp(timer); }}
                            : Offer{ScriptLocalization::SpeedUp(), Button::Blue, ProgressBar::Blue,
                                    [timer = upgradeBuildingTimer] { ItemDoors::OpenSpeedups(timer); }};
    _speedupButton->setText(offer.text);
    _speedupButton->setKind(offer.button);
    _speedupSlider->setKind(offer.bar);
    _speedupButton->SetButtonActions(offer.action);
}

void UIBuildingsStatusHelper::SetTroopCount() {
    using namespace ScriptLocalization;
    const BuildRequirementsData &levels = Game::m_Requirements.BuildRequirementsData;
    const auto line = [&]() -> QString {
        switch (activeBuilding.Type) {
        case BARRACKS:
            return BarracksTotalTroops() + ": " + Utils::FormatNumberKilo(Game::CalculateTotalTroops(true));
        case HOSPITAL:
            if (isFieldHospital_) return Wounded() + ": " + Utils::FormatNumberKilo(held_); // unlimited beds
            return OutOf(HealCapacity(), held_, Game::City.m_BuildingCapacities.GetHospitalBeds());
        case PRISON_CAMP:
            return OutOf(PrisonCampCapacity(), held_, levels.GetCapacity(PRISON_CAMP, activeBuilding.Level));
        case EMBASSY: {
            if (upgradeBuildingTimer) return {};
            int received = 0;
            for (const Reinforcements &troops : Game::Reinforcements.ReinforcementsReceived)
                received += troops.TroopsCount;
            return OutOf(ReinforceCapacity(), received, Game::EmbassyDetails.TroopCapacity);
        }
        case HALL_OF_WAR:
            return RallyCapacity() + ": "
                   + Utils::FormatNumberKilo(
                       std::max(levels.GetHallOfWarRallyCapacity(Game::GetBuildingLevel(HALL_OF_WAR)), 0));
        default:
            return {};
        }
    };
    _troopCountText->setText(line());
    const bool lacksBeds = activeBuilding.Type == HOSPITAL && !isFieldHospital_
                           && held_ > Game::City.m_BuildingCapacities.GetHospitalBeds();
    _troopCountText->setTone(lacksBeds ? Label::LightMissing : Label::Light);
    _prisonTroopCountText->setText(activeBuilding.Type == PRISON_CAMP
                                       ? OutOf(PrisonCampResurrectCapacity(), chosen_,
                                               levels.GetLiberateCapacity(PRISON_CAMP, activeBuilding.Level))
                                       : QString());
}

void UIBuildingsStatusHelper::OnUpgradeButtonClicked() {
    RequestManager::LogMetric("openUpgradeWindow", {{"building", activeBuilding.Type}});
    CityDoors::OpenConstruction(activeBuilding.Tile);
}

#include "moc_UIBuildingsStatusHelper.cpp"
