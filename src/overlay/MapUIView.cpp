#include "overlay/MapUIView.h"
#include "ava/AvADoors.h"
#include "ava/AvAEvents.h"
#include "ava/AvAGameEvent.h"
#include "core/ChangeEvents.h"
#include "core/GameSwitcher.h"
#include "events/EventChangeEvents.h"
#include "events/KingdomEvents.h"
#include "events/kingdoms/KingdomChoice.h"
#include "localization/Units.h"
#include "map/MapDoors.h"
#include "map/PlayerMap.h"
#include "map/scene/KingdomGrid.h"
#include "map/scene/KingdomGridHandler.h"
#include "net/RequestManager.h"
#include "overlay/MainUIView.h"
#include "state/Game.h"
#include "state/Kingdoms.h"
#include "state/User.h"
#include "ui/framework/GameViews.h"
#include "ui/framework/UIWindow.h"
#include "ui/notices/Banners.h"

using RequestManager::LogMetric;
using Scope = GameEvent::EventScope;
using State = GameEvent::EventState;

static void ShowPlace(int displayK, DisplayPosition place) {
    UIComponentCoordinatesNotification::ShowCoordinatesNotification(QString::number(displayK), QString::number(place.x),
                                                                    QString::number(place.y));
}

// ---- The compass

void UIComponentMapHomeIndicator::Awake() {
    _button->SetButtonActions([this] { GoToCastle(); });
}

void UIComponentMapHomeIndicator::OnEnable() {
    KeepFresh([this] { Point(); }, KingdomGridHandler::ViewMoved, GameManager::OnRefreshUser);
}

void UIComponentMapHomeIndicator::GoToCastle() {
    LogMetric("tapOnMapCompass");
    KingdomGridHandler::Instance()->CenterOnCastle();
}

void UIComponentMapHomeIndicator::Point() {
    const KingdomGridHandler *map = KingdomGridHandler::IfAny();
    if (!map || !Game::m_User) return _button->setVisible(false);
    // Measured from slightly below the middle, which is the centre of the map's uncovered part.
    const QPointF way = QPointF(Game::m_User->GridPosition()) - (map->currentGridRefferencePoint - QPointF(0, 4));
    const double distance = std::hypot(way.x(), way.y());
    _button->setVisible(distance > 6);
    _label->setText(Utils::FormatDistance(QString::number(static_cast<int>(distance))));
    const QPointF seen = GridHelperClass::GridToWorld(way);            // tiles are drawn wider than high
    _arrow->setRotation(std::atan2(seen.x(), -seen.y()) * 180 / M_PI); // clockwise from the top
}

// ---- The buttons

void MapLayer::Awake() {
    WhileAlive(GameManager::inCityView.Subscribe([this](bool isInCity) {
        if (!isInCity) overlay_.Get();
    }));
}

void MapUIView::Awake() {
    dontDestroyOnLoad = false;
    if (!BecomeInstance()) return;
    const auto bind = [](Button *button, auto action) { button->SetButtonActions(action); };
    bind(_jumpToKvKButton, [this] { JumpToKvk(); });
    bind(_openMiniMapKvKButton, [this] { OpenMiniMap(true); });
    bind(_openMiniMapOriginalKingdomButton, [this] { OpenMiniMap(false); });
    bind(_openMiniMapAvAButton, [this] { OpenAvAMiniMap(); });
    bind(_jumpToWarzoneButton, [this] { JumpToWarZone(); });
    bind(_jumpToLandmarksButton, [this] { JumpToLandmark(); });
    bind(_fullscreenToggleButton, [this] { ToggleFullscreen(); });
    bind(_homeButton, [this] { CenterOnCastle(); });
    bind(_searchMapButton, [] { MapDoors::OpenSearch(); });
    bind(_searchCoordinates, MapDoors::OpenCoordinates);
    bind(_bookmarksButton, [] {
        LogMetric("tapMapBookmarksButton");
        MapDoors::OpenBookmarks();
    });
    WhileAlive(Overlay::IsVisible.Subscribe([this](bool) { emit layoutChanged(); }));
    const auto show = [this] { setVisible(!GameManager::inCityView && !UIWindow::HasHistory()); };
    WhileAlive(GameManager::inCityView.Subscribe([show](bool) { show(); }));
    for (auto *event : {&UIWindow::OpenWindow, &UIWindow::CloseWindow})
        WhileAlive(event->Subscribe([this, show] { _check = FrameLoop::OnNextFrame(show); }));
}

void MapUIView::OnEnable() {
    using namespace GameManager;
    KeepFresh([this] { SetButtonStates(); }, OnRefreshUser, GameLoadingHasFinished, UpdateEventPoints,
              OnUpdateAvABattlefieldButton);
}

// The running event, or else the announced one, or else the finished one.
static const GameEvent *CurrentKvK() {
    for (const auto state : {State::Active, State::Announced, State::Finished})
        if (const GameEvent *event = Game::FindEvent(
                [state](const GameEvent &e) { return e.GameEventScope == Scope::KVKEvent && e.State() == state; }))
            return event;
    return nullptr;
}

// Prefers an event in which kingdoms kill each other's troops.
static const GameEvent *RunningKvK() {
    const auto isOpen = [](const GameEvent &e) {
        return e.GameEventScope == Scope::KVKEvent && e.State() != State::Finished;
    };
    const GameEvent *kills = Game::FindEvent([&](const GameEvent &e) { return isOpen(e) && e.IsKillEvent(); });
    return kills ? kills : Game::FindEvent(isOpen);
}

void MapUIView::SetButtonStates() {
    _isAvAMiniMap = Game::m_User && Game::m_User->IsInAvABattlefield();
    const bool isAtHome = !_isAvAMiniMap;
    // One of the sibling games jumps to the places themselves instead of opening mini maps.
    const bool leadsThere = GameSwitcherSettings::IsOrlu();
    _jumpToKvKButton->setVisible(isAtHome && leadsThere && RunningKvK());
    _jumpToWarzoneButton->setVisible(isAtHome && leadsThere);
    _jumpToLandmarksButton->setVisible(isAtHome && leadsThere);
    _openMiniMapOriginalKingdomButton->setVisible(
        isAtHome && (!leadsThere || (Game::SuperWonderEvent && Game::SuperWonderEvent->State() == State::Active)));
    _openMiniMapKvKButton->setVisible(isAtHome && !leadsThere && (CurrentKvK() || Game::SuperWonderEvent));
    _searchMapButton->setVisible(isAtHome);
    _bookmarksButton->setVisible(isAtHome);
    _searchCoordinates->setVisible(_isAvAMiniMap);
    _openMiniMapAvAButton->setVisible(_isAvAMiniMap && Game::AvAEvent
                                      && Game::AvAEvent->CurrentStage() == AvAGameEvent::Stage::Battle);
    emit layoutChanged();
}

void MapUIView::CenterOnCastle() {
    LogMetric("tapMapHomeButton");
    KingdomGridHandler::Instance()->CenterOnCastle();
    ShowPlace(Game::m_User->DisplayKingdomId(), Game::m_User->DisplayCoordinates());
}

void MapUIView::JumpToKvk() {
    const GameEvent *event = RunningKvK();
    if (!event) return;
    LogMetric("tapMapKvkWonderButton");
    const std::vector<int> others = KvKGameEvent::OtherKingdoms(*event);
    if (others.size() > 1) return OpenKingdomChoice(event->Id, false);
    if (others.empty()) return;
    KingdomGridHandler::Instance()->CenterGridPosition(WarZone::GetCenterGridCoordinates(others.front()));
    ShowPlace(Game::m_Kingdoms.GetDisplayKingdomId(others.front()), WarZone::GetCenterDisplayCoordinates());
}

void MapUIView::JumpToWarZone() {
    const User &player = *Game::m_User;
    KingdomGridHandler::Instance()->CenterGridPosition(
        WarZone::GetCenterGridCoordinates(player.MyOrOriginalRealKingdom()));
    ShowPlace(player.MyOrOriginalDisplayKingdom(), WarZone::GetCenterDisplayCoordinates());
    LogMetric("tapMapWonderButton");
}

void MapUIView::JumpToLandmark() {
    const auto &landmarks = Game::Places.KingdomLandmarks;
    for (std::size_t tries = 0; tries < landmarks.size(); ++tries) {
        const Landmark &landmark = landmarks[_focusedLandmarkIndex++ % landmarks.size()];
        if (!landmark.Id) continue;
        KingdomGridHandler::Instance()->CenterGridPosition(landmark.Coordinates);
        return ShowPlace(Game::m_User->DisplayKingdomId(),
                         Game::m_Kingdoms.GetKingdomDisplayGridPosition(landmark.Coordinates));
    }
}

int MapUIView::GetMiniMapKingdom(bool notUserOriginalKingdom) const {
    if (notUserOriginalKingdom && Game::SuperWonderEvent) return Game::SuperKingdom.DisplayKingdomID;
    if (const GameEvent *event = notUserOriginalKingdom ? CurrentKvK() : nullptr)
        if (const std::vector<int> others = KvKGameEvent::OtherKingdoms(*event); !others.empty())
            return Game::m_Kingdoms.GetDisplayKingdomId(others.front());
    return Game::m_User->MyOrOriginalDisplayKingdom();
}

void MapUIView::OpenMiniMap(bool notUserOriginalKingdom) {
    if (GameSwitcherSettings::IsOrlu()) { // leads to the Great Wonder itself
        GoToKingdom(Game::SuperKingdom.DisplayKingdomID);
        LogMetric("tapMapSuperWonderButton");
        return;
    }
    const GameEvent *event = RunningKvK();
    if (event && notUserOriginalKingdom && event->IsKillEvent() && event->AllKingdoms.size() > 2)
        return OpenKingdomChoice(event->Id, true);
    const int kingdom = GetMiniMapKingdom(notUserOriginalKingdom);
    MapDoors::OpenMiniMap(kingdom);
    LogMetric("tapMiniMapButton", {{"KvkOrSwButton", notUserOriginalKingdom}, {"kingdom", kingdom}});
}

void MapUIView::OpenAvAMiniMap() {
    const int kingdom = _isAvAMiniMap && Game::AvAEvent ? static_cast<int>(Game::AvAEvent->KingdomId)
                                                        : Game::m_User->MyOrOriginalDisplayKingdom();
    AvADoors::OpenMiniMap(kingdom);
    LogMetric("tapMiniMapButton", {{"KvkOrSwButton", true}, {"kingdom", kingdom}});
}

bool MapUIView::IsFullScreen() { return !Overlay::IsVisible; }

void MapUIView::MakeRoom(double height) { MainUIView::Instance()->SetScoreRoom(height); }

void MapUIView::ToggleFullscreen() {
    MainUIView &overlay = *MainUIView::Instance();
    const bool show = !Overlay::IsVisible;
    show ? overlay.Show() : overlay.Hide();
    LogMetric("tapMapFullscreenButton", {{"state", show}});
}

#include "moc_MapUIView.cpp"
