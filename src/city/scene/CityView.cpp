#include "city/scene/CityView.h"
#include "account/AccountEvents.h"
#include "city/CityEvents.h"
#include "city/scene/CityMap.h"
#include "core/ChangeEvents.h"
#include "core/ServiceLocator.h"
#include "core/device/SoundManager.h"
#include "state/Game.h"
#include "state/GameTutorial.h"
#include "state/User.h"
#include "tutorial/TutorialType.h"
#include "ui/controls/CityColours.h"
#include "ui/controls/Frame.h"
#include "ui/framework/GameViews.h"
#include "ui/framework/OverlayActions.h"
#include "ui/framework/UIManager.h"
#include "ui/framework/UIWindow.h"
#include <QQmlContext>
#include <cmath>

void CityView::Awake() {
    dontDestroyOnLoad = false;
    if (!BecomeInstance()) return;
    ServiceLocator::Instance().Register(this, false);
    PanAndZoom::Awake();

    _ground->setTransformOrigin(TopLeft);
    _ground->setSize(CityMap::size);
    land_ = MakeLand(*_ground, 0.5);
    for (int i = 0; i < CityPlots::count; ++i)
        CityTiles[static_cast<std::size_t>(i)] = Add(*_tile, &UICityTileComponent::SetTileId, i);
    UrbanShopBuilding = Add(*_shop, &UICityShopComponent::SetKind, UICityShopComponent::BlackMarket);
    VipShopBuilding = Add(*_shop, &UICityShopComponent::SetKind, UICityShopComponent::VipShop);
    std::sort(places_.begin(), places_.end(), [](const auto *a, const auto *b) { return a->z() > b->z(); });
    WhileAlive(GameManager::OnRefreshCity.Subscribe([this] {
        // A snapshot of the player's state raises many changes at once.
        if (!refresh_.IsWaiting()) refresh_ = FrameLoop::OnNextFrame([this] { Refresh(); });
    }));
    WhileAlive(GameManager::GameLoadingHasFinished.Subscribe([this] { Refresh(); }));
    // Also behind the map, whose buttons show the city.
    WhileAlive(GameManager::OnRefreshPlayerSide.Subscribe([this] { Refresh(); }));
    WhileAlive(GameManager::CityFallen.Subscribe([this] { burnsUntil_ = FrameLoop::Now() + 300; }));
    Refresh();
    // After the map, the view begins at the castle; after the chat, the city is as it was.
    WhileAlive(GameManager::inCityView.Subscribe([this](bool) { CenterOnTile(CityPlots::castle); }));
}

std::vector<CityPicture *> CityView::MakeLand(QQuickItem &ground, qreal overlap) {
    std::vector<CityPicture *> all;
    for (qreal y = 0; y < CityMap::size.height(); y += CityMap::piece)
        for (qreal x = 0; x < CityMap::size.width(); x += CityMap::piece) {
            auto *land = new CityPicture(&ground);
            land->setZ(-2);
            land->setPosition({x, y});
            land->setSize({std::min(CityMap::piece, CityMap::size.width() - x) + overlap,
                           std::min(CityMap::piece, CityMap::size.height() - y) + overlap});
            all.push_back(land);
        }
    return all;
}

template<class T, class Which>
T *CityView::Add(QQmlComponent &component, void (T::*identify)(Which, QQuickItem *), Which which) {
    T *place = qobject_cast<T *>(component.create(component.creationContext()));
    place->setParent(this);
    (place->*identify)(which, _plates);
    place->setParentItem(_ground);
    places_.push_back(place);
    return place;
}

void CityView::OnEnable() {
    StartRoutine(ILoadAhead());
    constexpr double period = 1. / 12; // low rate, to save power in an idle city
    steps_ = FrameLoop::Ticker(period, [this] { Step(); });
    WhileActive(GameTutorial::IsActive.Subscribe([this](bool leads) { isFixed = leads; }));
    // Badges and arrows depend on many subsystems, and on resources, which grow all the time.
    WhileActive(Overlay::everySecond.Subscribe([this] { Refresh(); }));
}

void CityView::Start() {
    WhileAlive(Overlay::onLayout.Subscribe([this] { FindCovered(); }));
}

static void AddFrames(const QQuickItem &item, const QQuickItem &view, QRectF sight, std::vector<QRectF> &areas) {
    if (!item.isVisible() || item.opacity() == 0) return;
    const auto *frame = qobject_cast<const Frame *>(&item);
    const bool covers = frame && !frame->frame().isEmpty();
    if (covers || item.clip()) {
        const QRectF area = view.mapRectFromItem(&item, item.boundingRect()) & sight;
        if (item.clip()) sight = area;
        if (covers) areas.push_back(area);
    }
    for (const QQuickItem *child : item.childItems()) AddFrames(*child, view, sight, areas);
}

void CityView::FindCovered() {
    covered_.clear();
    if (Overlay::view) AddFrames(*Overlay::view, *this, boundingRect(), covered_);
    ShowMarks();
}

void CityView::ShowMarks() {
    std::vector<QRectF> covered;
    for (const QRectF &area : covered_) covered.emplace_back(ToWorld(area.topLeft()), area.size() / Zoom());
    for (CityPlace *place : places_) place->ShowMarksBeside(covered);
}

// Loads the pictures that are out of sight one by one, so that dragging never has to wait for them.
Routine<> CityView::ILoadAhead() {
    co_await Seconds(1);
    std::vector<CityPicture *> all = land_;
    for (const CityPlace *place : places_) all.push_back(place->_buildingImage);
    for (CityPicture *picture : all)
        if (picture->LoadAhead()) co_await Seconds(0.05);
}

// The opening's battle was fought here.
static bool IsNewPlayersRuin() {
    using namespace GameTutorial;
    return IsGameTutorialActive() && ABTestType() == TutorialABTest::Intro && !Game::HasBuilding(BuildingsTypes::FARM);
}

void CityView::Refresh() {
    if (Game::m_User) SetCityEnvironment(Game::m_User->PlayerSide);
    // Without a castle, the data of a new session is still to come. Until then the player sees the old city.
    if (!GameManager::buildingTiles[CityPlots::castle]) return;
    const int owner = Game::m_User ? Game::m_User->Id : 0;
    const bool isOtherCity = std::exchange(owner_, owner) != owner;
    if (isOtherCity) burnsUntil_ = 0;
    CityTiles[CityPlots::castle]->_buildingAnimator->isOnFire = FrameLoop::Now() < burnsUntil_ || IsNewPlayersRuin();
    if (!feast_ && !CityFeast::Sprite().isEmpty()) feast_ = new CityFeast(_ground);
    bool changed = feast_ && feast_->Refresh();
    for (UICityTileComponent *tile : CityTiles) changed |= tile->Refresh(isOtherCity);
    for (UICityShopComponent *shop : {UrbanShopBuilding, VipShopBuilding}) shop->Refresh();
    FindCovered();
    if (!changed) return;
    Place(_ground->position(), Zoom());
    for (CityPlace *place : places_) place->ShowName(isNear_);
}

// Players who have not chosen a side yet see the northern land.
QString CityView::LandSprite(PlayerSide side, QPointF place) {
    return QString("land_%1_%2_%3")
        .arg(side == PlayerSide::South ? "south" : "north")
        .arg(static_cast<int>(place.x() / CityMap::piece))
        .arg(static_cast<int>(place.y() / CityMap::piece));
}

void CityView::SetCityEnvironment(PlayerSide side) {
    for (CityPicture *piece : land_) piece->setSprite(LandSprite(side, piece->position()));
    Pictures::SetSide(side);
}

void CityView::Step() {
    if (!GameManager::ShouldDrawStep(++step_)) return;
    const double time = FrameLoop::Now();
    _traffic->Step(time, QRectF(ToWorld({0, 0}), size() / Zoom()));
    _snow->Step(time);
    if (feast_ && feast_->IsInSight()) feast_->Step(time);
    for (const UICityTileComponent *tile : CityTiles)
        if (tile->IsInSight()) tile->_buildingAnimator->Step(time + tile->TileId() * 0.37);
}

int CityView::GetEmptyTileNo(int buildingType) const {
    const UICityTileComponent *first = nullptr;
    for (const UICityTileComponent *tile : CityTiles)
        if (tile->TileIsEmpty() && tile->IsUrbanTile() == BuildingsTypes::IsUrban(buildingType)
            && tile->CityTilePriority() != UICityTileComponent::Prebuilt
            && (!first || tile->CityTilePriority() < first->CityTilePriority()))
            first = tile;
    return first ? first->TileId() : -1;
}

void CityView::CenterOnTile(int tileNo, double seconds) { GlideTo(GetCityTileScript(tileNo)->position(), seconds); }

void CityView::HighlightTile(int tileNo, bool scaleBuilding, bool pointsAtIt) {
    highlighted_ = GetCityTileScript(tileNo);
    CountAsTouched();
    UIWindow::ShowClean();
    if (!GameManager::IsCityViewActive()) GameManager::OpenCityView();
    highlighting_.Start(IHighlightTile(tileNo, scaleBuilding, pointsAtIt));
}

Routine<> CityView::IHighlightTile(int tileNo, bool scaleBuilding, bool pointsAtIt) {
    co_await NextFrame(); // a city view that was opened has gone to its castle by then
    UICityTileComponent &tile = *GetCityTileScript(tileNo);
    CenterOnTile(tileNo, 0.4);
    tile.HighlightCityTile(scaleBuilding);
    GameManager::OnTileHighlighted();
    if (!pointsAtIt) co_return;
    co_await Seconds(0.3);
    UIManager::AddGuideArrow(&tile, tile.Ground());
}

void CityView::FindEmptyTile(int buildingType) {
    if (const int tile = GetEmptyTileNo(buildingType); tile != -1) HighlightTile(tile, false);
}

void CityView::GlideToFinished(int tileNo) {
    if (IsActive()) StartRoutine(IGlideToFinished(tileNo));
}

Routine<> CityView::IGlideToFinished(int tileNo) {
    const double finishedAt = FrameLoop::Now();
    co_await Seconds(0.3); // until the window that has led here is closed
    if (!IsSeen(tileNo) && !isFixed && !IsTouchedSince(finishedAt) && !GameManager::IsViewCovered())
        CenterOnTile(tileNo, 0.6);
}

bool CityView::IsSeen(int tileNo) const {
    const QRectF building(Corner() + (GetCityTileScript(tileNo)->position() - QPointF(40, 80)) * Zoom(),
                          QSizeF(80, 80) * Zoom());
    return boundingRect().contains(building)
           && std::ranges::none_of(covered_, [&](const QRectF &area) { return area.intersects(building); });
}

void CityView::Place(QPointF corner, qreal zoom) {
    if (size().isEmpty()) return;
    const QSizeF city = CityMap::size;
    zoom = ClampZoom(zoom);
    _ground->setScale(zoom);
    // Not std::clamp, which needs ordered bounds: due to rounding, the city may be slightly smaller than the view.
    _ground->setPosition({std::min(std::max(corner.x(), width() - city.width() * zoom), 0.),
                          std::min(std::max(corner.y(), height() - city.height() * zoom), 0.)});
    const QRectF sight(ToWorld({0, 0}), size() / zoom);
    for (CityPicture *land : land_) land->SetInSight(sight.intersects({land->position(), land->size()}));
    const bool isNear = zoom > 1.25, comesNear = isNear != std::exchange(isNear_, isNear);
    if (feast_) feast_->SetInSight(sight);
    for (CityPlace *place : places_) {
        place->SetInSight(sight);
        place->_marks->setScale(std::max(1., 0.85 / zoom)); // readable when zoomed out
        if (comesNear) place->ShowName(isNear);
    }
    ShowMarks();
}

qreal CityView::ClampZoom(qreal zoom) const {
    const qreal least = std::max(width() / CityMap::size.width(), height() / CityMap::size.height());
    return std::max(std::min(zoom, CityPicture::closest), least); // in a very tall window, least exceeds closest
}

void CityView::geometryChange(const QRectF &now, const QRectF &before) {
    Component::geometryChange(now, before);
    if (!_ground || !CityTiles[0]) return;
    // Keeps the same place in the middle.
    const QPointF middle = (QPointF(before.width(), before.height()) / 2 - _ground->position()) / Zoom();
    if (before.size().isEmpty())
        CenterOnTile(0);
    else
        Place(QPointF(now.width(), now.height()) / 2 - middle * Zoom(), Zoom());
}

CityPlace *CityView::PlaceAt(QPointF point) const {
    if (isFixed && highlighted_) return highlighted_; // the tutorial's shade covers all others
    const auto found = std::find_if(places_.begin(), places_.end(),
                                    [at = ToWorld(point)](const auto *place) { return place->IsHitBy(at); });
    return found == places_.end() ? nullptr : *found;
}

void CityView::OnTap(QPointF point) {
    if (_herald->OnTap(ToWorld(point))) return;
    CityPlace *place = PlaceAt(point);
    if (!place) return;
    SoundManager::PlayTapSound();
    place->Press();
    place->OnTileClick();
}

#include "moc_CityView.cpp"
