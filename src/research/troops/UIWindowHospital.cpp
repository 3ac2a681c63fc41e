#include "research/troops/UIWindowHospital.h"
#include "ava/AvARequests.h"
#include "bonuses/BonusEvents.h"
#include "bonuses/Bonuses.h"
#include "city/City.h"
#include "city/CityDoors.h"
#include "city/buildings/BuildingContent.h"
#include "city/construction/Requirements.h"
#include "city/scene/CityGuides.h"
#include "core/ChangeEvents.h"
#include "items/Payment.h"
#include "localization/Format.h"
#include "research/PlayerTroops.h"
#include "research/ResearchDoors.h"
#include "research/ResearchEvents.h"
#include "research/ResearchJobs.h"
#include "research/ResearchRequests.h"
#include "state/Resource.h"
#include "store/Spending.h"
#include "ui/framework/OpenScreens.h"
#include "ui/notices/Ask.h"
#include "ui/notices/WaitTogether.h"

static const BuildingContent content(BuildingContentType::Hospital, "Client/Research/UIWindowHospital.qml");

void ResearchDoors::OpenHospital(bool isInField) {
    const auto tile = GameManager::GetBuildingTileId(BuildingsTypes::HOSPITAL);
    if (!tile || !isInField) return GameManager::OpenBuilding(BuildingsTypes::HOSPITAL);
    CityDoors::OpenPanel<UIWindowHospital>(*tile, [](UIWindowHospital &hospital) { hospital.SetAvAHospital(); });
}

static int SecondsToHeal(const TroopPortion &troops) {
    std::int64_t seconds = 0;
    for (const TroopPortion::Entry &entry : troops.Entries()) {
        const double time = std::trunc(entry.selected * entry.troop.TimeNeededToHeal);
        seconds += Game::m_Bonuses.GetHealingRealTime(static_cast<float>(time));
    }
    return static_cast<int>(std::min<std::int64_t>(seconds, std::numeric_limits<int>::max()));
}

void UIWindowHospital::Awake() {
    WhileAlive(_troops->onOffered.Subscribe([this] { OfferAffordable(); }));
    WhileAlive(_troops->onChanged.Subscribe([this] { SetupHealCost(); }));
    WhileAlive(_resources->changed.Subscribe([this] { UpdateHealButtons(); }));
    WaitTogether("healing", {_healButton, _instantHealButton});
    _healButton->SetButtonActions([this] { OnHealTroops(_troops->selection.ToJson(), false); });
    const auto healNow = [this] {
        const auto price = [troops = _troops->selection] {
            return Game::m_InstantBuildCosts.ToFinish(SecondsToHeal(troops)).value_or(0);
        };
        const auto heal = [this, self = QPointer(this), troops = _troops->selection.ToJson()](std::int64_t cost) {
            if (self) OnHealTroops(troops, true, cost); // not those who have come since, at another price
        };
        GameManager::PayGold(price, heal);
    };
    _instantHealButton->SetButtonActions(healNow, healNow); // also if there isn't enough gold: leads to the store
}

void UIWindowHospital::OnEnable() {
    KeepFresh([this] { LoadView(); }, GameManager::UpdateInjuredTroops, GameManager::UpdateHealTroopsTimer,
              GameManager::UpdateBonuses, GameManager::OnRefreshCity);
    WhileActive([this] { UpdateHealButtons(); }, GameManager::UpdateGoldAmount, GameManager::UpdateSpeedupWindow);
}

void UIWindowHospital::OnDisable() {
    _isAvAHospital = false;
    notification_.Cancel();
}

void UIWindowHospital::SetAvAHospital() {
    _isAvAHospital = true;
    if (IsActive()) LoadView();
}

void UIWindowHospital::LoadView() {
    _timerProgress->Set(_isAvAHospital ? Game::Jobs.AvAHealTimer : Game::Jobs.m_HealTroopsTimer);
    _troops->Load(_isAvAHospital ? Game::Army.UserAvAInjuredTroops : Game::Army.m_UserInjuredTroops,
                  _isAvAHospital ? std::numeric_limits<std::uint32_t>::max()
                                 : Game::City.m_BuildingCapacities.GetHospitalBeds());
    // Updates the building's own lines in the window, once they have subscribed.
    notification_ =
        FrameLoop::OnNextFrame([this] { GameManager::OnUpdateHospitalTroops(CountWounded(), _isAvAHospital); });
}

std::uint32_t UIWindowHospital::CountWounded() const {
    const TroopsData &waiting = _isAvAHospital ? Game::Army.UserAvAInjuredTroops : Game::Army.m_UserInjuredTroops;
    const auto &job = _isAvAHospital ? Game::Jobs.AvAHealTimer : Game::Jobs.m_HealTroopsTimer;
    return static_cast<std::uint32_t>(waiting.totalTroopsCount) + (GameManager::IsRunning(job) ? job->Amount : 0);
}

// Selects only as many as the resources suffice for, which may be few after a plundering.
void UIWindowHospital::OfferAffordable() {
    TroopPortion affordable = _troops->selection;
    ResourceNeeds::Amounts costs;
    for (std::size_t i = 0; i < affordable.Entries().size(); ++i) {
        const TroopPortion::Entry &entry = affordable.Entries()[i];
        ResourceNeeds::Amounts each;
        ResourceNeeds::Add(each, entry.troop.ResourcesNeededToHeal, 1);
        std::int64_t count = entry.selected;
        for (const auto &[resource, price] : each) {
            const auto owned = static_cast<std::int64_t>(Game::LastingAmount(resource));
            count = std::min(count, (owned - costs.Get(resource)) / price);
        }
        ResourceNeeds::Add(costs, entry.troop.ResourcesNeededToHeal, count);
        affordable.Change(i, static_cast<std::uint32_t>(count));
    }
    if (affordable.Selected() > 0) _troops->selection = affordable; // else all, to show what is missing
}

void UIWindowHospital::SetupHealCost() {
    ResourceNeeds::Amounts costs;
    for (const TroopPortion::Entry &entry : _troops->selection.Entries())
        ResourceNeeds::Add(costs, entry.troop.ResourcesNeededToHeal, entry.selected);
    const int seconds = SecondsToHeal(_troops->selection);
    _goldCost = Game::m_InstantBuildCosts.ToFinish(seconds);
    _resources->SetNeeded(costs);
    _healButtonTimeLabel->setText(Utils::FormatTime(seconds));
    _instantHealCostLabel->setText(Utils::FormatNumber(_goldCost.value_or(0)));
    UpdateHealButtons();
}

void UIWindowHospital::UpdateHealButtons() {
    const bool isBusy =
        _isAvAHospital ? GameManager::isAvAHealingTroopsInProgress() : GameManager::isHealingTroopsInProgress();
    const bool canPay = _troops->selection.Selected() > 0 && _resources->HasEnoughResources();
    _healButton->setEnabled(canPay && !isBusy);
    _instantHealButton->setVisible(_goldCost.has_value());
    _instantHealButton->setEnabled(canPay);
    _instantHealButton->setDimmed(std::cmp_less(Game::Wallet.m_GoldAmount, _goldCost.value_or(0)));
}

void UIWindowHospital::OnHealTroops(const json::object &troops, bool isInstant, std::int64_t price) {
    Ask(this, isInstant ? _instantHealButton : _healButton,
        GameManager::ForGold(price, _isAvAHospital ? RequestManager::StartAvAHeal(troops, isInstant)
                                                   : RequestManager::StartHeal(troops, isInstant)),
        [this, own = OpenScreens()](Node) { own.Close(*this); });
}

#include "moc_UIWindowHospital.cpp"
