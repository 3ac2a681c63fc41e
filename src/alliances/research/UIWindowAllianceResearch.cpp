#include "alliances/research/UIWindowAllianceResearch.h"
#include "alliances/AllianceDoors.h"
#include "alliances/AllianceEvents.h"
#include "alliances/AllianceState.h"
#include "alliances/research/AllianceResearchTrees.h"
#include "alliances/research/UIModalAllianceExpertiseDetails.h"
#include "alliances/research/UIModalAllianceResearchDetails.h"
#include "city/CityDoors.h"
#include "core/ChangeEvents.h"
#include "core/ServerClock.h"
#include "events/EventDoors.h"
#include "localization/Format.h"
#include "localization/ScriptLocalization.h"
#include "net/RequestManager.h"
#include "ui/framework/ScreenManager.h"

namespace Trees = AllianceResearchTrees;

static const ScreenAsset asset("Window - Alliance Research", "Client/Alliances/UIWindowAllianceResearch.qml");

void AllianceDoors::OpenResearch() { ScreenManager::Instance()->OpenScreen("Window - Alliance Research"); }
void AllianceDoors::OpenExpertises() { UIWindowAllianceResearch::Open(AllianceResearch::ResearchType::Expertise); }

void UIWindowAllianceResearch::Open(Tree tab) {
    ScreenManager::Instance()->OpenScreen<UIWindowAllianceResearch>("Window - Alliance Research",
                                                                    [tab](auto &window) { window.SetTab(tab); });
}

void UIWindowAllianceResearch::Awake() {
    _title->setText(ScriptLocalization::AllianceResearch());
    _tabs->SetTabs({ScriptLocalization::ResearchTabEconomy(), ScriptLocalization::ResearchTabMilitary(),
                    ScriptLocalization::ResearchTabExpertise()});
    connect(_tabs, &TabsControl::chosen, this, [this](int tab) {
        static constexpr const char *names[] = {"Economy", "Military", "Expertise"};
        RequestManager::LogMetric("allianceResearchSelectTab", {{"tab", names[tab]}});
        SetTab(static_cast<Tree>(tab + 1));
    });
    _expertiseInfoButton->SetButtonActions(
        [] { EventDoors::OpenHowItWorks(EventDoors::HowItWorks::AllianceExpertise); });
}

void UIWindowAllianceResearch::OnEnable() {
    ShowTree();
    CountToMidnight();
    KeepFresh([this] { SetView(); }, GameManager::OnRefreshAllianceResearch,
              GameManager::UpdateAllianceResearchDonations, GameManager::OnRefreshUser); // the player's rank
}

void UIWindowAllianceResearch::SetTab(Tree tab) {
    if (tab == Tree::None || tab == _viewType) return;
    _viewType = tab;
    if (IsActive()) ShowTree();
}

void UIWindowAllianceResearch::ShowTree() {
    const bool isExpertise = _viewType == Tree::Expertise;
    _tabs->SetCurrent(static_cast<int>(_viewType) - 1);
    _expertiseInfoButton->setVisible(isExpertise);
    std::vector<TreePlace> places = Trees::Of(_viewType);
    std::erase_if(places, [](const TreePlace &place) { return !Game::AllianceResearchDefinitions.Find(place.type); });
    _tree->SetEntries(
        std::move(places),
        {.needs = [isExpertise](int type) { return isExpertise ? std::vector<int>() : Trees::Needs(type); },
         .describe = isExpertise ? Trees::ExpertiseEntry : Trees::ResearchEntry,
         .tap = [this](int type) { OnTap(type); }});
}

static AllianceResearch::ResearchType TreeOf(AllianceResearchType research) {
    using Tree = AllianceResearch::ResearchType;
    return Game::IsEconomyRecommendedResearch(research) ? Tree::Economy : Tree::Military;
}

// Where members are called to donate: at the recommended research or, if it takes no more, in the first tree that does.
static AllianceResearch::ResearchType TreeForDonations() {
    using Tree = AllianceResearch::ResearchType;
    const auto takesDonations = [](int type, bool isExpertise) {
        const AllianceResearch *research = Game::AllianceResearchDefinitions.Find(type);
        return research && research->TakesDonations(isExpertise);
    };
    const auto [recommended, isExpertise] = Game::OwnAlliance.RecommendedResearch;
    if (takesDonations(static_cast<int>(recommended), isExpertise))
        return isExpertise ? Tree::Expertise : TreeOf(recommended);
    for (const Tree tree : {Tree::Economy, Tree::Military, Tree::Expertise})
        for (const TreePlace &place : Trees::Of(tree))
            if (takesDonations(place.type, tree == Tree::Expertise)) return tree;
    return Tree::None;
}

void UIWindowAllianceResearch::SetView() {
    std::map<Tree, int> waiting{{TreeForDonations(), Game::OwnAlliance.AllianceResearchDonated.ChanceAmount()}};
    for (const auto &[type, research] : Game::AllianceResearchDefinitions)
        if (const AllianceResearchType known = research.Config.Type; // None if only newer versions show it
            known != AllianceResearchType::None && Game::CanBegin(research))
            ++waiting[TreeOf(known)];
    for (const Tree tab : {Tree::Economy, Tree::Military, Tree::Expertise})
        _tabs->SetBadge(static_cast<int>(tab) - 1, waiting[tab]);
    _todayPoints->setText(ScriptLocalization::AllianceResearchTodayDonation() + ": "
                          + Utils::FormatNumber(Game::OwnAlliance.AllianceResearchDonated.DonatedPoints));
    _timerProgress->Set(Game::OwnAlliance.AllianceResearchInProgress ? Game::OwnAlliance.AllianceResearchTimer
                                                                     : nullptr);
    _tree->Refresh();
}

void UIWindowAllianceResearch::CountToMidnight() {
    _dailyReset->CountTo(Game::NextDay(), [this] { CountToMidnight(); });
}

void UIWindowAllianceResearch::OnTap(int type) {
    const AllianceResearch *research = Game::AllianceResearchDefinitions.Find(type);
    if (!research) return;
    const bool isExpertise = _viewType == Tree::Expertise;
    if (!isExpertise && !research->GetResearchNextLevel())
        return CityDoors::OpenAllianceResearchStats(*Game::AllianceResearchDefinitions.Find(type));
    Trees::SetSeen(type);
    _tree->Refresh();
    if (isExpertise)
        UIModalAllianceExpertiseDetails::Open(type);
    else
        UIModalAllianceResearchDetails::Open(type);
}

#include "moc_UIWindowAllianceResearch.cpp"
