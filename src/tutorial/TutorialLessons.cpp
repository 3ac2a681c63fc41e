#include "tutorial/TutorialLessons.h"
#include "city/construction/UIDrawerBuildMenu.h"
#include "city/construction/UIWindowUpgradeRequirements.h"
#include "city/scene/CityView.h"
#include "core/GameManager.h"
#include "items/speedups/UIWindowSpeedup.h"
#include "localization/ScriptLocalization.h"
#include "map/CellSubscriptionManager.h"
#include "map/PlayerMap.h"
#include "map/scene/KingdomGridHandler.h"
#include "map/tiles/UIModalMonster.h"
#include "marches/OwnMarches.h"
#include "marches/selection/UIWindowSelectTroops.h"
#include "quests/chapters/UIChapterBookWidget.h"
#include "quests/chapters/UIModalChapterBook.h"
#include "research/PlayerResearch.h"
#include "research/troops/UIWindowBarracks.h"
#include "state/Game.h"
#include "state/User.h"
#include "tutorial/TutorialType.h"
#include "ui/framework/GameViews.h"
#include "ui/framework/OverlayActions.h"
#include "ui/framework/UIWindow.h"

using namespace BuildingsTypes;
using namespace GameTutorial;
using namespace ScriptLocalization;

namespace {

template<class T> bool IsShown() { return Component::FindFirst<T>() != nullptr; }

TutorialTarget Seen(QQuickItem *item) { return {item && item->isVisible() ? item : nullptr}; }

// ---- Building

template<int building> bool IsBuilt() { return Game::HasBuildingBuilt(building); }

TutorialTarget Plot(int tile) {
    CityView *city = Component::FindFirst<CityView>();
    return {city && tile >= 0 ? city->GetCityTileScript(tile)->_highlightTileHolder : nullptr};
}
template<int building> void ShowFreePlot() { CityView::Instance()->FindEmptyTile(building); }
template<int building> TutorialTarget FreePlot() {
    const CityView *city = Component::FindFirst<CityView>();
    return Plot(city ? city->GetEmptyTileNo(building) : -1);
}
template<int building> bool IsMenuOpen() { return IsShown<UIDrawerBuildMenu>() || IsBuilt<building>(); }
template<int building> TutorialTarget MenuEntry() {
    const auto *menu = Component::FindFirst<UIDrawerBuildMenu>();
    return {menu ? menu->EntryOf(building) : nullptr};
}
template<int building> bool IsChosen() { return IsShown<UIWindowUpgradeRequirements>() || IsBuilt<building>(); }

// Beginners wait for nothing.
TutorialTarget BuildButton() {
    const auto *window = Component::FindFirst<UIWindowUpgradeRequirements>();
    if (!window) return {};
    const auto &buttons = *window->_uiUpgradeRequirementsStatusHelper;
    return Seen(buttons._freeActionButton->isVisible() ? buttons._freeActionButton : buttons._actionButton);
}

template<int building> std::vector<TutorialStep> Build(int firstId, QString (*text)()) {
    return {{.id = firstId,
             .text = text,
             .target = FreePlot<building>,
             .isDone = IsMenuOpen<building>,
             .begin = ShowFreePlot<building>},
            {.id = firstId + 1, .target = MenuEntry<building>, .isDone = IsChosen<building>},
            {.id = firstId + 2, .target = BuildButton, .isDone = IsBuilt<building>}};
}

// ---- Troops

constexpr int troopsNeeded = 10;

bool HasMinTroopsAmount() { return Game::CalculateTotalTroops(false) >= troopsNeeded; }
bool IsTraining() { return GameManager::isTrainingTroopsInProgress || HasMinTroopsAmount(); }
bool IsTrained() { return !GameManager::isTrainingTroopsInProgress; }

void ShowBarracks() {
    CityView &city = *CityView::Instance();
    if (const auto tile = city.GetBuildingTileId(BARRACKS)) city.HighlightTile(*tile, true);
}
TutorialTarget Barracks() {
    const CityView *city = Component::FindFirst<CityView>();
    return Plot(city ? city->GetBuildingTileId(BARRACKS).value_or(-1) : -1);
}
bool IsInBarracks() { return IsShown<UIWindowBarracks>() || IsTraining(); }
TutorialTarget FirstTroop() {
    const auto *barracks = Component::FindFirst<UIWindowBarracks>();
    return barracks ? Seen(barracks->_scroller->itemAtIndex(0)) : TutorialTarget();
}
bool IsTroopChosen() { return IsShown<UIBarracksBottomPopup>() || IsTraining(); }
TutorialTarget TrainButton() {
    const auto *order = Component::FindFirst<UITroopOrder>();
    return order ? Seen(order->_trainButton) : TutorialTarget();
}
TutorialTarget SpeedUpButton() {
    const auto *job = Component::FindFirst<UIComponentTimerProgress>();
    return job ? Seen(job->_actionButton) : TutorialTarget();
}
bool IsHurrying() { return IsShown<UIWindowSpeedup>() || IsTrained(); }
// The first item that the player owns.
TutorialTarget FreeSpeedUp() {
    const auto *window = Component::FindFirst<UIWindowSpeedup>();
    if (!window) return {};
    for (int i = 0; i < window->_uiSpeedUpItemsHelper->RowCount(); ++i)
        if (const auto *row = qobject_cast<UISpeedUpItem *>(window->_uiSpeedUpItemsHelper->itemAtIndex(i)))
            if (row->objectName().startsWith("Speed Up")) return Seen(row->_button);
    return {};
}

// ---- The monster

QPoint MonsterPlace() { return Game::Places.ClosestLowLevelMonsterPosition.toPoint(); }
MapRecord Monster() { return CellSubscriptionManager::GetMapCachedResourceForGridPosition(MonsterPlace()); }

// It has fallen, or somebody else was faster; or else the army has come home beaten, and the way goes on all the same.
bool IsFightOver() {
    const bool isKnown = CellSubscriptionManager::IsLoaded(CellSubscriptionManager::GridToCell(MonsterPlace()));
    return (isKnown && !Monster()) || GameManager::m_PlayerMarchesInfo.empty();
}
bool IsMonsterGone() {
    return Game::HasMonsterSpawned()
           && CellSubscriptionManager::IsLoaded(CellSubscriptionManager::GridToCell(MonsterPlace())) && !Monster();
}

TutorialTarget ViewSwitch() { return {Overlay::view ? Overlay::view->findChild<QQuickItem *>("viewSwitch") : nullptr}; }
void ShowView() { UIWindow::ShowClean(); }
void ShowMonster() {
    if (!Game::HasMonsterSpawned()) return;
    if (auto *map = Component::FindFirst<KingdomGridHandler>()) map->CenterGridPosition(MonsterPlace());
}
TutorialTarget MonsterOnMap() {
    auto *map = Component::FindFirst<KingdomGridHandler>();
    if (!map || !Game::HasMonsterSpawned() || !Monster()) return {};
    return {map, map->PlaceOf(MonsterPlace())};
}
TutorialTarget AttackButton() {
    const auto *panel = Component::FindFirst<UIModalMonster>();
    return panel ? Seen(panel->_actionButton) : TutorialTarget();
}
TutorialTarget MarchButton() {
    const auto *selection = Component::FindFirst<UIWindowSelectTroops>();
    return selection ? Seen(selection->marchButton) : TutorialTarget();
}
bool HasMarched() { return !GameManager::m_PlayerMarchesInfo.empty(); }

// ---- The chapter book

bool HasReward() {
    const ChapterBook *chapter = Game::CurrentChapter();
    return chapter && std::ranges::any_of(chapter->ChapterBookTasks, &ChapterBookTask::TaskIsCompleted);
}
bool HasNoReward() { return !HasReward(); }
TutorialTarget Book() {
    const auto *widget = Component::FindFirst<UIChapterBookWidget>();
    return widget ? Seen(widget->_button) : TutorialTarget();
}
bool IsBookOpen() { return IsShown<UIModalChapterBook>() || !Game::IsChapterBookActive(); }
// The first task with such a button in sight.
template<Button *UIChapterBookMissionListing::*button> TutorialTarget Task() {
    const auto *book = Component::FindFirst<UIModalChapterBook>();
    for (int i = 0; book && i < book->_scroller->RowCount(); ++i)
        if (auto *row = qobject_cast<UIChapterBookMissionListing *>(book->_scroller->itemAtIndex(i)))
            if (const TutorialTarget target = Seen(row->*button); target.item) return target;
    return {};
}

} // namespace

namespace TutorialLessons {

QString Welcome() {
    switch (ABTestType) {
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
          .target = Barracks,
          .isDone = IsInBarracks,
          .begin = ShowBarracks},
         {.id = SelectTroop, .target = FirstTroop, .isDone = IsTroopChosen},
         {.id = TapOnTrainButton, .target = TrainButton, .isDone = IsTraining},
         {.id = SpeedUpTrainMessage, .text = OnboardingSpeedUpTraining, .target = SpeedUpButton, .isDone = IsHurrying},
         {.id = TapOnFree10MinutesSpeedUp, .target = FreeSpeedUp, .isDone = IsTrained}},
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
              .text = OnboardingTapMonster,
              .target = MonsterOnMap,
              .isDone = IsShown<UIModalMonster>,
              .begin = ShowMonster},
             {.id = TapOnAttackButton, .target = AttackButton, .isDone = IsShown<UIWindowSelectTroops>},
             {.id = TapOnMarchButton, .target = MarchButton, .isDone = HasMarched},
             {.id = WaitForAttackToFinish, .text = OnboardingWaitForAttack, .isDone = IsFightOver},
             {.id = TapOnTownButton,
              .text = OnboardingBackToCity,
              .target = ViewSwitch,
              .isDone = GameManager::IsCityViewActive,
              .begin = ShowView}},
            IsMonsterGone};
}

TutorialModule CollectChapter() {
    return {{{.id = NextInstructions, .text = OnboardingChapterBook},
             {.id = TapOnChapterBook, .target = Book, .isDone = IsBookOpen, .begin = ShowView},
             {.id = TapOnCollect, .target = Task<&UIChapterBookMissionListing::_claimButton>, .isDone = HasNoReward},
             {.id = FinalMessage1, .text = OnboardingFarewell1},
             {.id = FinalMessage2, .text = OnboardingFarewell2},
             {.id = TapOnLumbercampGo, .target = Task<&UIChapterBookMissionListing::_goButton>}}};
}

} // namespace TutorialLessons
