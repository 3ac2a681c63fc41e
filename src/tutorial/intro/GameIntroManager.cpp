#include "tutorial/intro/GameIntroManager.h"
#include "core/device/HapticsManager.h"
#include "core/device/SoundManager.h"
#include "localization/ScriptLocalization.h"
#include "net/RequestManager.h"
#include "platform/Preferences.h"
#include "platform/Tween.h"
#include "tutorial/intro/Random.h"
#include "ui/controls/CityColours.h"
#include <QRandomGenerator>

using Qorn::Map::MapObjectProjectileHelper, Qorn::Map::MapObjectsData, Qorn::Marches::MarchData;

namespace GameManager {
PlayerSide IntroPlayerSide = PlayerSide::None;
int IntroUserId = 0;
} // namespace GameManager

// ---- The armies

static MapObjectsData TroopGraphics() {
    MapObjectsData graphics;
    for (const int tier : {1, 2}) // the figures of the North and the South
        graphics.graphicsData.insert(graphics.graphicsData.end(), {{MapObjectsData::Infantry, tier},
                                                                   {MapObjectsData::Ranged, tier, true},
                                                                   {MapObjectsData::Cavalry, tier},
                                                                   {MapObjectsData::Siege, tier, true, true}});
    graphics.sizeData = {{MapObjectsData::Infantry, {1, 1}},
                         {MapObjectsData::Ranged, {0.94f, 1}},
                         {MapObjectsData::Cavalry, {1.35f, 1.6f}},
                         {MapObjectsData::Siege, {2.3f, 2.6f}}};
    graphics.baseTroopSize = {0.6f, 0.66f};
    return graphics;
}

// Relative to the castle's middle, which lies ahead (+z).
static std::vector<MarchData> Marches() {
    using enum MapObjectsData::Type;
    const auto column = [](int type, QVector3D start, QVector3D end, int rows, int size, float speed) {
        return MarchData{start, end,          {{1, static_cast<std::uint32_t>(type), rows * size}}, rows, size,
                         speed, type == Siege};
    };
    return {column(Infantry, {-2.3f, 0, -14.2f}, {-2, 0, -4.9f}, 3, 4, 1.05f),
            column(Infantry, {2.4f, 0, -14.4f}, {2, 0, -4.9f}, 3, 4, 1),
            column(Ranged, {-2.4f, 0, -16.8f}, {-2, 0, -6.9f}, 2, 4, 1.05f),
            column(Ranged, {2.3f, 0, -17}, {2, 0, -6.9f}, 2, 4, 1.1f),
            column(Cavalry, {-5.4f, 0, -14.5f}, {-3.9f, 0, -7.6f}, 3, 1, 1.1f),
            column(Cavalry, {5.4f, 0, -14.9f}, {3.9f, 0, -7.6f}, 3, 1, 1.15f),
            column(Siege, {0, 0, -20}, {0, 0, -8.8f}, 3, 1, 0.7f)};
}

// ---- The scene

void GameIntroManager::Awake() {
    if (!BecomeInstance()) return;
    marches_.marchesData = Marches();
    marches_.graphics = TroopGraphics();
    shots_ = marches_.ProjectileStarted.Subscribe([this](const auto &weapon) { OnProjectileStarted(weapon); });
    halt_ = marches_.AllStand.Subscribe(SoundManagerIntro::StopMarchSound);
    _castleTile->SetButtonActions([this] { OnCastleClick(); });
}

constexpr QPointF camp(0, 650), siege(0, 55); // where the armies gather, and the castle with them in front of it
constexpr double overview = 0.65;             // the scale that shows the whole castle

void GameIntroManager::Start() {
    GameManager::OnIntroBegins();
    camera_ = {camp};
    PlaceCamera();
    ShowSelectSide();
    SoundManager::PlayInGameMusic();
}

void GameIntroManager::OnDisable() {
    SoundManagerIntro::StopMarchSound();
    EndTutorial();
}

void GameIntroManager::EndTutorial() {
    if (tutorial_.TutorialActive) tutorial_.FinishTutorial(true);
}

void GameIntroManager::geometryChange(const QRectF &now, const QRectF &before) {
    Component::geometryChange(now, before);
    if (IsActive()) PlaceCamera();
}

void GameIntroManager::ShowSelectSide() {
    if (Preferences::Plain().Has("playerSideSelectionDisplayed")) return PlayIntro();
    camera_ = {siege, overview};
    chooseSideWindow->setVisible(true);
    sequence_.Start(IWithdraw(3.5));
}

bool GameIntroManager::IsOpening() const { return GameManager::IntroPlayerSide == PlayerSide::None && !arrived_; }

void GameIntroManager::PlayIntro() {
    const PlayerSide side = GameManager::IntroPlayerSide;
    hurries_ = arrived_ = false;
    Pictures::SetSide(side);
    RequestManager::LogMetric("tutorialAnimation", {{"state", "start"}});
    Preferences::Plain().Delete("tutorial_intro_completedModule"); // always from the beginning
    tutorial_.PlayTutorial();
    marches_.GenerateMarches(side);
    _castleOwner->setText(side == PlayerSide::South ? ScriptLocalization::OwnerTutorialSouth()
                                                    : ScriptLocalization::OwnerTutorialNorth());
    SoundManagerIntro::PlayMarchSound();
    StartRoutine(IBattle());
    order_ = FrameLoop::After(0.5, [this] { marches_.PauseTroops(); });
    sequence_.StopAll();
    sequence_.Start(IApproach(10));
}

bool GameIntroManager::Hurry() {
    if (arrived_ || attacked_) return false;
    if (std::exchange(hurries_, true)) return true;
    sequence_.StopAll();
    sequence_.Start(IsOpening() ? IWithdraw(0.4) : IApproach(1.5));
    return true;
}

Routine<> GameIntroManager::IBattle() {
    for (;;) {
        marches_.Update(FrameLoop::FrameTime());
        _figures->Show(marches_, GameManager::IntroPlayerSide);
        _effects->Step();
        co_await NextFrame();
    }
}

// ---- The camera

// The camera looks at a point above the land, which lies farther below at a smaller scale.
void GameIntroManager::PlaceCamera() {
    constexpr double top = -580, bottom = 1180, breadth = 800; // of the picture
    constexpr double near = 0.92;                              // keeps the whole castle in sight at the end
    const double zoom = std::max(near * camera_.scale / camera_.size, width() / breadth);
    const QPointF place = boundingRect().center() - camera_.pivot * near / camera_.size;
    _land->setScale(zoom);
    _land->setPosition({place.x(), std::min(std::max(place.y(), height() - bottom * zoom), -top * zoom)});
}

static double Between(double from, double to, double t) { return from + (to - from) * t; }

// Players see first what is at stake: the view leaves the castle, and then the sides appear.
Routine<> GameIntroManager::IWithdraw(double seconds) {
    const QEasingCurve move(QEasingCurve::InOutSine);
    const Camera start = camera_;
    const double seen = chooseSideWindow->opacity();
    co_await Tween(seconds, QEasingCurve::Linear, [=, this](double t) {
        camera_.scale = Between(start.scale, 1, move.valueForProgress(t));
        camera_.pivot = start.pivot + (camp - start.pivot) * move.valueForProgress(t);
        PlaceCamera();
        chooseSideWindow->setOpacity(std::clamp(5 * t - 2.5, seen, 1.));
    });
    arrived_ = true;
}

Routine<> GameIntroManager::IApproach(double seconds) {
    const QEasingCurve shrink(QEasingCurve::InQuad), move(QEasingCurve::InOutSine);
    const Camera start = camera_;
    co_await Tween(seconds, QEasingCurve::Linear, [=, this](double t) {
        camera_.scale = Between(start.scale, overview, shrink.valueForProgress(std::min(1., t / 0.7)));
        camera_.pivot = start.pivot + (siege - start.pivot) * move.valueForProgress(t);
        PlaceCamera();
    });
    arrived_ = true;
}

Routine<> GameIntroManager::IAttack() {
    constexpr double seconds = 12;
    const QEasingCurve ease(QEasingCurve::InOutSine);
    const Camera start = camera_;
    order_ = FrameLoop::After(4, [this] {
        marches_.StartAttack();
        SoundManagerIntro::StopMarchSound();
    });
    co_await Tween(seconds, QEasingCurve::Linear, [=, this](double t) {
        camera_.scale = Between(start.scale, 1, ease.valueForProgress(t));
        camera_.size = Between(start.size, 1.1, ease.valueForProgress(std::max(0., (t * seconds - 5) / 7)));
        // The player may have attacked before the camera arrived.
        camera_.pivot = start.pivot + (siege - start.pivot) * ease.valueForProgress(std::min(1., 2 * t));
        PlaceCamera();
    });
}

// ---- The attack

void GameIntroManager::OnCastleClick() { tileDetails->ShowModal(); }

void GameIntroManager::ContinueTutorial() {
    sequence_.StopAll();
    sequence_.Start(IAttack());
    attacked_ = true;
    loading_ = FrameLoop::After(3.5, [] { GameManager::OnIntroNeedsGame(); }); // during the fight
    marches_.UnPauseTroops();
    SoundManagerIntro::PlayMarchSound();
}

void GameIntroManager::OnProjectileStarted(const MapObjectProjectileHelper &weapon) {
    const double lifetime = weapon.Lifetime();
    const bool isCannon = lifetime > 0.5;
    const QPointF from = IntroGround::ToPicture(weapon.Figure().GetPositionInMapSpace()) - QPointF(0, 30),
                  // Stones fly at walls and towers, arrows over the wall.
        to = isCannon ? QPointF(RandomBetween(-190, 190), RandomBetween(-110, 90))
                      : QPointF(from.x() + RandomBetween(-60, 60), RandomBetween(-20, 84));
    _effects->Shoot(from, to, lifetime, isCannon);
    if (health_ > 0) StartRoutine(IDamage(isCannon ? 8 : 0.5, lifetime));
    if (QRandomGenerator::global()->bounded(10) < 6) return;
    if (isCannon)
        SoundManagerIntro::PlayCannonSound();
    else
        SoundManagerIntro::PlayRifleSound();
}

Routine<> GameIntroManager::IDamage(double amount, double delay) {
    co_await Seconds(delay);
    Damage(amount);
}

void GameIntroManager::Damage(double amount) {
    // Where walls and towers fall, as defined in painting/battle.cpp.
    static const std::vector<QPointF> blows[] = {{{-236, 30}, {96, 88}, {-52, -190}},
                                                 {{179, 100}, {-153, 74}, {64, -90}, {15, -240}},
                                                 {{16, 70}, {-44, 92}, {15, -180}, {-16, -100}, {150, 40}}};
    health_ = std::max(0., health_ - amount);
    _castleHealth->setVisible(true);
    _castleHealth->setFillAmount(health_ / 100);
    const int ruin = health_ <= 0 ? 3 : health_ < 36 ? 2 : health_ < 70 ? 1 : 0;
    while (ruin_ < ruin) {
        for (const QPointF &place : blows[ruin_]) _effects->Strike(place, ruin == 3 ? 130 : 90);
        ++ruin_;
        emit ruinChanged();
        if (ruin_ < 3) continue;
        _effects->Raise(GameManager::IntroPlayerSide, {0, -96});
        triumph_ = FrameLoop::After(0.9, [this] {
            _victory->setVisible(true);
            _glory->Shine(5);
            SoundManager::PlayTriumphSound();
            HapticsManager::SuccessHaptics();
        });
        end_ = FrameLoop::After(4, [this] { over_ = true; });
    }
}

void GameIntroManager::ShowMainScene() {
    GameManager::OnIntroNeedsGame(); // not raised yet if the battle was skipped
    GameManager::OnIntroEnds();
}

#include "moc_GameIntroManager.cpp"
