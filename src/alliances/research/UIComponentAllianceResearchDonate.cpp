#include "alliances/research/UIComponentAllianceResearchDonate.h"
#include "alliances/AllianceEvents.h"
#include "alliances/AllianceState.h"
#include "alliances/research/AllianceResearchCommands.h"
#include "core/ServerClock.h"
#include "items/Payment.h"
#include "localization/Format.h"
#include "localization/ScriptLocalization.h"
#include "platform/Tween.h"
#include "state/Resource.h"
#include "store/Spending.h"
#include "ui/notices/Ask.h"
#include "ui/notices/UINotification.h"
#include "ui/notices/WaitTogether.h"
#include "ui/widgets/ResourcesWindow.h"

namespace Texts = ScriptLocalization;
using GameManager::DonationKind;

void UIComponentAllianceResearchDonate::Awake() {
    _goldButton->SetButtonActions([this] { DonateGold(); }, [this] { ShowWhyNotDonated(); });
    _resourceButton->SetButtonActions([this] { DonateResources(false); }, [this] { ShowWhyNotDonated(); });
    _allResourcesButton->SetButtonActions([this] { DonateResources(true); }, [this] { ShowWhyNotDonated(); });
    // Each donation changes what the next one costs, whether it is for a research or an expertise.
    WaitTogether("donation", {_goldButton, _resourceButton, _allResourcesButton});
}

void UIComponentAllianceResearchDonate::Set(const AllianceResearch &research, bool isExpertise) {
    type_ = research.Config.Type;
    isExpertise_ = isExpertise;
    goal_ = isExpertise ? research.GoalOfExpertise() : research.GoalOfLevel();
    chances_ = Game::OwnAlliance.AllianceResearchDonated.ChanceAmount();
    _slider->ShowProgress(2 * static_cast<std::size_t>(type_) + isExpertise,
                          isExpertise ? research.Player.CurrentExpertiseLevel : research.Player.CurrentLevel,
                          goal_.Part());
    _slider->setText(Utils::FormatOutOf(std::min(goal_.Points, goal_.Needed), goal_.Needed));
    const int most = Game::AllianceResearchSettings.GetMaxDonateChances();
    _chances->setText(Texts::AllianceResearchDonationsLeft() + ": " + Utils::FormatOutOf(chances_, most));
    _chances->setTone(chances_ > 0 ? Label::Ink : Label::Missing);
    if (chances_ < most && !goal_.IsReached())
        _nextChance->CountTo(Game::OwnAlliance.AllianceResearchDonated.DonateChances.NextAt(), {}, [](int seconds) {
            return Texts::AllianceResearchDonationAvailableIn() + " " + Utils::FormatTime(seconds);
        });
    else
        _nextChance->Stop();
    SetReceived();
    SetButtons();
}

void UIComponentAllianceResearchDonate::SetReceived() {
    const auto &rewards = Game::AllianceResearchSettings.AllianceDefaultRewards;
    _researchPoints->Set("research_points", rewards.ResearchPoints, Texts::AllianceResearchPointsTooltipTitle(),
                         Texts::AllianceResearchPointsTooltipDescription());
    _individualLoyalty->Set("alliance_points", rewards.LoyaltyPoints, Texts::IndividualLoyaltyPointsTooltipTitle(),
                            Texts::IndividualLoyaltyPointsTooltipDescription());
    _allianceLoyalty->Set("alliance_loyalty_points", rewards.LoyaltyPoints, Texts::AllianceLoyaltyPointsTooltipTitle(),
                          Texts::AllianceLoyaltyPointsTooltipDescription());
}

void UIComponentAllianceResearchDonate::SetButtons() {
    const auto show = [](Button &button, Label &price, const QString &amount, bool isOpen, bool hasEnough) {
        button.setDimmed(!isOpen);
        price.setText(amount);
        const bool isBright = isOpen && button.kind() == Button::Gold;
        price.setTone(isBright ? (hasEnough ? Label::Ink : Label::Missing)
                               : (hasEnough ? Label::Light : Label::LightMissing));
    };
    const int gold = Game::OwnAlliance.AllianceResearchDonated.GoldAmount;
    const bool canGive = chances_ > 0 && !goal_.IsReached();
    const QString icon = GameManager::IconOf(static_cast<GameManager::Currency>(goal_.Price.ResourceId));
    _resourceIcon->setSprite(icon);
    _allResourcesIcon->setSprite(icon);
    _allResourcesButton->setText(Texts::AllianceResearchDonate() + " ×" + QString::number(std::max(chances_, 1)));
    show(*_goldButton, *_goldCost, Utils::FormatNumber(gold), !goal_.IsReached(),
         std::cmp_greater_equal(Game::Wallet.m_GoldAmount, gold));
    show(*_resourceButton, *_resourceAmount, Utils::FormatNumber(goal_.Price.Amount), canGive,
         MissingResources(1) <= 0);
    show(*_allResourcesButton, *_allResourcesAmount,
         Utils::FormatNumberKilo(std::int64_t{std::max(chances_, 1)} * goal_.Price.Amount), canGive,
         MissingResources(chances_) <= 0);
}

std::int64_t UIComponentAllianceResearchDonate::MissingResources(int donations) const {
    return std::int64_t{donations} * goal_.Price.Amount
           - static_cast<std::int64_t>(Game::ResourceAmount(goal_.Price.ResourceId));
}

void UIComponentAllianceResearchDonate::DonateGold() {
    const auto price = [] { return Game::OwnAlliance.AllianceResearchDonated.GoldAmount; };
    const auto isOpen = [price, shown = price(), type = static_cast<int>(type_), isExpertise = isExpertise_] {
        const AllianceResearch *research = Game::AllianceResearchDefinitions.Find(type);
        return price() == shown && research && research->TakesDonations(isExpertise);
    };
    GameManager::Pay(
        GameManager::Currency::Gold, price(),
        [self = QPointer(this), type = type_, isExpertise = isExpertise_, price] {
            if (!self) return;
            Ask(self, self->_goldButton,
                GameManager::ForGold(price(), GameManager::DonateToAlliance(type, isExpertise, DonationKind::Gold)),
                [self](Node reply) { self->ShowDonationResult(GameManager::DonationMultipliers(reply), 1); });
        },
        Premise(isOpen, GameManager::UpdateAllianceResearchDonations, GameManager::OnRefreshAllianceResearch));
}

void UIComponentAllianceResearchDonate::DonateResources(bool all) {
    const int donations = all ? chances_ : 1;
    if (const std::int64_t missing = MissingResources(donations); missing > 0)
        return ResourcesWindow::Open(goal_.Price.ResourceId, missing);
    Ask(this, all ? _allResourcesButton : _resourceButton,
        GameManager::DonateToAlliance(type_, isExpertise_, all ? DonationKind::AllChances : DonationKind::Resources),
        [this, donations](Node reply) { ShowDonationResult(GameManager::DonationMultipliers(reply), donations); });
}

void UIComponentAllianceResearchDonate::ShowWhyNotDonated() {
    if (goal_.IsReached())
        UINotification::ShowFailure(Texts::Warning(), Texts::AllianceExpertiseDonateMaxReached());
    else
        UINotification::ShowFailure(Texts::NotEnoughDonations(), Texts::DonateNotEnoughDonations());
}

// ---- The result

void UIComponentAllianceResearchDonate::ShowDonationResult(std::vector<int> multipliers, int donations) {
    StopRoutines();
    StartRoutine(IShowDonationResult(std::move(multipliers), donations));
}

// Shows donations with a multiplier one by one, the greater the larger, then the others together.
Routine<> UIComponentAllianceResearchDonate::IShowDonationResult(std::vector<int> multipliers, int donations) {
    std::erase(multipliers, 1);
    const int plain = donations - static_cast<int>(multipliers.size());
    const int points = Game::AllianceResearchSettings.AllianceDefaultRewards.ResearchPoints;
    std::vector<std::pair<QString, int>> results; // and their multiplier
    for (const int factor : multipliers)
        results.emplace_back(QString("× %1  +%2").arg(factor).arg(Utils::FormatNumber(factor * points)), factor);
    if (plain > 0)
        results.emplace_back(
            "+" + Utils::FormatNumber(points) + (plain > 1 ? QString(" (× %1)").arg(plain) : QString()), 1);
    for (const auto &[result, factor] : results) {
        _result->setText(result);
        _result->setScale(std::min(0.9 + 0.1 * factor, 1.8));
        _result->setVisible(true);
        if (factor > 1) _luck->Sparkle();
        co_await Tween(0.8, QEasingCurve::OutQuad, [this](double t) {
            _result->setY(_slider->y() - 70 * t);
            _result->setOpacity(std::min(1.0, 3 * (1 - t)));
        });
        _result->setVisible(false);
        co_await Seconds(0.2);
    }
}

#include "moc_UIComponentAllianceResearchDonate.cpp"
