#include "tutorial/TutorialHandler.h"
#include "core/ChangeEvents.h"
#include "core/GameManager.h"
#include "core/utils/Constants.h"
#include "map/PlayerMap.h"
#include "platform/Preferences.h"
#include "state/Game.h"
#include "state/GameTutorial.h"
#include "state/User.h"
#include "tutorial/TutorialManager.h"
#include "tutorial/TutorialRequests.h"
#include "ui/framework/ScreenManager.h"

// ---- Reports to the servers

// Steps are always reported as those of the new tutorial, whichever variant the player has.
void TutorialLog::Step(int stepId, bool isStart, bool spawnMonster) {
    StartRoutine(RequestManager::LogOnboardingStepNewTutorial(stepId, TutorialABTest::NewTutorial,
                                                              isStart ? "start" : "stop", spawnMonster));
}

void TutorialLog::Skip(int stepId) {
    StartRoutine(RequestManager::LogOnboardingStep(stepId, TutorialABTest::NewTutorial, true, {}, false));
}

void TutorialLog::Blocker(int stepId, int userId) {
    StartRoutine(RequestManager::LogOnboardingBlocker(userId, stepId, TutorialABTest::NewTutorial));
}

// ---- TutorialHandler

void TutorialHandler::PlayTutorial() {
    if (IsTutorialCompleted()) return;
    if (playing_) playing_->FinishTutorial(true); // they share one adviser
    playing_ = this;
    TutorialActive = GameManager::isOnboardingActive = true;
    GameTutorial::IsActive.Set(true);
    lastBegun_ = lastDone_ = -1;
    reset_ = GameManager::OnResetData.Subscribe([this] { FinishTutorial(true); });
    routine_.Start(IPlay());
}

void TutorialHandler::FinishTutorial(bool safeMode) {
    routine_.StopAll();
    reset_.End();
    if (playing_ == this) playing_ = nullptr;
    TutorialActive = GameManager::isOnboardingActive = false;
    if (auto *manager = TutorialManager::Instance()) manager->Hide();
    OnFinish(safeMode);
    GameTutorial::IsActive.SetAndNotify(false); // shows what was held back
}

void TutorialHandler::SkipTutorial() {
    if (IsTutorialCompleted()) return;
    TutorialLog::Skip(GetCurrentStepId());
    FinishTutorial(false);
}

int TutorialHandler::GetCurrentStepId() const {
    int before = 0;
    for (int i = 0; i < CurrentModuleIndex; ++i)
        before += static_cast<int>(tutorialModules[static_cast<std::size_t>(i)].steps.size());
    return before + CurrentStepIndex + 1;
}

PlayerSide TutorialHandler::Side() const { return Game::m_User ? Game::m_User->PlayerSide : PlayerSide::None; }

void TutorialHandler::LogStep(bool isStart, bool spawnsMonster) {
    TutorialLog::Step(GetCurrentStepId(), isStart, spawnsMonster);
}

void TutorialHandler::OnBlockerClick() {
    if (Game::m_User) TutorialLog::Blocker(GetCurrentStepId(), Game::m_User->Id);
}

Routine<> TutorialHandler::IPlay() {
    co_await NextFrame(); // after a login on the map, the city opens only then
    for (int module = NextModule(); module >= 0; module = NextModule()) {
        CurrentModuleIndex = module;
        co_await IPlayModule();
        SetModuleAsCompleted(module);
    }
    FinishTutorial(false);
}

Routine<> TutorialHandler::IPlayModule() {
    const TutorialModule &module = tutorialModules[static_cast<std::size_t>(CurrentModuleIndex)];
    if (module.isDone && module.isDone()) co_return;
    constexpr int tries = 3; // after that it can't be done, perhaps for lack of resources
    for (int lost = CurrentStepIndex = 0; CurrentStepIndex < std::ssize(module.steps) && lost < tries;) {
        const TutorialStep &step = module.steps[static_cast<std::size_t>(CurrentStepIndex)];
        const int id = GetCurrentStepId(); // reported once, however often it is tried
        const bool asksForMonster = step.spawnsMonster && !Game::HasMonsterSpawned();
        const bool isDone = step.isDone && step.isDone(); // nobody has to do it any more, so it isn't reported
        const bool isNew = !isDone && std::exchange(lastBegun_, std::max(lastBegun_, id)) < id;
        if (isNew || asksForMonster) LogStep(true, asksForMonster);
        if (isDone || co_await TutorialManager::IShow(*this, step)) {
            if (!isDone && std::exchange(lastDone_, std::max(lastDone_, id)) < id) LogStep(false, false);
            HandleStepCompleted(CurrentStepIndex++);
        } else if (!step.isDone) { // just a tap, on which nothing depends
            ++CurrentStepIndex;
        } else { // start again, without repeating the adviser's messages
            ++lost;
            if (ScreenManager::IfAny()) { // the target may be missing because something else is open
                ScreenManager::Instance()->HideAll();
                co_await Seconds(0.5);
            }
            const auto first =
                std::ranges::find_if(module.steps, [](const TutorialStep &s) { return s.isDone != nullptr; });
            CurrentStepIndex = static_cast<int>(first - module.steps.begin());
        }
    }
}

// ---- RecordedTutorial

bool RecordedTutorial::IsTutorialCompleted() const {
    return Preferences::Plain().Has(keys_.finished) || Preferences::Plain().Has(Constants::ONBOARDING_COMPLETED);
}

void RecordedTutorial::DeleteTutorialPrefKeys() {
    for (const char *key : {keys_.step, keys_.module, keys_.finished, Constants::ONBOARDING_COMPLETED})
        Preferences::Plain().Delete(key);
}

// Starts anew if the last completed module is no longer in the sequence.
int RecordedTutorial::NextModule() const {
    const std::vector<int> sequence = ActiveSequence();
    const auto last = std::ranges::find(sequence, Preferences::Plain().GetInt(keys_.module, -1));
    return last == sequence.end() ? sequence.front() : last + 1 == sequence.end() ? -1 : *(last + 1);
}

void RecordedTutorial::HandleStepCompleted(int step) { Preferences::Plain().Set(keys_.step, step); }

void RecordedTutorial::SetModuleAsCompleted(int module) {
    Preferences::Plain().Set(keys_.module, module);
    Preferences::Plain().Delete(keys_.step);
}

void RecordedTutorial::MarkAsFinished() {
    Preferences::Plain().Set(keys_.finished, 1);
    Preferences::Plain().Save();
}
