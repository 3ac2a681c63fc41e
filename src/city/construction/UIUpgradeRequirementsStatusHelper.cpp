#include "city/construction/UIUpgradeRequirementsStatusHelper.h"
#include "bonuses/Bonuses.h"
#include "city/City.h"
#include "city/CityCommands.h"
#include "items/ItemDoors.h"
#include "items/ItemsHandler.h"
#include "items/Payment.h"
#include "localization/Format.h"
#include "localization/ScriptLocalization.h"
#include "platform/Attribution.h"
#include "research/Research.h"
#include "research/ResearchCommands.h"
#include "research/ResearchEvents.h"
#include "research/ResearchJobs.h"
#include "store/PlayerStore.h"
#include "ui/notices/UIWindowGeneralPopup.h"
#include "ui/notices/WaitTogether.h"

using Panel = UIUpgradeRequirementsStatusHelper;

// With the player's bonuses.
static int SecondsFor(Requirements::RequirementType kind, int type, int level) {
    if (kind == Requirements::Construction) return GameManager::ConstructionSeconds(type, level);
    return Game::m_Bonuses.GetNewResearchRealTime(std::max(Game::m_Requirements.GetTimeNeeded(kind, type, level), 0));
}

static bool IsFree(Requirements::RequirementType kind, int type, int level) {
    return kind == Requirements::Construction && GameManager::IsFreeAtOnce(type, level);
}

// Of finishing the level at once.
static GameManager::ChangingPrice PriceOf(Requirements::RequirementType kind, int type, int level) {
    return [=] {
        return IsFree(kind, type, level)
                   ? 0
                   : Game::m_InstantBuildCosts.getGoldNeeded(SecondsFor(kind, type, level)).value_or(0);
    };
}

void Panel::Awake() {
    _speedUpButton->SetButtonActions([this] { ItemDoors::OpenSpeedups(RunningJob()); });
}

void Panel::Setup(Requirements::RequirementType kind, int type, int level, int tile) {
    const bool isResearch = kind == Requirements::Research, isNew = !isResearch && level <= 1;
    // A plot takes only one order, whatever is to be built there.
    WaitTogether(isResearch ? QString("research %1").arg(type) : QString("building on %1").arg(tile),
                 {_actionButton, _instantActionButton, _freeActionButton});
    _requirementType = kind;
    _selectedType = type;
    _selectedTypeLevel = level;
    tile_ = tile;

    const int seconds = std::max(Game::m_Requirements.GetTimeNeeded(kind, type, level), 0),
              realTime = SecondsFor(kind, type, level);
    _goldCost = Game::m_InstantBuildCosts.getGoldNeeded(realTime);
    _realTimeLabel->setText(Utils::FormatTime(realTime));
    _originalTimeLabel->setText(ScriptLocalization::OriginalTime() + ": " + Utils::FormatTime(seconds));
    _originalTimeLabel->setVisible(seconds != realTime);
    _instantActionCostLabel->setText(Utils::FormatNumber(_goldCost.value_or(0)));

    using namespace ScriptLocalization;
    _actionButton->setText(isResearch ? ScriptLocalization::Research() : isNew ? Build() : Upgrade());
    _instantActionButton->setText(isResearch ? InstantResearch() : isNew ? InstantBuild() : InstantUpgrade());
    _freeActionButton->setText(_instantActionButton->text()); // free is the time that it saves, not the resources
    // With many quick taps, players mean only one level, even if the next one costs the same.
    _instantActionButton->setSpends(QString("gold for level %1").arg(level));
    SetAction(_actionButton, isResearch ? &Panel::StartResearch : &Panel::StartBuild);
    SetAction(_instantActionButton, isResearch ? &Panel::StartInstantResearch : &Panel::StartInstantBuild);
    SetAction(_freeActionButton, &Panel::StartInstantBuild);
    SetButtonsStatus();
}

void Panel::SetAction(Button *button, void (Panel::*action)(Button *)) {
    button->SetButtonActions([this, button, action] { (this->*action)(button); }, [this] { onMissingAsked(); });
}

void Panel::SetRequirementsMet(bool areMet) {
    areRequirementsMet_ = areMet;
    SetButtonsStatus();
}

std::shared_ptr<QueueTimer> Panel::RunningJob() const {
    if (_requirementType != Requirements::Research) return Game::IsBuildingOnTile(tile_);
    const auto &research = Game::Jobs.m_ResearchTimer;
    const bool isThis = GameManager::isResearchInProgress() && research->TypeId == _selectedType
                        && research->Level == _selectedTypeLevel;
    return isThis ? research : nullptr;
}

void Panel::SetButtonsStatus() {
    const auto *price = Game::m_Requirements.GetResourcesNeeded(_requirementType, _selectedType, _selectedTypeLevel);
    const bool isDefined = price;
    const bool isFree = IsFree(_requirementType, _selectedType, _selectedTypeLevel);
    const bool isRunning = RunningJob() != nullptr;
    _actionButton->setVisible(isDefined && !isFree && !isRunning);
    _instantActionButton->setVisible(isDefined && !isFree && !isRunning && _goldCost);
    _freeActionButton->setVisible(isDefined && isFree && !isRunning);
    _freeActionButton->setSpends(price && !price->empty() ? "resources" : "");
    _speedUpButton->setVisible(isRunning);
    _maxLevelText->setVisible(!isDefined);
    for (Button *button : {_actionButton, _instantActionButton, _freeActionButton})
        button->setDimmed(!areRequirementsMet_);
}

// Otherwise the next level would be ordered at the price of this one.
Premise Panel::IsNextLevel() const {
    return Premise(
        [tile = tile_, level = _selectedTypeLevel] {
            const Building *building = GameManager::BuildingOn(tile);
            return (building ? building->Level : 0) + 1 == level && !Game::IsBuildingOnTile(tile);
        },
        GameManager::OnRefreshCity);
}

void Panel::WarnOfTeleports(std::function<void()> build, const Premise &premise) {
    const bool isCastle = _selectedType == BuildingsTypes::CASTLE;
    const auto go = [isCastle, level = QString::number(_selectedTypeLevel), build = std::move(build)] {
        if (isCastle) {
            Attribution::Log("castleLevelUp", {{"Level", level}});
            Attribution::Log("castleLevelUp" + level);
        }
        build();
    };
    if (!isCastle || !GameManager::TakesTeleports(_selectedTypeLevel)) return go();
    UIWindowGeneralPopup::Confirm(ScriptLocalization::BeginnerTeleportWarningTitle(),
                                  ScriptLocalization::BeginnerTeleportWarningDescription(), go, premise);
}

void Panel::StartBuild(Button *button) {
    if (Game::GetFreeBuilder())
        return WarnOfTeleports([type = _selectedType, tile = tile_,
                                button = QPointer(button)] { GameManager::CreateBuilding(type, tile, button); },
                               IsNextLevel());
    ItemDoors::OfferSpeedup(ScriptLocalization::BuildingInProgress(),
                            ScriptLocalization::BuildInProgressSpeedUpCurrentBuild(),
                            []() -> std::shared_ptr<QueueTimer> {
                                return Game::GetFreeBuilder() ? nullptr : Game::GetFastestBuildTimer();
                            });
}

void Panel::StartInstantBuild(Button *button) {
    const auto price = PriceOf(_requirementType, _selectedType, _selectedTypeLevel);
    const Premise isAsShown = IsNextLevel() && GameManager::CostsNoMore(price);
    const auto build = [type = _selectedType, tile = tile_, button = QPointer(button)] {
        GameManager::InstantBuild(type, tile, button);
    };
    const auto warn = [panel = QPointer(this), build, isAsShown] {
        if (panel) panel->WarnOfTeleports(build, isAsShown);
    };
    GameManager::PayGold(price(), warn, isAsShown);
}

void Panel::StartResearch(Button *button) {
    if (!GameManager::isResearchInProgress())
        return GameManager::StartResearch(_selectedType, _selectedTypeLevel, button);
    ItemDoors::OfferSpeedup(ScriptLocalization::ResearchInProgress(),
                            ScriptLocalization::ResearchInProgressSpeedUpCurrentResearch(),
                            []() -> std::shared_ptr<QueueTimer> {
                                return GameManager::isResearchInProgress() ? Game::Jobs.m_ResearchTimer : nullptr;
                            });
}

void Panel::StartInstantResearch(Button *button) {
    const auto research = [type = _selectedType, level = _selectedTypeLevel,
                           button = QPointer(button)](std::int64_t cost) {
        GameManager::StartInstantResearch(type, level, static_cast<int>(cost), button);
    };
    const auto isNext = [type = _selectedType, level = _selectedTypeLevel] {
        return Game::GetResearchLevel(type) + 1 == level;
    };
    GameManager::PayGold(PriceOf(_requirementType, _selectedType, _selectedTypeLevel), research,
                         Premise(isNext, GameManager::UpdateResearchTree));
}

#include "moc_UIUpgradeRequirementsStatusHelper.cpp"
