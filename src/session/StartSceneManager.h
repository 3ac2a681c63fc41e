// The first scene: splash and loading screen, the services that must run before anything else, the main scene's
// loading, and the overlays that a start can end in. It stays for the whole process; those overlays come back later,
// too.
#pragma once
#include "account/UIUserBanned.h"
#include "account/signin/UIAccountOverlay.h"
#include "core/Singleton.h"
#include "platform/Json.h"
#include "platform/Later.h"
#include "platform/Observable.h"
#include "ui/controls/Button.h"
#include "ui/controls/Label.h"
#include "ui/controls/ProgressBar.h"
#include <boost/json/object.hpp>

class MaintenanceScreen : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Label, _date)
    SCENE_REF(Button, _newsButton)

  protected:
    void Awake() override;
};

class StartSceneManager : public Component, public Qorn::Singleton<StartSceneManager> {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Label, _progressBarText)
    SCENE_REF(Label, _gameVersionText)
    SCENE_REF(ProgressBar, _progressSprite)
    SCENE_REF(QQuickItem, _splashScreen)
    SCENE_REF(Button, _backgroundImageButton)

  public:
    Later<UIAccountOverlay> AccountOverlay{this, "Client/Account/AccountOverlay.qml"}; // the sign-in
    Later<UIUserBanned> userBanned{this, "Client/Account/UserBanned.qml"};
    Later<MaintenanceScreen> _maintenanceScreen{this, "Client/Session/MaintenanceScreen.qml"};
    Observable<bool> CanLoadScene{false};   // while false a loaded scene is held back
    int CachedUserId = 0;                   // the player of the last successful login
    bool IsInMainScene = false;
    bool MainLoadingInProgress = false;
    bool IsIntroPlaying = false; // the opening, with the game behind it

    static bool IsIntroTutorialActive();

    void StartNextSceneLoading();
    void StartNextScene(); // lets the loaded scene begin
    void ChangeScene(const QString &sceneName);
    void HideLoadingScene();
    void SetProgressBarText(const QString &text);

    void ShowMaintenanceScreen();
    void HideMaintenanceScreen();
    void GoUpdateAppNativePopup();
    void OpenUpdateUrl();
    void ShowAccountOverlay(RequestManager::ResponseCode reason);
    void ShowUserBannedOverlay(Node message);

    void LogMetric(const QString &route, json::object parameters);
    void CustomApplicationQuit();

  protected:
    void Awake() override;
    void Start() override;

  private:
    Routine<> IStart();
    Routine<> IStartNextSceneLoading();
    Routine<> ILoadScene(QString sceneName);
    Routine<> IHideLoadingScene();
    Routine<> IEndIntro();
    Routine<> ILogMetric(QString route, json::object parameters);
    void OnLoginReply(const JsonPtr &reply);
    void FollowIntro();
    void ShowProgress(double shown, const QString &text);

    std::shared_ptr<Scenes::Load> _sceneAO;
    bool _loggedProgressFinish = false, isAskingToUpdate_ = false;
    FrameLoop::Pending loadingMusic_;
};
