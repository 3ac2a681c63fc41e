// The first scene: splash and loading screen, start of the basic services, loading of the main scene, and the overlays
// that can stop a start (sign-in, ban, maintenance). It is never destroyed, because these can appear later, too.
#pragma once
#include "account/UIUserBanned.h"
#include "account/signin/UIAccountOverlay.h"
#include "core/Singleton.h"
#include "platform/Json.h"
#include "platform/Lazy.h"
#include "platform/Observable.h"
#include "ui/controls/Button.h"
#include "ui/controls/Label.h"
#include "ui/controls/ProgressBar.h"
#include "ui/framework/TouchFilter.h"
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
    SCENE_REF_LAZY(QQuickItem, _ring) // while the text stays the same for long
    SCENE_REF(QQuickItem, _splashScreen)
    SCENE_REF(Button, _backgroundImageButton)

  public:
    Lazy<UIAccountOverlay> AccountOverlay{this, "Client/Account/AccountOverlay.qml"}; // the sign-in
    Lazy<UIUserBanned> userBanned{this, "Client/Account/UserBanned.qml"};
    Lazy<MaintenanceScreen> _maintenanceScreen{this, "Client/Session/MaintenanceScreen.qml"};
    Observable<bool> CanLoadScene{false}; // while false, a loaded scene isn't activated
    int CachedUserId = 0;                 // the player of the last successful login
    bool IsInMainScene = false;
    bool MainLoadingInProgress = false;
    bool IsIntroPlaying = false; // the intro; the game loads behind it

    static bool IsIntroTutorialActive();

    void StartNextSceneLoading();
    void StartNextScene(); // activates the loaded scene
    void ChangeScene(const QString &sceneName);
    void HideLoadingScene();
    void SetProgressBarText(const QString &text);
    void ShowWaiting(bool isSeen); // hides all spinners while something in front of them may stay open for hours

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
    bool eventFilter(QObject *window, QEvent *event) override;

  private:
    Routine<> IStart();
    Routine<> IStartNextSceneLoading();
    Routine<> ILoadScene(QString sceneName);
    Routine<> IHideLoadingScene();
    Routine<> IEndIntro();
    Routine<> ILogMetric(QString route, json::object parameters);
    void ShowVersion();
    void OnLoginReply(const JsonPtr &reply);
    void FollowIntro();
    void ShowProgress(double shown, const QString &text);

    std::shared_ptr<Scenes::Load> _sceneAO;
    bool _loggedProgressFinish = false, isAskingToUpdate_ = false;
    bool isWaitingSeen_ = true;
    FrameLoop::Pending loadingMusic_, waiting_;
    TouchFilter fingers_{*this};
};
