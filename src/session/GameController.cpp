#include "session/GameController.h"
#include "account/AccountManager.h"
#include "account/PushSettings.h"
#include "account/services/RateApp.h"
#include "account/side/SideChoice.h"
#include "account/signin/GooglePlayGamesManager.h"
#include "alliances/AllianceState.h"
#include "core/ChangeEvents.h"
#include "core/GameManager.h"
#include "core/MetricsManager.h"
#include "core/ServerClock.h"
#include "core/device/SoundManager.h"
#include "events/GlobalBuffs.h"
#include "localization/LocalizationHelper.h"
#include "map/PlayerMap.h"
#include "messaging/chat/ChatManager.h"
#include "messaging/mail/window/UIModalWelcomeBack.h"
#include "net/PushHandlers.h"
#include "net/RequestManager.h"
#include "platform/CrashLog.h"
#include "session/Configuration.h"
#include "session/NetworkConnectionManager.h"
#include "session/PlayerSnapshot.h"
#include "session/PomeloManager.h"
#include "session/Session.h"
#include "session/StartSceneManager.h"
#include "state/Game.h"
#include "state/User.h"
#include "tutorial/NewCityTutorial.h"
#include "tutorial/UIOnboarding.h"
#include "tutorial/intro/GameIntroManager.h"
#include "ui/framework/GameViews.h"
#include "ui/framework/InputBlocker.h"
#include "ui/framework/UIWindow.h"
#include <QGuiApplication>

using RequestManager::ResponseCode;

void GameController::Awake() {
    if (!BecomeInstance()) return;
    connect(qGuiApp, &QGuiApplication::applicationStateChanged, this, [this](Qt::ApplicationState state) {
        if (state == Qt::ApplicationInactive) return; // the window has only lost the focus
        const bool paused = state != Qt::ApplicationActive;
        if (paused != paused_) OnApplicationPause(paused);
    });
    connect(qGuiApp, &QCoreApplication::aboutToQuit, this, [] {
        GameManager::BeforeSessionEnds();
        GameManager::isShuttingDown = true;
    });
    WhileAlive(Game::ClockSet.Subscribe([this] { OnClockSet(); }));
}

void GameController::Start() {
    WhileAlive(GameManager::inCityView.Subscribe([this](bool isInCity) {
        GameManager::SetViews(_cityView, isInCity ? _kingdomView.IfCreated() : _kingdomView.Get());
    }));
    GameManager::inCityView.Set(true);
    UIWindow::ClearHistory();
    UIWindow::SetCurrent(_cityView);
    StartRoutine(IStart());
}

Routine<> GameController::IStart() {
    co_await Seconds(0); // until the whole scene has started
    StartSceneManager::Instance()->IsInMainScene = true;
    GameManager::ResetData();
    AccountManager::ResetData({});
    GameManager::BlockUI("gameStart"); // until the loading ends
    CreateSubscribers();
}

// Observables publish their current value immediately, so a login reply that arrived during loading is handled, too.
void GameController::CreateSubscribers() {
    PomeloManager &session = *PomeloManager::Instance();
    WhileAlive(session.UserData.Subscribe([this](const JsonPtr &reply) { OnLoginReply(reply); }));
    WhileAlive(session.ConfigData.Subscribe([&session](const UnreadJson &document) {
        if (!document) return;
        Game::ResetDefinitions(); // an interrupted login may already have loaded some
        GameManager::LoadDataFromConfig(document);
        session.ConfigData.Set({});
    }));
    WhileAlive(session.InitData.Subscribe([this](const JsonPtr &data) {
        if (!data) return;
        CrashLog::Guarded([&] { Core_LoadInitData(data); });
        PushHandlers::ApplyWaiting();
        loading_.StopAll();
        loading_.Start(FinishedLoadingGameRoutine());
    }));
    WhileAlive(session.PostInitData.Subscribe([](const JsonPtr &data) {
        if (data) GameManager::LoadPostInitData(data);
    }));
}

void GameController::OnLoginReply(const JsonPtr &reply) {
    if (!reply) return;
    const Node json(reply), message = json["msg"];
    const auto code = static_cast<ResponseCode>(ConvertJson::ToInt32(json["code"]));
    StartSceneManager &start = *StartSceneManager::Instance();
    start.userBanned.SetVisible(false); // the support may have lifted the ban
    if (code == ResponseCode::UserBanned) return start.ShowUserBannedOverlay(message);
    if (code != ResponseCode::Success) return start.ShowAccountOverlay(code);
    const Node user = message["user"];
    const bool isSamePlayer = Game::m_User && Game::m_User->Id == ConvertJson::ToInt32(user["id"]);
    // Players who were on the map go on there. Others and the tutorial begin in the city.
    isSamePlayer && !GameTutorial::IsGameTutorialActive() ? UIWindow::ShowClean() : GameManager::CleanView();
    PushHandlers::RegisterAll();
    PomeloManager::Instance()->GetGameData();
    if (!user) return;
    if (!Game::m_User) {
        Game::m_User = std::make_unique<::User>(user);
    } else if (isSamePlayer) {
        Game::m_User->UpdateUserData(user);
    } else {
        *Game::m_User = ::User(user); // keeps the object, because windows may hold it
        GameManager::PlayerChanged();
    }
    // The reply may be older than the player's choice in the intro.
    const PlayerSide chosen = std::exchange(GameManager::IntroPlayerSide, PlayerSide::None);
    const bool isSame = Game::m_User->Id == GameManager::IntroUserId;
    if (isSame && Game::m_User->PlayerSide == PlayerSide::None) Game::m_User->PlayerSide = chosen;
    if (const Node resources = user["allianceResources"]) Game::SetAllianceStorageResources(resources);
    if (!GameManager::InitUser.HasSubscribers()) return;
    MetricsManager::SetUser(Game::m_User->Id);
    GameManager::InitUser(*Game::m_User);
    GameManager::currentUserLoggedInTime = FrameLoop::UtcNow() + Game::m_TimeOffset;
}

void GameController::Core_LoadInitData(const JsonPtr &data) {
    const Node json(data);
    readBy_ = Game::m_TimeOffset;
    Game::SetLandmarks(json["landmarks"]);
    GameManager::CreatePushSettingsObject(json["device"]["pushNotificationSettings"]);
    GameManager::LoadDataFromPlayer(Part(data, "player"));
    if (const Node events = json["events"]) GameManager::SetGameEvents(events);
    if (const Node letter = json["welcomeBackLetter"])
        Game::Mail.WelcomeBackLetter = std::make_shared<MailThreadSystemMessage>(letter);
}

// Steps after the player's data has been read, in this order. Add a line for what greets or asks the player.
static constexpr void (*endOfLoading[])() = {
    [] { NetworkConnectionManager::Instance()->Tell(Fact::LoginOver); },
    [] { GameManager::isOnboardingActive = false; },
    ChatManager::TryJoinPriorityChannel,
    [] { Game::GameLoaded = true; },
    [] { LocalizationHelper::Instance()->UpdateLocalizations(); },
    [] { GameManager::isInitialising = false; },
    [] {
        if (Game::m_User->PlayerSide == PlayerSide::None)
            GameManager::ShowPlayerSideSelector();
        else if (GameTutorial::IsGameTutorialActive())
            GameTutorial::StartGameTutorial();
    },
    UIOnboarding::Watch,
    GameManager::ShowWelcomeBackModal, // before the offers, which begin to wait at the next step
    [] { GameManager::GameLoadingHasFinished(); },
    [] { GameManager::UnBlockUI("gameStart"); },
    GameManager::TryShowRateMyAppForce,
    GooglePlayGamesManager::ActivateGooglePlayPlatform,
};

Routine<> GameController::FinishedLoadingGameRoutine() {
    for (const auto step : endOfLoading) CrashLog::Guarded(step); // even if a step fails, the player gets into the game
    co_await NextFrame();
    if (auto *accounts = StartSceneManager::Instance()->AccountOverlay.IfCreated()) accounts->OnGameLoaded();
    StartSceneManager::Instance()->HideLoadingScene();
    AccountManager::AccountLoggedIn();
    SoundManager::PlayInGameMusic();
    map_ = FrameLoop::After(5, [this] { _kingdomView.Get(); }); // preloads the map, so that it opens quickly
}
