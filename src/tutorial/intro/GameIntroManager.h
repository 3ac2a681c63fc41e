// The intro that a new player sees before anything else: the choice of a side, armies that march to a castle, and the
// battle for it, while the game itself loads.
#pragma once
#include "core/Singleton.h"
#include "tutorial/intro/IntroEffects.h"
#include "tutorial/intro/IntroFigures.h"
#include "tutorial/intro/IntroTutorial.h"
#include "tutorial/intro/KingdomTileDetailsWindow.h"
#include "tutorial/intro/UIModalChoosePlayerSideFullscreenIntro.h"
#include "ui/celebration/Glory.h"
#include "ui/controls/ProgressBar.h"

namespace GameManager {
// The side chosen in the intro. A login reply that arrived before doesn't contain it.
extern PlayerSide IntroPlayerSide;
extern int IntroUserId; // the player who sees it

// Raised in this order: the start scene then hides, loads the game in the background, and continues.
inline Event<> OnIntroBegins, OnIntroNeedsGame, OnIntroEnds;
} // namespace GameManager

class GameIntroManager : public Component, public Singleton<GameIntroManager> {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(QQuickItem, _land) // origin: the castle's middle; moves below the camera
    SCENE_REF(IntroFigures, _figures)
    SCENE_REF(IntroEffects, _effects)
    SCENE_REF(Button, _castleTile)
    SCENE_REF(Label, _castleOwner)
    SCENE_REF(ProgressBar, _castleHealth)
    SCENE_REF(QQuickItem, _victory) // a ribbon
    SCENE_REF(Glory, _glory)        // around it
    SCENE_REF(UIModalChoosePlayerSideFullscreenIntro, chooseSideWindow)
    SCENE_REF(KingdomTileDetailsWindow, tileDetails)
    // Damage to the castle's picture: intact at 0, a ruin at 3.
    Q_PROPERTY(int ruin READ Ruin NOTIFY ruinChanged)

  public:
    ~GameIntroManager() override { EndTutorial(); }

    void PlayIntro();
    bool Hurry();            // for an impatient player: ends the camera's way at once; false if it has arrived
    void ContinueTutorial(); // starts the attack
    void ShowMainScene();

    bool IsOpening() const;                         // the sides to choose from are still to appear
    double CastleHealth() const { return health_; } // of 100
    bool HasArrived() const { return arrived_; }    // the camera; after the choice of a side, at the castle
    bool IsUnderAttack() const { return attacked_; }
    bool IsOver() const { return over_; } // 4 seconds after the castle has fallen
    int Ruin() const { return ruin_; }

  signals:
    void ruinChanged();

  protected:
    void Awake() override;
    void Start() override;
    void OnDisable() override;
    void geometryChange(const QRectF &now, const QRectF &before) override;

  private:
    struct Camera {
        QPointF pivot; // in coordinates of the land's picture
        double scale = 1, size = 1;
    };
    void ShowSelectSide();
    void EndTutorial(); // unfinished: the player will see it again
    void OnCastleClick();
    void OnProjectileStarted(const Qorn::Map::MapObjectProjectileHelper &weapon);
    void Damage(double amount);
    void PlaceCamera();
    Routine<> IBattle(); // updates every frame
    Routine<> IWithdraw(double seconds);
    Routine<> IApproach(double seconds);
    Routine<> IAttack();
    Routine<> IDamage(double amount, double delay);

    Qorn::Marches::XMarchManager marches_;
    Camera camera_;
    double health_ = 100;
    int ruin_ = 0;
    bool hurries_ = false, arrived_ = false, attacked_ = false, over_ = false;
    IntroTutorial tutorial_;
    routine::Owner sequence_; // the current camera movement
    // The next order to the armies. The camera movement must not own it: after a stall, that may end first.
    FrameLoop::Pending order_;
    FrameLoop::Pending loading_, triumph_, end_;
    Subscription shots_, halt_;
};
