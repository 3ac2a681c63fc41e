#include "alliances/research/UIModalAllianceExpertiseDetails.h"
#include "alliances/AllianceEvents.h"
#include "alliances/AllianceState.h"
#include "alliances/research/AllianceResearchCommands.h"
#include "alliances/research/AllianceResearchTrees.h"
#include "alliances/research/UIModalAllianceResearchDetails.h"
#include "bonuses/BonusEvents.h"
#include "city/CityDoors.h"
#include "core/ChangeEvents.h"
#include "core/utils/Constants.h"
#include "items/ItemEvents.h"
#include "items/Payment.h"
#include "localization/Format.h"
#include "localization/ScriptLocalization.h"
#include "state/Game.h"
#include "state/Resource.h"
#include "state/User.h"
#include "ui/framework/ScreenManager.h"
#include "ui/notices/Ask.h"
#include "ui/notices/UINotification.h"
#include "ui/notices/UIWindowGeneralPopup.h"

namespace Texts = ScriptLocalization;

static const ScreenAsset asset("Modal - Alliance Expertise Details",
                               "Client/Alliances/UIModalAllianceExpertiseDetails.qml", ScreenAsset::WithSubject);

static bool IsOfficer() { return Game::m_User->AllianceRank >= Constants::MIN_RANK_TO_ALLIANCE_RESEARCH; }

void UIModalAllianceExpertiseDetails::Open(int type) {
    ScreenManager::Instance()->OpenScreen<UIModalAllianceExpertiseDetails>("Modal - Alliance Expertise Details",
                                                                           [type](auto &modal) { modal.Set(type); });
}

void UIModalAllianceExpertiseDetails::Awake() {
    _recommendButton->SetButtonActions([this] {
        Ask(this, _recommendButton,
            GameManager::RecommendAllianceResearch(static_cast<AllianceResearchType>(type_), true));
    });
    _activateButton->SetButtonActions([this] { OnActivate(); }, [this] { ShowWhyNotActivated(); });
    _infoButton->SetButtonActions(
        [this] { CityDoors::OpenExpertiseStats(*Game::AllianceResearchDefinitions.Find(type_)); });
}

void UIModalAllianceExpertiseDetails::OnEnable() {
    KeepFresh([this] { Refresh(); }, GameManager::UpdateAllianceResearchDonations,
              GameManager::OnRefreshAllianceResearch, GameManager::OnBuyUseItemAmountAction,
              GameManager::UpdateResources, GameManager::UpdateGoldAmount, GameManager::UpdateBonuses,
              GameManager::OnRefreshUser); // the player's rank may have changed
}

void UIModalAllianceExpertiseDetails::Set(int type) {
    if (type != type_) _selectedResource = 0;
    type_ = type;
    if (IsActive()) Refresh();
}

void UIModalAllianceExpertiseDetails::Refresh() {
    const AllianceResearch *research = Research();
    if (!research) return;
    const AllianceResearchPlayer &player = research->Player;
    const bool isLocked = player.CurrentExpertiseLevel < 1, isActive = research->IsExpertiseActive();
    const bool isReached = research->GoalOfExpertise().IsReached();
    _title->setText(research->GetResearchTitle());
    _description->setText(AllianceResearch::GetResearchDescription(research->Config.Type));
    TreeEntry entry = AllianceResearchTrees::ExpertiseEntry(type_);
    entry.title.clear();
    entry.isNew = false;
    entry.count = 0;
    _icon->Set(entry);
    _recommendButton->setVisible(!isLocked && !isReached && IsOfficer()
                                 && Game::OwnAlliance.RecommendedResearch.Type != research->Config.Type
                                 && Game::FindAllianceResearchInProgress() != research);

    const AllianceExpertise &expertise = research->GetCurrentExpertiseLevel();
    const auto [bonus, amount] = AllianceExpertiseExtensions::GetBonusValue(
        expertise, research->GetCurrentResearchLevel().BonusId, research->Config.Type, player);
    _bonus->setVisible(!amount.isEmpty());
    _bonus->SetForGreenText(bonus, amount);
    _bonus->_itemName->setMarkup(true);
    _duration->SetForTime(Texts::Duration(), expertise.Duration);

    _requirementsPanel->setVisible(isLocked);
    if (isLocked) // needs the research of the same name
        _requirement->SetForAllianceResearchRequirements(
            Texts::AllianceResearch() + ": " + research->GetResearchTitle(), 1,
            [type = type_] { UIModalAllianceResearchDetails::Open(type); });
    const bool canDonate = isActive || research->TakesDonations(true);
    _donate->setVisible(canDonate);
    if (canDonate) _donate->Set(*research, true);
    RefreshActiveState(*research);
    ShowTimeLeft(*research);
}

bool UIModalAllianceExpertiseDetails::MustSelectResource() const {
    const auto type = static_cast<AllianceResearchType>(type_);
    return type == AllianceResearchType::GatheringSpeedExpertise
           || type == AllianceResearchType::ResourcePointExpertise;
}

void UIModalAllianceExpertiseDetails::RefreshActiveState(const AllianceResearch &research) {
    const bool canActivate = research.GoalOfExpertise().IsReached() && research.Player.CurrentExpertiseLevel > 0
                             && Game::FindAllianceResearchInProgress() != &research
                             && !research.IsExpertiseInCooldown(); // also true while active
    _activation->setVisible(canActivate);
    if (!canActivate) return;
    const OrderedMap<int, int> &costs = research.GetCurrentExpertiseLevel().ActivateData.ResourceRequirements;
    hasEnoughResources_ = std::ranges::all_of(costs, [](const auto &cost) {
        return std::cmp_greater_equal(
            Game::OwnAlliance.AllianceResearchCurrentResources.Get(QString::number(cost.first)), cost.second);
    });
    _costs->Fill<UIAllianceResearchItemListing>(costs.size(), [costs](UIAllianceResearchItemListing &item, int i) {
        const auto &[resource, amount] = costs.begin()[i];
        item.Set(QString::number(resource), amount);
    });
    ShowResources();
}

void UIModalAllianceExpertiseDetails::ShowResources() {
    _resourceSelector->setVisible(MustSelectResource());
    _resources->Fill<Toggle>(ResourcesTypes::OrderedResources.size(), [this](Toggle &toggle, int i) {
        const int resource = ResourcesTypes::OrderedResources[static_cast<std::size_t>(i)];
        toggle.setIcon(GameManager::IconOf(static_cast<GameManager::Currency>(resource)));
        toggle.setIsOn(resource == _selectedResource);
        disconnect(&toggle, &Toggle::clicked, this, nullptr);
        connect(&toggle, &Toggle::clicked, this, [this, resource] {
            _selectedResource = resource;
            ShowResources();
        });
    });
    _activateButton->setDimmed(!IsOfficer() || !hasEnoughResources_ || (MustSelectResource() && !_selectedResource));
}

void UIModalAllianceExpertiseDetails::ShowTimeLeft(const AllianceResearch &research) {
    const bool isActive = research.IsExpertiseActive(), isBusy = isActive || research.IsExpertiseInCooldown();
    _timeLeft->setVisible(isBusy);
    if (!isBusy) return _timeLeft->Stop();
    _timeLeft->setTone(isActive ? Label::Ready : Label::Missing);
    _timeLeft->CountTo(
        isActive ? research.GetExpertiseExpireAt() : research.GetExpertiseCooldownExpireAt(), [this] { Refresh(); },
        [text = isActive ? Texts::ExpertiseActiveTimer() : Texts::ExpertiseCooldown()](int seconds) {
            return text + " " + Utils::FormatTime(seconds);
        });
}

void UIModalAllianceExpertiseDetails::OnActivate() {
    const auto isIdle = [id = type_] {
        const AllianceResearch *research = Game::AllianceResearchDefinitions.Find(id);
        return research && !research->IsExpertiseInCooldown(); // another officer may be faster
    };
    UIWindowGeneralPopup::Confirm(
        Texts::ExpertiseActivatePopupTitle(), Texts::ExpertiseActivatePopupText(),
        [self = QPointer(this), type = static_cast<AllianceResearchType>(type_),
         resource = MustSelectResource() ? _selectedResource : 0] {
            Ask(self, self ? self->_activateButton : nullptr, GameManager::ActivateExpertise(type, resource));
        },
        Premise(isIdle, GameManager::OnRefreshAllianceResearch));
}

void UIModalAllianceExpertiseDetails::ShowWhyNotActivated() {
    if (!IsOfficer()) return UINotification::ShowFailure(Texts::Warning(), Texts::AllianceResearchNeedsRank());
    if (!hasEnoughResources_)
        UINotification::ShowFailure(Texts::NotEnoughResources(), Texts::DonateNotEnoughResources());
    if (MustSelectResource() && !_selectedResource)
        UINotification::ShowFailure(Texts::ExpertiseSelectResourceErrorTitle(),
                                    Texts::ExpertiseSelectResourceErrorText());
}

#include "moc_UIModalAllianceExpertiseDetails.cpp"
