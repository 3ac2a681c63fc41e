// The root of the main scene: starts the session there, passes the servers' data to its readers, finishes the loading,
// and handles the application's way into the background and back.
#pragma once
#include "core/Singleton.h"
#include "platform/Json.h"
#include "platform/Lazy.h"

class GameController : public Component, public Singleton<GameController> {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(QQuickItem, _cityView)

  public:
    Lazy<QQuickItem> _kingdomView{this, "Client/Map/KingdomMap.qml"};

    void OnApplicationPause(bool paused);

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
    void Leave(); // ends the session in the background

    routine::Owner loading_;
    FrameLoop::Pending map_;
    TimeSpan readBy_{}; // Game::m_TimeOffset when the session's data was read
    FrameLoop::Ticker wrongTime_;
    bool paused_ = false, isUninterrupted_ = false;
    DateTime pausedAt_;
};

namespace GameManager {
inline GameController *Instance() { return GameController::Instance(); } // null until the main scene has started
} // namespace GameManager
