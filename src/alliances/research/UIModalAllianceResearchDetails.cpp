#include "alliances/research/UIModalAllianceResearchDetails.h"
#include "alliances/AllianceEvents.h"
#include "alliances/AllianceState.h"
#include "alliances/research/AllianceResearchCommands.h"
#include "alliances/research/AllianceResearchTrees.h"
#include "bonuses/BonusEvents.h"
#include "core/ChangeEvents.h"
#include "core/utils/Constants.h"
#include "localization/Format.h"
#include "localization/ScriptLocalization.h"
#include "state/Game.h"
#include "state/User.h"
#include "ui/framework/ScreenManager.h"
#include "ui/notices/Ask.h"

static const ScreenAsset asset("Modal - Alliance Research Details",
                               "Client/Alliances/UIModalAllianceResearchDetails.qml");

void UIModalAllianceResearchDetails::Open(int type) {
    ScreenManager::Instance()->OpenScreen<UIModalAllianceResearchDetails>(
        "Modal - Alliance Research Details", [type](auto &modal) { modal.SetDetails(type); });
}

void UIModalAllianceResearchDetails::Awake() {
    _recommendButton->SetButtonActions([this] {
        Ask(this, _recommendButton,
            GameManager::RecommendAllianceResearch(static_cast<AllianceResearchType>(type_), false));
    });
}

void UIModalAllianceResearchDetails::OnEnable() {
    KeepFresh([this] { RefreshView(); }, GameManager::UpdateAllianceResearchDonations,
              GameManager::OnRefreshAllianceResearch, GameManager::UpdateResources, GameManager::UpdateGoldAmount,
              GameManager::UpdateBonuses, GameManager::OnRefreshUser); // the player's rank may have changed
}

void UIModalAllianceResearchDetails::SetDetails(int type) {
    type_ = type;
    if (IsActive()) RefreshView();
}

void UIModalAllianceResearchDetails::RefreshView() {
    const AllianceResearch *research = Game::AllianceResearchDefinitions.Find(type_);
    if (!research) return;
    const bool isLocked = research->GetState() == ResearchState::Locked;
    const bool isMaxed = !research->GetResearchNextLevel();
    const AllianceResearch *running = Game::FindAllianceResearchInProgress();
    const bool canStart = research->CanStartResearch();
    _title->setText(research->GetResearchTitle());
    _description->setText(AllianceResearch::GetResearchDescription(research->Config.Type));
    TreeEntry entry = AllianceResearchTrees::ResearchEntry(type_);
    entry.title.clear();
    entry.isNew = false;
    entry.count = 0;
    _icon->Set(entry);
    _recommendButton->setVisible(!isLocked && !isMaxed && !canStart && running != research
                                 && Game::m_User->AllianceRank >= Constants::MIN_RANK_TO_ALLIANCE_RESEARCH
                                 && Game::OwnAlliance.RecommendedResearch.Type != research->Config.Type);

    const bool canDonate = research->TakesDonations(false), isReady = !isLocked && canStart && running != research;
    _requirementsPanel->setVisible(isLocked);
    _donate->setVisible(canDonate);
    _start->setVisible(isReady);
    _bonuses->setVisible(!isMaxed);
    _inProgress->setVisible(running || isMaxed);
    if (isLocked) SetRequirements(*research);
    if (canDonate) _donate->Set(*research, false);
    if (isReady) _start->SetResources(*research);
    if (!isMaxed) _bonuses->Set(*research);
    if (running || isMaxed) SetProgress(!running);
}

// Lists only the researches whose required level isn't reached yet.
void UIModalAllianceResearchDetails::SetRequirements(const AllianceResearch &research) {
    std::vector<std::pair<int, int>> missing;
    for (const auto &[type, level] : research.GetResearchNextLevel()->PrerequisitesRequirements)
        if (const AllianceResearch *needed = Game::AllianceResearchDefinitions.Find(type);
            needed && needed->Player.CurrentLevel < level)
            missing.emplace_back(type, level);
    _requirements->Fill<UIComponentDynamicValuesRow>(missing.size(), [this, missing](auto &row, int i) {
        const auto [type, level] = missing[static_cast<std::size_t>(i)];
        row.SetForAllianceResearchRequirements(
            AllianceResearch::GetResearchTitle(static_cast<AllianceResearchType>(type)), level, [this, type] {
                Close(); // in a window that has just opened, nothing is paid by tapping on (Taps.h)
                Open(type);
            });
    });
}

void UIModalAllianceResearchDetails::SetProgress(bool isMaxed) {
    if (isMaxed || !Game::OwnAlliance.AllianceResearchInProgress)
        return _inProgress->Stop(ScriptLocalization::AllianceResearchMaxLevel());
    const auto running = static_cast<AllianceResearchType>(Game::OwnAlliance.AllianceResearchInProgress->ResearchType);
    _inProgress->CountTo(Game::OwnAlliance.AllianceResearchInProgress->ResearchExpireAt, {},
                         [title = AllianceResearch::GetResearchTitle(running)](int seconds) {
                             return ScriptLocalization::AllianceResearchInProgress() + ": " + title + "\n"
                                    + Utils::FormatTime(seconds);
                         });
}

#include "moc_UIModalAllianceResearchDetails.cpp"
