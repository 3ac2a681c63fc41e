#include "research/university/UIWindowCollege.h"
#include "city/City.h"
#include "city/CityDoors.h"
#include "city/buildings/BuildingContent.h"
#include "city/scene/CityGuides.h"
#include "core/ChangeEvents.h"
#include "core/utils/Constants.h"
#include "core/utils/PrefsX.h"
#include "localization/ScriptLocalization.h"
#include "research/Research.h"
#include "research/ResearchDoors.h"
#include "research/ResearchEvents.h"
#include "research/ResearchJobs.h"
#include "research/university/ResearchTrees.h"
#include "ui/framework/UIManager.h"
#include "ui/notices/UINotification.h"

using ResearchTypes::Category;

static const BuildingContent content(BuildingContentType::College, "Client/Research/UIWindowCollege.qml");

static bool IsSeen(int research) {
    return std::ranges::count(PrefsX::GetIntArray(Constants::RESEARCH_NEW_SEEN_ARRAY), research) > 0;
}

static TreeEntry EntryOf(int type) {
    const Research &research = Game::m_Researches.at(static_cast<std::size_t>(type));
    TreeEntry entry{.title = ResearchTypes::names(type), .icon = ResearchTypes::entries[type].icon};
    entry.level = research.CurrentLevel;
    entry.maxLevel = research.MaxLevel;
    entry.isLocked = !ResearchTrees::AreResearchTreeRequirementsMet(type);
    entry.isInProgress =
        GameManager::isResearchInProgress() && Game::Jobs.m_ResearchTimer && Game::Jobs.m_ResearchTimer->TypeId == type;
    entry.isNew = ResearchTrees::ResearchAvailable(type) && !IsSeen(type);
    return entry;
}

void UIWindowCollege::Awake() {
    using namespace ScriptLocalization;
    _tabs->SetTabs({ResearchTabEconomy(), ResearchTabMilitary(), ResearchTabCombat(), Supplies()});
    connect(_tabs, &TabsControl::chosen, this, [this](int tab) { SetTab(static_cast<Category>(tab + 1)); });
}

void UIWindowCollege::OnEnable() {
    ShowTree();
    KeepFresh([this] { Refresh(); }, GameManager::UpdateResearchTree, GameManager::UpdateSpeedupWindow);
}

void UIWindowCollege::SetTab(Category category) {
    if (category == Category::None) return;
    _viewType = category;
    _tabs->SetCurrent(static_cast<int>(category) - 1);
    std::vector<TreePlace> places = ResearchTrees::Of(category);
    std::erase_if(places, [](const TreePlace &place) {
        return Game::m_Researches.at(static_cast<std::size_t>(place.type)).MaxLevel == 0; // not defined by the servers
    });
    _tree->SetEntries(
        std::move(places),
        {.needs = ResearchTrees::Needs, .describe = EntryOf, .tap = [this](int research) { OnTap(research); }});
}

void UIWindowCollege::Show(int research) {
    _viewType = ResearchTypes::GetCategory(research);
    shown_ = research;
    if (IsActive()) ShowTree();
}

void UIWindowCollege::ShowTree() {
    SetTab(_viewType);
    if (shown_) StartRoutine(IPointAt(std::exchange(shown_, ResearchTypes::None)));
}

Routine<> UIWindowCollege::IPointAt(int research) {
    co_await NextFrame(); // only then does a new window have its size
    _tree->CenterOn(research);
    co_await Seconds(0.5);
    if (const UITreeItemListing *item = _tree->Find(research)) UIManager::AddGuideArrow(item->_button);
}

void UIWindowCollege::Refresh() {
    _timerProgress->Set(Game::Jobs.m_ResearchTimer);
    _tree->Refresh();
}

void ResearchDoors::OpenUniversity(int research) {
    const auto tile = GameManager::GetBuildingTileId(BuildingsTypes::UNIVERSITY);
    if (!tile) {
        UINotification::Show(ScriptLocalization::NoBuldingTitle(), ScriptLocalization::NoBuldingDescription(),
                             "research_icon");
        return GameManager::GuideConstruction(BuildingsTypes::UNIVERSITY);
    }
    CityDoors::OpenPanel<UIWindowCollege>(*tile, [research](UIWindowCollege &college) {
        if (research) college.Show(research);
    });
}

void UIWindowCollege::OnTap(int type) {
    const Research &research = Game::m_Researches.at(static_cast<std::size_t>(type));
    if (research.CurrentLevel >= research.MaxLevel) return CityDoors::OpenResearchStats(type);
    if (ResearchTrees::ResearchAvailable(type) && !IsSeen(type)) {
        std::vector<int> seen = PrefsX::GetIntArray(Constants::RESEARCH_NEW_SEEN_ARRAY);
        seen.push_back(type);
        PrefsX::SetIntArray(Constants::RESEARCH_NEW_SEEN_ARRAY, seen);
        _tree->Refresh();
    }
    CityDoors::OpenResearch(type);
}

#include "moc_UIWindowCollege.cpp"
