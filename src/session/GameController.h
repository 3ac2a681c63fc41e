// The main scene's root: begins the session there, hands what the servers send to its readers, ends the loading, and
// follows the application into the background and back.
#pragma once
#include "core/Singleton.h"
#include "platform/Json.h"
#include "platform/Later.h"

class GameController : public Component, public Singleton<GameController> {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(QQuickItem, _cityView)

  public:
    Later<QQuickItem> _kingdomView{this, "Client/Map/KingdomMap.qml"};

    void OnApplicationPause(bool paused);
    bool IsPaused() const { return paused_; }

  protected:
    void Awake() override;
    void Start() override;

  private:
    Routine<> IStart();
    void CreateSubscribers();
    void OnLoginReply(const JsonPtr &reply);
    void Core_LoadInitData(const JsonPtr &data);
    Routine<> FinishedLoadingGameRoutine();
    void OnClockSet();

    routine::Owner loading_;
    FrameLoop::Pending map_;
    TimeSpan readBy_{}; // the clock's offset when the session's data came
    FrameLoop::Ticker wrongTime_;
    bool paused_ = false, isUninterrupted_ = false;
};

namespace GameManager {
inline GameController *Instance() { return GameController::Instance(); } // none until the main scene has begun
} // namespace GameManager
