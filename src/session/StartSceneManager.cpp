#include "session/StartSceneManager.h"
#include "account/AccountEvents.h"
#include "account/AccountManager.h"
#include "account/Links.h"
#include "core/GameSwitcher.h"
#include "core/MetricsManager.h"
#include "core/RemoteConfigManager.h"
#include "core/ServerClock.h"
#include "core/device/PerformanceManager.h"
#include "core/device/SoundManager.h"
#include "core/utils/Constants.h"
#include "localization/Format.h"
#include "localization/ScriptLocalization.h"
#include "net/RequestManager.h"
#include "platform/Build.h"
#include "platform/CrashReporting.h"
#include "platform/Device.h"
#include "platform/Preferences.h"
#include "platform/Tween.h"
#include "session/NetworkConnectionManager.h"
#include "session/PomeloManager.h"
#include "state/GameTutorial.h"
#include "tutorial/TutorialType.h"
#include "tutorial/intro/GameIntroManager.h"
#include "ui/controls/Taps.h"
#include "ui/framework/BackKey.h"
#include "ui/framework/InputBlocker.h"
#include "ui/framework/ScreenManager.h"
#include <QCoreApplication>
#include <QDateTime>
#include <QQuickWindow>

using RequestManager::ResponseCode;

static const char mainScene[] = "Main", introScene[] = "Intro";
constexpr double fadeTime = 0.6;

bool StartSceneManager::IsIntroTutorialActive() {
    const Preferences &preferences = Preferences::Plain();
    return !preferences.Has("finished_tutorial_intro") && !preferences.Has(Constants::ONBOARDING_COMPLETED);
}

// For players without a side, or who chose one in the intro but didn't finish it.
static bool IsIntroDue(PlayerSide side) {
    return StartSceneManager::IsIntroTutorialActive() && GameTutorial::IsGameTutorialActive()
           && GameTutorial::ABTestType() == TutorialABTest::Intro
           && (side == PlayerSide::None || Preferences::Plain().Has("playerSideSelectionDisplayed"));
}

void MaintenanceScreen::Awake() {
    _newsButton->SetButtonActions([] { Utils::OpenURL(GameSwitcherSettings::Instance().ActiveGameData().Website); });
}

void StartSceneManager::Awake() {
    if (!BecomeInstance()) return;
    Taps::OnFinger();
    if (window()) window()->installEventFilter(this);
    UIAccountOverlay::inScene = &AccountOverlay;
    _backgroundImageButton->SetButtonActions([this] { LogMetric("loadingScreen", {{"state", "tapOnSplashScreen"}}); });
    WhileAlive(BackKey::Intercept([this] {
        const bool isNothingElseThere = !CanLoadScene || _maintenanceScreen.IsVisible();
        if (isNothingElseThere) CustomApplicationQuit();
        return isNothingElseThere;
    }));
    FollowIntro();
}

// Only until the main scene is there: its ScreenManager does the same.
bool StartSceneManager::eventFilter(QObject *, QEvent *event) {
    if (ScreenManager::IfAny() || !event->isPointerEvent()) return false;
    return !fingers_.Accepts(static_cast<QPointerEvent &>(*event));
}

void StartSceneManager::FollowIntro() {
    WhileAlive(GameManager::OnIntroBegins.Subscribe([this] {
        CanLoadScene.Set(false);
        HideLoadingScene();
    }));
    WhileAlive(GameManager::OnIntroNeedsGame.Subscribe([this] { StartNextSceneLoading(); }));
    WhileAlive(GameManager::OnIntroEnds.Subscribe([this] { StartRoutine(IEndIntro()); }));
}

// The battle fades into the loading screen, and that into the city.
Routine<> StartSceneManager::IEndIntro() {
    IsIntroPlaying = false;
    _splashScreen->setVisible(true);
    co_await Tween(fadeTime, QEasingCurve::Linear, [this](double t) { _splashScreen->setOpacity(t); });
    StartNextScene();
}

void StartSceneManager::Start() {
    PerformanceManager::Start();
    StartRoutine(IStart());
    loadingMusic_ = FrameLoop::After(1, SoundManager::PlayLoadingMusic); // delayed: a quick start doesn't need it
}

Routine<> StartSceneManager::IStart() {
    co_await Seconds(0);
    ShowVersion();
    SetProgressBarText(ScriptLocalization::ConnectingToServer());
    IsInMainScene = false;
    WhileAlive(PomeloManager::Instance()->UserData.Subscribe([this](const JsonPtr &reply) { OnLoginReply(reply); }));
    co_await Seconds(0);
    RemoteConfigManager::Start();
    co_await Until([] { return RemoteConfigManager::IsRemoteConfigReady; });
    if (!isDevelopmentBuild && GameSwitcherSettings::IsZeph() && RemoteConfigManager::CrashReportingEnabled)
        CrashReporting::EnableRequested();
}

// With the last player's id: the support asks for it, also when a login fails.
void StartSceneManager::ShowVersion() {
    const GameSwitcherData &game = GameSwitcherSettings::Instance().ActiveGameData();
    const QString version =
        QString("%1 (%2)+%3").arg(game.Version, game.BuildNumber).arg(PerformanceManager::CurrentQualityScore());
    const QString player = AccountManager::LastUserId();
    _gameVersionText->setText(player.isEmpty() ? version : version + '+' + player);
}

void StartSceneManager::OnLoginReply(const JsonPtr &reply) {
    if (IsInMainScene || !reply) return;
    ShowVersion(); // it may be another player than last time
    const Node json(reply);
    const auto code = static_cast<ResponseCode>(ConvertJson::ToInt32(json["code"]));
    if (code != ResponseCode::Success) {
        StartNextSceneLoading(); // the overlays that inform the player open in that scene
        if (IsIntroPlaying) StartRoutine(IEndIntro());
        return;
    }
    const Node user = json["msg"]["user"];
    if (!user) return;
    const int id = ConvertJson::ToInt32(user["id"]);
    if (const Node type = user["chooseSideABTestType"]) Game::ChooseSideABTestType = ConvertJson::ToInt32(type);
    MetricsManager::SetUser(id);
    CachedUserId = id;
    const auto side = static_cast<PlayerSide>(ConvertJson::ToInt32(user["side"]));
    if (IsIntroPlaying) { // after a reconnection, since the reply to the player's choice may have been lost
        NetworkConnectionManager::Instance()->Tell(Fact::LoginOver);
        if (side != PlayerSide::None) GameManager::OnSideChosen(side);
        return;
    }
    if (!MainLoadingInProgress && IsIntroDue(side)) {
        IsIntroPlaying = true;
        NetworkConnectionManager::Instance()->Tell(Fact::LoginOver);
        GameManager::IntroPlayerSide = side;
        GameManager::IntroUserId = id;
        ChangeScene(introScene);
    } else {
        StartNextSceneLoading();
    }
}

void StartSceneManager::StartNextSceneLoading() {
    if (!std::exchange(MainLoadingInProgress, true)) StartRoutine(IStartNextSceneLoading());
}

Routine<> StartSceneManager::IStartNextSceneLoading() {
    co_await Seconds(0);
    Device::KeepScreenOn();
    LogMetric("loadingScreen", {{"state", "BeforeChangeScene: Main"}});
    WhileAlive(CanLoadScene.Subscribe([this](bool allowed) {
        if (allowed && _sceneAO) _sceneAO->AllowActivation(true);
    }));
    ChangeScene(mainScene);
}

void StartSceneManager::StartNextScene() {
    if (!IsInMainScene && !IsIntroPlaying) CanLoadScene.SetAndNotify(true);
}

void StartSceneManager::ChangeScene(const QString &sceneName) { StartRoutine(ILoadScene(sceneName)); }

void StartSceneManager::ShowProgress(double shown, const QString &text) {
    _progressSprite->setFillAmount(shown);
    SetProgressBarText(text);
}

void StartSceneManager::SetProgressBarText(const QString &text) {
    if (text != _progressBarText->text()) _ring.SetVisible(false);
    _progressBarText->setText(text);
    // Slow servers may need two minutes. Whoever believes that the game hangs starts it again, and slows them down
    // further. After that time, the player is asked, perhaps for hours, and a spinner would redraw the screen.
    waiting_ = FrameLoop::After(3, [this] {
        if (!_splashScreen->isVisible() || !isWaitingSeen_) return;
        _ring.SetVisible(true);
        waiting_ = FrameLoop::After(120, [this] { _ring.SetVisible(false); });
    });
}

// Even a spinner that is covered completely redraws the whole screen all the time.
void StartSceneManager::ShowWaiting(bool isSeen) {
    isWaitingSeen_ = isSeen;
    if (!isSeen) _ring.SetVisible(false);
    const ServiceLocator &services = ServiceLocator::Instance();
    if (!services.Has<InputBlocker>()) return; // the game has only just started
    if (const auto *cover = services.Get<InputBlocker>()) cover->_ring->setVisible(isSeen);
}

Routine<> StartSceneManager::ILoadScene(QString sceneName) {
    constexpr double step = 0.05, smoothing = 5 * step; // each step redraws the screen, which slows the loading down
    const QString loading = ScriptLocalization::LoadingGame();
    const bool isGame = sceneName == mainScene; // otherwise players who leave in the intro count as arrived
    MetricsManager::StartTrackEvent("LoadingScene" + sceneName);
    ShowProgress(0, loading);
    if (isGame) LogMetric("loadingScreen", {{"state", "LoadingGame"}});
    auto scene = Scenes::LoadAsync(sceneName); // not activated yet; it already loads during the wait
    co_await Seconds(0.2);

    double shown = 0;
    _sceneAO = std::move(scene);
    _sceneAO->AllowActivation(CanLoadScene);
    for (bool done = false; !done;) {
        done = _sceneAO->IsDone(); // this round still fills the bar before the scene appears
        const double progress = _sceneAO->Progress();
        shown += (progress - shown) * smoothing;
        if (progress >= 0.9) {
            if (isGame && !std::exchange(_loggedProgressFinish, true))
                LogMetric("loadingScreen", {{"state", "Loaded"}});
            if (!CanLoadScene) MetricsManager::StopTrackEvent("LoadingScene" + sceneName); // the intro is still playing
            ShowProgress(1, loading + " 100%");
        } else {
            ShowProgress(shown, QString("%1 %2%").arg(loading).arg(std::lround(shown * 100)));
        }
        if (!done) co_await Seconds(step);
    }
    LogMetric("loadingScreen", {{"state", "Scene " + sceneName.toStdString() + " loaded"}});
    _sceneAO = nullptr;
    MetricsManager::StopTrackEvent("LoadingScene" + sceneName);
}

void StartSceneManager::HideLoadingScene() { StartRoutine(IHideLoadingScene()); }

Routine<> StartSceneManager::IHideLoadingScene() {
    loadingMusic_.Cancel();
    co_await NextFrame();
    if (!_splashScreen->isVisible()) co_return;
    co_await Tween(fadeTime, QEasingCurve::Linear, [this](double t) { _splashScreen->setOpacity(1 - t); });
    _splashScreen->setVisible(false);
    if (!IsIntroPlaying) LogMetric("loadingScreen", {{"state", "SplashScreenDisabled"}});
}

void StartSceneManager::ShowMaintenanceScreen() {
    ShowWaiting(false);
    _maintenanceScreen->setVisible(true);
    const QDateTime now = QDateTime::fromSecsSinceEpoch(Utils::ToUnixTime(Game::ServerNow()), Qt::UTC);
    _maintenanceScreen->_date->setText("UTC " + now.toString(Utils::PatternOfDay(false) + " HH:mm"));
}

void StartSceneManager::HideMaintenanceScreen() {
    _maintenanceScreen.SetVisible(false);
    ShowWaiting(true);
}

void StartSceneManager::GoUpdateAppNativePopup() {
    ShowWaiting(false);
    if (std::exchange(isAskingToUpdate_, true)) return;
    NativeDialog::Show({ScriptLocalization::UpdateAvailableTitle(), ScriptLocalization::UpdateAvailableDescription(),
                        ScriptLocalization::UpdateAvailableOk(), [this] {
                            isAskingToUpdate_ = false;
                            OpenUpdateUrl();
                        }});
}

void StartSceneManager::OpenUpdateUrl() {
    Utils::OpenURL(GameSwitcherSettings::Instance().ActiveGameData().GooglePlayStoreURL);
}

void StartSceneManager::ShowAccountOverlay(ResponseCode reason) { AccountOverlay->AskForAccount(reason); }

void StartSceneManager::ShowUserBannedOverlay(Node message) {
    // The servers may leave out the id. A player who has just signed in isn't the last one.
    QString id = ConvertJson::ToString(message["userId"]);
    if (id.isEmpty() && !AccountOverlay.IsVisible()) id = AccountManager::LastUserId();
    AccountOverlay.SetVisible(false); // while it is visible, returning to the game would not log in again
    // An unreadable date must not look like an expired ban: the screen would log in again in an endless loop.
    const DateTime end =
        Utils::GetDateValue(message["bannedUntil"]).value_or(Game::ServerNow() + std::chrono::years(2));
    userBanned->SetUserStatus(true, end, ConvertJson::ToString(message["message"]), id);
}

void StartSceneManager::LogMetric(const QString &route, json::object parameters) {
    StartRoutine(ILogMetric(route, std::move(parameters)));
}

Routine<> StartSceneManager::ILogMetric(QString route, json::object parameters) {
    if (!ProtocolClient::HasConnection()) co_await Seconds(0);
    RequestManager::LogMetric(route, std::move(parameters));
}

void StartSceneManager::CustomApplicationQuit() { BackKey::LeaveGame(); }
