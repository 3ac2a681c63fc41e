#include "tutorial/TutorialLessons.h"
#include "city/buildings/UIBuildingsStatusHelper.h"
#include "city/construction/UIDrawerBuildMenu.h"
#include "city/construction/UIWindowUpgradeRequirements.h"
#include "city/scene/CityView.h"
#include "items/speedups/UIWindowSpeedup.h"
#include "localization/ScriptLocalization.h"
#include "map/CellSubscriptionManager.h"
#include "map/MapMarches.h"
#include "map/MapObjects.h"
#include "map/Monsters.h"
#include "map/PlayerMap.h"
#include "map/scene/KingdomGridHandler.h"
#include "map/tiles/UIModalMonster.h"
#include "marches/OwnMarches.h"
#include "marches/selection/UIWindowSelectTroops.h"
#include "quests/PlayerQuests.h"
#include "quests/chapters/UIChapterBookWidget.h"
#include "quests/chapters/UIModalChapterBook.h"
#include "quests/missions/UIComponentExpandableMission.h"
#include "quests/missions/UIWindowMissions.h"
#include "research/PlayerTroops.h"
#include "research/ResearchJobs.h"
#include "research/TroopCounts.h"
#include "research/troops/UIWindowBarracks.h"
#include "research/university/ResearchTrees.h"
#include "research/university/UIWindowCollege.h"
#include "state/Game.h"
#include "state/GameTutorial.h"
#include "state/User.h"
#include "tutorial/TutorialType.h"
#include "ui/framework/BaseScreen.h"
#include "ui/framework/GameViews.h"
#include "ui/framework/OverlayActions.h"
#include "ui/framework/UIWindow.h"

using namespace BuildingsTypes;
using namespace GameTutorial;
using namespace ScriptLocalization;

namespace {

// Not while its screen opens or closes.
template<class T> bool IsShown() {
    const QQuickItem *item = Component::FindFirst<T>();
    if (!item) return false;
    for (; item; item = item->parentItem())
        if (const auto *screen = qobject_cast<const BaseScreen *>(item)) return !screen->IsTransitioning();
    return true;
}

// Empty if the item is hidden, or dimmed because the player can't afford it.
TutorialTarget Seen(QQuickItem *item) {
    const auto *button = qobject_cast<const Button *>(item);
    return {item && item->isVisible() && item->isEnabled() && !(button && button->dimmed()) ? item : nullptr};
}

// The button that finishes the job for free, or else uses the player's first speed-up item.
TutorialTarget FreeSpeedUp() {
    const auto *window = Component::FindFirst<UIWindowSpeedup>();
    if (!window) return {};
    for (int i = 0; i < window->_uiSpeedUpItemsHelper->RowCount(); ++i)
        if (const auto *row = qobject_cast<UISpeedUpItem *>(window->_uiSpeedUpItemsHelper->itemAtIndex(i)))
            if (row->objectName().startsWith("Speed Up")) return Seen(row->_button);
    return {};
}

// ---- Building

template<int building> bool IsBuilt() { return Game::HasBuildingBuilt(building); }

// The plot, with its building up to the roof.
TutorialTarget Plot(int tile) {
    CityView *city = Component::FindFirst<CityView>();
    if (!city || tile < 0) return {};
    UICityTileComponent *place = city->GetCityTileScript(tile);
    QRectF area = place->Ground();
    if (!place->TileIsEmpty()) area.setTop(place->_buildingImage->y());
    return {place, area};
}
int shownPlot = -1; // in the middle of the view
template<int building> void ShowFreePlot() {
    CityView &city = *CityView::Instance();
    shownPlot = city.GetEmptyTileNo(building);
    city.FindEmptyTile(building);
}
// Another plot may become the first free one, as when the servers refuse a construction: the view follows.
template<int building> TutorialTarget FreePlot() {
    const CityView *city = Component::FindFirst<CityView>();
    const int plot = city ? city->GetEmptyTileNo(building) : -1;
    if (plot != -1 && plot != shownPlot) ShowFreePlot<building>();
    return Plot(plot);
}
template<int building> void ShowPlace() {
    CityView &city = *CityView::Instance();
    if (const auto tile = GameManager::GetBuildingTileId(building)) city.HighlightTile(*tile, false);
}
template<int building> TutorialTarget Place() {
    const CityView *city = Component::FindFirst<CityView>();
    return Plot(city ? GameManager::GetBuildingTileId(building).value_or(-1) : -1);
}
template<int building> bool IsMenuOpen() { return IsShown<UIDrawerBuildMenu>() || Game::HasBuilding(building); }
template<int building> TutorialTarget MenuEntry() {
    const auto *menu = Component::FindFirst<UIDrawerBuildMenu>();
    return {menu ? menu->EntryOf(building) : nullptr};
}
template<int building> bool IsChosen() { return IsShown<UIWindowUpgradeRequirements>() || Game::HasBuilding(building); }

// Prefers the free instant construction: beginners needn't wait.
TutorialTarget BuildButton() {
    const auto *window = Component::FindFirst<UIWindowUpgradeRequirements>();
    if (!window) return {};
    const auto &buttons = *window->_uiUpgradeRequirementsStatusHelper;
    return Seen(buttons._freeActionButton->isVisible() ? buttons._freeActionButton : buttons._actionButton);
}
// A construction too long to be free is sped up in the building's window.
template<int building> TutorialTarget BuildOrHurryButton() {
    const UpgradeBuildingTimer *job = Game::IsBuildingType(building);
    if (!job) return BuildButton();
    if (IsShown<UIWindowSpeedup>()) return FreeSpeedUp();
    const auto *site = Component::FindFirst<UIBuildingsStatusHelper>();
    return site ? Seen(site->_speedupButton) : Plot(job->TileId);
}
template<int building> void ShowSite() {
    if (const auto *job = Game::IsBuildingType(building)) CityView::Instance()->HighlightTile(job->TileId, false);
}

template<int building> std::vector<TutorialStep> Build(int firstId, QString (*text)()) {
    return {{.id = firstId,
             .text = text,
             .target = FreePlot<building>,
             .isDone = IsMenuOpen<building>,
             .begin = ShowFreePlot<building>},
            {.id = firstId + 1, .target = MenuEntry<building>, .isDone = IsChosen<building>},
            {.id = firstId + 2,
             .target = BuildOrHurryButton<building>,
             .isDone = IsBuilt<building>,
             .begin = ShowSite<building>,
             .resultSeconds = 1.5}};
}

// ---- Troops

constexpr int troopsNeeded = 10;

bool HasMinTroopsAmount() { return Game::CalculateTotalTroops(false) >= troopsNeeded; }
bool IsTraining() { return GameManager::isTrainingTroopsInProgress() || HasMinTroopsAmount(); }
bool IsTrained() { return !GameManager::isTrainingTroopsInProgress(); }

// The barracks' window is also needed to speed up a training that is already running.
bool IsInBarracks() { return IsShown<UIWindowBarracks>() || HasMinTroopsAmount(); }
TutorialTarget FirstTroop() {
    const auto *barracks = Component::FindFirst<UIWindowBarracks>();
    return barracks ? Seen(barracks->_scroller->itemAtIndex(0)) : TutorialTarget();
}
bool IsTroopChosen() { return IsShown<UITroopOrder>() || IsTraining(); }
TutorialTarget TrainButton() {
    const auto *order = Component::FindFirst<UITroopOrder>();
    return order ? Seen(order->_trainButton) : TutorialTarget();
}
TutorialTarget SpeedUpButton() {
    const auto *job = Component::FindFirst<UIComponentTimerProgress>();
    return job ? Seen(job->_actionButton) : TutorialTarget();
}
bool HasSpeedUp() {
    return std::ranges::any_of(Game::m_Items.GetSpeedUpByTimerPressedItems(*Game::Jobs.m_TrainTimer),
                               [](const Item &item) { return item.ItemKind == ItemKind::MyItem; });
}
// Nobody has to buy a speed-up.
bool IsTrainedOrMustWait() { return IsTrained() || !HasSpeedUp(); }
bool IsHurrying() { return IsShown<UIWindowSpeedup>() || IsTrainedOrMustWait(); }

// ---- Research

bool IsResearching() { return GameManager::isResearchInProgress(); }
bool HasResearched() {
    return IsResearching()
           || std::ranges::any_of(ResearchTrees::Of(ResearchTypes::Category::Economy),
                                  [](const TreePlace &place) { return Game::GetResearchLevel(place.type) > 0; });
}
bool IsInUniversity() { return IsShown<UIWindowCollege>() || IsResearching(); }
TutorialTarget FirstResearch() {
    const auto *university = Component::FindFirst<UIWindowCollege>();
    for (const TreePlace &place : ResearchTrees::Of(ResearchTypes::Category::Economy))
        if (const auto *item = university && ResearchTrees::ResearchAvailable(place.type)
                                   ? university->_tree->Find(place.type)
                                   : nullptr)
            return Seen(item->_button);
    return {};
}
bool IsResearchChosen() { return IsShown<UIWindowUpgradeRequirements>() || IsResearching(); }

// ---- The monster

GridPosition MonsterPlace() { return Game::Places.ClosestLowLevelMonsterPosition; }
bool IsMonsterKnown() {
    return Game::HasMonsterSpawned()
           && CellSubscriptionManager::IsLoaded(CellSubscriptionManager::GridToCell(MonsterPlace()));
}
// Checks the type, because a player may have settled there since.
bool HasMonster() {
    const MapRecord found = CellSubscriptionManager::GetMapCachedResourceForGridPosition(MonsterPlace());
    return dynamic_cast<const MonsterCacheResource *>(found.get()) != nullptr;
}

// Defeated by any player: the rest of the fight counts as done.
bool IsMonsterGone() { return IsMonsterKnown() && !HasMonster(); }
template<bool isDone()> bool OrMonsterGone() { return isDone() || IsMonsterGone(); }
// Also true if the army has returned defeated, or is so late that the news of its return must be lost: the tutorial
// continues.
bool IsFightOver() {
    return IsMonsterGone() || std::ranges::all_of(Game::Marches.Armies, [](const MarchingArmy &army) {
               return army.Timer->TimeLeft() < -15;
           });
}
bool NeedsNoFight() {
    const bool hasWon = Game::Monsters.DefaultMonsters.LastKilledMonsterLevel > 0; // before a restart, perhaps
    return hasWon || IsMonsterGone() || Game::CalculateTotalTroops(false) == 0;
}

TutorialTarget ViewSwitch() { return {Overlay::view ? Overlay::view->findChild<QQuickItem *>("viewSwitch") : nullptr}; }
void ShowView() { UIWindow::ShowClean(); }
void ShowMonster() {
    if (!Game::HasMonsterSpawned()) return;
    if (auto *map = Component::FindFirst<KingdomGridHandler>()) map->CenterGridPosition(MonsterPlace());
}
QString MonsterText() { return Game::HasMonsterSpawned() ? OnboardingTapMonster() : OnboardingMonsterComing(); }
TutorialTarget MonsterOnMap() {
    auto *map = Component::FindFirst<KingdomGridHandler>();
    if (!map || !IsMonsterKnown()) return {.isComing = true};
    return HasMonster() ? TutorialTarget{map, map->PlaceOf(MonsterPlace())} : TutorialTarget();
}
TutorialTarget AttackButton() {
    const auto *panel = Component::FindFirst<UIModalMonster>();
    return panel ? Seen(panel->_actionButton) : TutorialTarget();
}
TutorialTarget MarchButton() {
    const auto *selection = Component::FindFirst<UIWindowSelectTroops>();
    return selection ? Seen(selection->marchButton) : TutorialTarget();
}
// Keeps the player's army in sight until the fight is over.
void FollowArmy() {
    static FrameLoop::Ticker follow;
    follow = FrameLoop::Ticker(1. / 30, [] {
        const auto &marches = MarchManager::Marches();
        const auto own =
            std::ranges::find(marches, March::MarchOwner::User, [](const auto &march) { return march->Owner; });
        auto *map = Component::FindFirst<KingdomGridHandler>();
        if (!map || !GameTutorial::IsActive || IsFightOver()) return follow.Stop();
        if (own != marches.end()) map->CenterGridPosition((*own)->Place());
    });
}
QString FightResultText() { return IsMonsterGone() ? OnboardingBackToCity() : OnboardingFightLost(); }
bool HasMarched() { return !Game::Marches.Armies.empty() && !IsShown<UIWindowSelectTroops>(); }

// ---- The chapter book

bool HasReward() {
    const ChapterBook *chapter = Game::CurrentChapter();
    return chapter && std::ranges::any_of(chapter->ChapterBookTasks, &ChapterBookTask::TaskIsCompleted);
}
bool HasNoReward() { return !HasReward(); }
TutorialTarget Book() {
    auto *widget = Component::FindFirst<UIChapterBookWidget>();
    TutorialTarget book = widget ? Seen(widget->_button) : TutorialTarget();
    if (book.item) book.area = book.item->mapRectFromItem(widget, widget->childrenRect()); // with the adviser's face
    return book;
}
bool IsBookOpen() { return IsShown<UIModalChapterBook>() || !Game::IsChapterBookActive(); }
TutorialTarget MissionsDoor() { return {Overlay::view ? Overlay::view->findChild<QQuickItem *>("missions") : nullptr}; }
bool HasNoQuestReward() {
    return std::ranges::none_of(Game::Quests.cityQuests, [](const CityQuest &quest) {
        return quest.QuestCategory == CityQuest::Category::Completed;
    });
}
TutorialTarget FirstReadyMission() {
    const auto *missions = Component::FindFirst<UIWindowMissions>();
    for (int i = 0; missions && i < missions->_scroller->RowCount(); ++i)
        if (const auto *row = qobject_cast<UIComponentExpandableMission *>(missions->_scroller->itemAtIndex(i));
            row && row->IsReady())
            return Seen(row->_actionButton);
    return {};
}

// The button of the first task that can be collected, or else is still to be done.
template<bool isReady> TutorialTarget Task() {
    const auto *book = Component::FindFirst<UIModalChapterBook>();
    const ChapterBook *chapter = Game::CurrentChapter();
    if (!book || !chapter) return {};
    const auto &tasks = chapter->ChapterBookTasks;
    const auto next = std::ranges::find_if(tasks, [](const ChapterBookTask &task) {
        return isReady ? task.TaskIsCompleted : !task.TaskIsCompleted && !task.TaskIsClaimed;
    });
    const auto place = static_cast<int>(next - tasks.begin());
    book->_scroller->positionViewAtIndex(place, QQuickItemView::Contain);
    const auto *row = qobject_cast<UIChapterBookMissionListing *>(book->_scroller->itemAtIndex(place));
    return row ? Seen(isReady ? row->_claimButton : row->_goButton) : TutorialTarget();
}

} // namespace

namespace TutorialLessons {

QString Welcome() {
    switch (ABTestType()) {
    case TutorialABTest::Intro:
        return OnboardingStep1Text1_2019C();
    case TutorialABTest::NoIntro: {
        const bool isSouth = Game::m_User && Game::m_User->PlayerSide == PlayerSide::South;
        return OnboardingStep1Text2_2019().replace("{NAME}", isSouth ? SouthSideAdviserName() : NorthSideAdviserName());
    }
    default:
        return {};
    }
}

TutorialModule BuildFarm() {
    std::vector<TutorialStep> steps = Build<FARM>(BuildFarmMessage, OnboardingBuildFarm);
    steps.insert(steps.begin(), {.id = AdvisorFirstMessage, .text = Welcome});
    return {std::move(steps), IsBuilt<FARM>};
}

TutorialModule BuildBarracks() {
    return {Build<BARRACKS>(BuildBarrackMessage, OnboardingBuildBarracks), IsBuilt<BARRACKS>};
}

TutorialModule TrainTroops() {
    return {
        {{.id = TrainTroopsMessage,
          .text = OnboardingTrainTroops,
          .target = Place<BARRACKS>,
          .isDone = IsInBarracks,
          .begin = ShowPlace<BARRACKS>},
         {.id = SelectTroop, .target = FirstTroop, .isDone = IsTroopChosen},
         {.id = TapOnTrainButton, .target = TrainButton, .isDone = IsTraining},
         {.id = SpeedUpTrainMessage, .text = OnboardingSpeedUpTraining, .target = SpeedUpButton, .isDone = IsHurrying},
         {.id = TapOnFree10MinutesSpeedUp, .target = FreeSpeedUp, .isDone = IsTrainedOrMustWait, .resultSeconds = 0.5}},
        HasMinTroopsAmount};
}

TutorialModule AttackMonster() {
    return {{{.id = AttackMonsterMessage,
              .text = OnboardingAttackMonster,
              .target = ViewSwitch,
              .isDone = GameManager::isKingdomViewActive,
              .begin = ShowView,
              .spawnsMonster = true},
             {.id = TapOnMonster,
              .text = MonsterText,
              .target = MonsterOnMap,
              .isDone = OrMonsterGone<IsShown<UIModalMonster>>,
              .begin = ShowMonster},
             {.id = TapOnAttackButton, .target = AttackButton, .isDone = OrMonsterGone<IsShown<UIWindowSelectTroops>>},
             {.id = TapOnMarchButton, .target = MarchButton, .isDone = OrMonsterGone<HasMarched>},
             {.id = WaitForAttackToFinish,
              .text = OnboardingWaitForAttack,
              .isDone = IsFightOver,
              .begin = FollowArmy,
              .resultSeconds = 2.5},
             {.id = TapOnTownButton,
              .text = FightResultText,
              .target = ViewSwitch,
              .isDone = GameManager::IsCityViewActive,
              .begin = ShowView}},
            NeedsNoFight};
}

TutorialModule CollectChapter() {
    return {{{.id = NextInstructions, .text = OnboardingChapterBook},
             {.id = TapOnChapterBook, .target = Book, .isDone = IsBookOpen, .begin = ShowView},
             {.id = TapOnCollect, .target = Task<true>, .isDone = HasNoReward},
             {.id = FinalMessage1, .text = OnboardingFarewell1},
             {.id = FinalMessage2, .text = OnboardingFarewell2},
             {.id = TapOnLumbercampGo, .target = Task<false>}}};
}

TutorialModule CollectQuests() {
    return {{{.id = NextInstructions,
              .text = OnboardingQuests,
              .target = MissionsDoor,
              .isDone = IsShown<UIWindowMissions>,
              .begin = ShowView},
             {.id = TapOnCollect, .target = FirstReadyMission, .isDone = HasNoQuestReward},
             {.id = FinalMessage1, .text = OnboardingFarewell1}},
            HasNoQuestReward};
}

TutorialModule Research() {
    return {{{.text = OnboardingResearch,
              .target = Place<UNIVERSITY>,
              .isDone = IsInUniversity,
              .begin = ShowPlace<UNIVERSITY>},
             {.target = FirstResearch, .isDone = IsResearchChosen},
             {.target = BuildButton, .isDone = IsResearching}},
            HasResearched};
}

} // namespace TutorialLessons
