// Pushes about the university, barracks, hospital, prison camp and tavern, and the troops in them.
#include "account/signin/GooglePlayGamesManager.h"
#include "alliances/AllianceHelp.h"
#include "city/City.h"
#include "core/ChangeEvents.h"
#include "localization/Format.h"
#include "localization/Localization.h"
#include "localization/ScriptLocalization.h"
#include "net/PushHandlers.h"
#include "research/PlayerTroops.h"
#include "research/Research.h"
#include "research/ResearchCommands.h"
#include "research/ResearchEvents.h"
#include "research/ResearchJobs.h"
#include "research/Troop.h"
#include "research/tavern/TavernState.h"
#include "ui/notices/UINotification.h"

using namespace GameManager;

namespace {

// ---- Jobs. The first push after a login can be the end of a job that began before this session.

template<class T> void Finish(const std::shared_ptr<T> &timer) {
    if (timer) timer->ExpireTimer();
}

void OnRefreshResearchTimer(Node data) {
    SetResearchTimer(std::make_shared<ResearchTimer>(data));
    const ResearchTimer &timer = *Game::Jobs.m_ResearchTimer;
    UpdateUserHelp(timer, timer.TypeId, timer.Level, data);
    UpdateSpeedupWindow();
}

void OnFinishResearchTimer(Node) {
    Finish(Game::Jobs.m_ResearchTimer);
    const QString text = ScriptLocalization::ResearchCompletedNotificationDescription();
    if (const ResearchTimer *job = Game::Jobs.m_ResearchTimer.get())
        CelebrateResearch(job->TypeId, job->Level, text);
    else
        UINotification::Show(ScriptLocalization::ResearchCompleted(), text, "research_icon");
    UnlockAchievement("Researches");
    UpdateSpeedupWindow();
    UpdateResearchTree();
}

void OnRefreshTrainTimer(Node data) {
    Game::Jobs.isTrainingTroopsInProgressFlag = true;
    SetTrainTimer(std::make_shared<TrainTroopsTimer>(data));
    if (!isTrainingTroopsInProgress()) OnUpdateBarracksWindow();
    UpdateSpeedupWindow();
}

void OnFinishTrainTimer(Node) {
    Finish(Game::Jobs.m_TrainTimer);
    const TrainTroopsTimer *job = Game::Jobs.m_TrainTimer.get();
    job ? CelebrateTroops(job->Tier, job->Type, job->Amount, job->IsUpgrade) : CelebrateTroops(0, 0, 0, false);
    UpdateSpeedupWindow();
}

void OnRefreshHealTroopsTimer(Node data) {
    SetHealTroopsTimer(std::make_shared<HealTroopsTimer>(data));
    UpdateUserHelp(*Game::Jobs.m_HealTroopsTimer, data);
    UpdateSpeedupWindow();
}

void ShowHealed(const char *icon) {
    UINotification::Show(ScriptLocalization::HealCompleted(),
                         ScriptLocalization::HealCompletedNotificationDescription(), icon);
}

void OnFinishHealTroopsTimer(Node) {
    Finish(Game::Jobs.m_HealTroopsTimer);
    UpdateHealTroopsTimer();
    UpdateSpeedupWindow();
    ShowHealed("heal_icon");
}

void OnRefreshBattlefieldHealTimer(Node data) {
    SetAvAHealTroopsTimer(std::make_shared<HealTroopsTimer>(data));
    UpdateSpeedupWindow();
}

void OnFinishBattlefieldHealTimer(Node) {
    Finish(Game::Jobs.AvAHealTimer);
    UpdateHealTroopsTimer();
    UpdateSpeedupWindow();
    if (Game::Jobs.AvAHealTimer) ShowHealed("ava_heal_troops");
}

void OnRefreshLiberateTroopsTimer(Node data) {
    SetLiberateTroopsTimer(std::make_shared<LiberateTroopsTimer>(data));
    UpdateLiberatedTroopsTimer();
}

void OnFinishLiberatedTroopsTimer(Node) {
    Finish(Game::Jobs.LiberateTroopsTimer);
    UpdateLiberatedTroopsTimer();
    UINotification::Show(ScriptLocalization::LiberateCompleted(),
                         ScriptLocalization::LiberateCompletedNotificationDescription(), "_empty");
}

// ---- Researches and troops

void OnRefreshResearches(Node data) {
    for (int type = 0; type < ResearchTypes::count; ++type) {
        const Node level = data[std::to_string(type)];
        if (!level) continue;
        Game::m_Researches[type].CurrentLevel = ConvertJson::ToByte(level);
        if (type == ResearchTypes::Combat_MarchSlot && Game::m_Researches[type].CurrentLevel != 0)
            Game::UpdateMarchesCapacity();
    }
    GameManager::UpdateResearchTree(); // a research that is finished at once has no timer that ends
}

void OnRefreshCounters(Node data) {
    Game::SetKillCounters(data);
    OnRefreshUser(); // the player's profile shows the kills
}

void OnRefreshTroops(Node data) {
    if (!data["troops"]) return;
    TroopsData troops;
    Fields{data}("troops", troops);
    Game::UserTroops.SetAndNotify(std::move(troops));
}

void OnRefreshTroopsInjured(Node data) {
    if (!data["troopsInjured"]) return;
    Fields{data}("troopsInjured", Game::Army.m_UserInjuredTroops);
    UpdateInjuredTroops();
}

void OnRefreshTroopsImprisoned(Node data) {
    if (!data["troops"]) return;
    Fields{data}("troops", Game::Army.UserImprisonedTroops);
    UpdateImprisonedTroops();
}

void OnUpdateLootCrate(Node data) { Game::TavernState.UpdateChest(data); }

const PushHandlers pushes{{"onRefreshResearchTimer", OnRefreshResearchTimer},
                          {"onFinishResearchTimer", OnFinishResearchTimer},
                          {"onRefreshTrainTimer", OnRefreshTrainTimer},
                          {"onFinishTrainTimer", OnFinishTrainTimer},
                          {"onRefreshHealTroopsTimer", OnRefreshHealTroopsTimer},
                          {"onFinishHealTroopsTimer", OnFinishHealTroopsTimer},
                          {"onRefreshBattlefieldHealTimer", OnRefreshBattlefieldHealTimer},
                          {"onFinishBattlefieldHealTimer", OnFinishBattlefieldHealTimer},
                          {"onRefreshLiberateTroopsTimer", OnRefreshLiberateTroopsTimer},
                          {"onFinishLiberatedTroopsTimer", OnFinishLiberatedTroopsTimer},
                          {"onRefreshResearches", OnRefreshResearches},
                          {"onRefreshCounters", OnRefreshCounters},
                          {"onRefreshTroops", OnRefreshTroops},
                          {"onRefreshTroopsInjured", OnRefreshTroopsInjured},
                          {"onRefreshTroopsImprisoned", OnRefreshTroopsImprisoned},
                          {"onUpdateLootCrate", OnUpdateLootCrate}};

} // namespace
