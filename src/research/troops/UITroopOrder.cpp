#include "research/troops/UITroopOrder.h"
#include "bonuses/BonusEvents.h"
#include "bonuses/Bonuses.h"
#include "city/City.h"
#include "city/construction/Requirements.h"
#include "core/ChangeEvents.h"
#include "items/ItemDoors.h"
#include "items/ItemEvents.h"
#include "items/Payment.h"
#include "localization/Format.h"
#include "localization/ScriptLocalization.h"
#include "platform/Numbers.h"
#include "research/PlayerTroops.h"
#include "research/ResearchCommands.h"
#include "research/ResearchEvents.h"
#include "research/ResearchJobs.h"
#include "research/ResearchRequests.h"
#include "research/TroopCounts.h"
#include "state/Resource.h"
#include "store/Spending.h"
#include "ui/notices/Ask.h"
#include "ui/notices/WaitTogether.h"

using namespace ScriptLocalization;

void UITroopOrder::Awake() {
    connect(_slider, &AmountControl::valueChanged, this, &UITroopOrder::Refresh);
    WhileAlive(_resources->changed.Subscribe([this] { Refresh(); }));
    _trainButton->SetButtonActions([this] { Train(); });
    _instantTrainButton->SetButtonActions([this] { TrainNow(); }, [this] { TrainNow(); });
}

void UITroopOrder::OnEnable() {
    WhileActive([this] { Refresh(); }, GameManager::UpdateGoldAmount, GameManager::OnBuyUseItemAmountAction);
    // The barracks hold more after their upgrade, and fewer after a bonus has ended; troops to upgrade may leave.
    const auto limit = [this] {
        _slider->SetRange(0, Maximum());
        Refresh();
    };
    WhileActive(limit, GameManager::UpdateBonuses, GameManager::OnRefreshCity, Game::UserTroops);
}

int UITroopOrder::MaxTrainCapacity() {
    const double percent = 100. + Game::m_Bonuses.GetBonusValue(Bonuses::TrainCapacity, true);
    return Truncate<int>(Game::City.m_TrainCapacity * percent / 100);
}

void UITroopOrder::Setup(const Troop &troop) { Setup(troop, nullptr); }
void UITroopOrder::SetupUpgrade(const Troop &from, const Troop &to) { Setup(to, &from); }

void UITroopOrder::Setup(const Troop &troop, const Troop *from) {
    ++choice_;
    WaitTogether(QString("troops %1 %2 from %3").arg(troop.Tier).arg(troop.Type).arg(from ? from->Tier : 0),
                 {_trainButton, _instantTrainButton});
    troop_ = troop;
    from_ = from ? *from : Troop();
    isUpgrade_ = from != nullptr;
    _trainButton->setText(isUpgrade_ ? UpgradeTroopsMenuTitle() : ScriptLocalization::Train());
    _instantTrainButton->setText(isUpgrade_ ? InstantUpgradeTroop() : InstantTrain());

    const int most = Maximum();
    std::int64_t affordable = most; // at least one, to show what is missing
    for (const auto &[resource, each] : Costs(1))
        if (each > 0)
            affordable = std::min(
                affordable, std::max<std::int64_t>(1, static_cast<std::int64_t>(Game::LastingAmount(resource)) / each));
    _slider->SetRange(0, most);
    _slider->SetValue(static_cast<int>(std::min<std::int64_t>(affordable, most)));
    Refresh();
}

int UITroopOrder::Maximum() const {
    const std::int64_t most = MaxTrainCapacity();
    return static_cast<int>(isUpgrade_ ? std::min(most, Game::CalculateTotalTroops(from_.Tier, from_.Type, true))
                                       : most);
}

ResourceNeeds::Amounts UITroopOrder::Costs(std::int64_t count) const {
    ResourceNeeds::Amounts needed, paid;
    ResourceNeeds::Add(needed, troop_.ResourcesNeededToTrain, count);
    ResourceNeeds::Add(paid, from_.ResourcesNeededToTrain, count);
    for (auto &[resource, amount] : needed) amount = std::max<std::int64_t>(0, amount - paid.Get(resource));
    return needed;
}

static int TrainingTime(std::int64_t count, const Troop &troop, const Troop &from) {
    const auto time = [count](const Troop &one) {
        return Game::m_Bonuses.GetTrainingRealTime(static_cast<float>(count * one.TimeNeededToTrain));
    };
    return std::max(0, time(troop) - time(from));
}

void UITroopOrder::Refresh() {
    const int count = _slider->Value(), seconds = TrainingTime(count, troop_, from_);
    _resources->SetNeeded(Costs(count));
    _trainTime->setText(Utils::FormatTime(seconds));
    goldCost_ = Game::m_InstantBuildCosts.ToFinish(seconds);
    _instantTrainCost->setText(Utils::FormatNumber(goldCost_.value_or(0)));
    const bool canPay = count > 0 && _resources->HasEnoughResources();
    _trainButton->setEnabled(canPay);
    _instantTrainButton->setVisible(goldCost_.has_value());
    _instantTrainButton->setEnabled(canPay);
    _instantTrainButton->setDimmed(std::cmp_less(Game::Wallet.m_GoldAmount, goldCost_.value_or(0)));
}

void UITroopOrder::Train() {
    const auto running = [] { return GameManager::isTrainingTroopsInProgress() ? Game::Jobs.m_TrainTimer : nullptr; };
    if (const auto job = running())
        return ItemDoors::OfferSpeedup(job->IsUpgrade ? UpgradeTroopInProgress() : TrainingInProgress(),
                                       job->IsUpgrade ? UpgradeTroopInProgressSpeedUpCurrentTrain()
                                                      : TrainInProgressSpeedUpCurrentTrain(),
                                       running);
    const auto count = static_cast<std::uint32_t>(_slider->Value());
    Ask(this, _trainButton, RequestManager::Train(troop_.Tier, troop_.Type, count, 0, from_.Tier),
        [this, choice = choice_](Node) { Started(choice); });
}

void UITroopOrder::TrainNow() {
    // Keeps the troops of the shown price: a research may end while the player is asked.
    const auto price = [count = _slider->Value(), troop = troop_, from = from_] {
        return Game::m_InstantBuildCosts.ToFinish(TrainingTime(count, troop, from)).value_or(0);
    };
    const auto count = static_cast<std::uint32_t>(_slider->Value());
    const auto train = [=, this, self = QPointer(this), troop = troop_, from = from_.Tier](std::int64_t cost) {
        if (!self) return;
        const auto done = [=, this, choice = choice_](Node) {
            GameManager::CelebrateTroops(troop.Tier, troop.Type, count, from != 0);
            Started(choice);
        };
        const auto gold = static_cast<std::uint32_t>(cost);
        Ask(this, _instantTrainButton,
            GameManager::ForGold(cost, RequestManager::Train(troop.Tier, troop.Type, count, gold, from)), done);
    };
    const Premise areAtHome( // those to upgrade
        [count, from = from_, isUpgrade = isUpgrade_] {
            return !isUpgrade || std::cmp_greater_equal(Game::CalculateTotalTroops(from.Tier, from.Type, true), count);
        },
        Game::UserTroops);
    GameManager::PayGold(price, train, areAtHome);
}

void UITroopOrder::Started(int choice) {
    GameManager::OnUpdateBarracksWindow();
    if (choice == choice_) onStarted(); // otherwise the player is looking at other troops by now
}

#include "moc_UITroopOrder.cpp"
