#include "ava/minimap/UIWindowAvAMiniMap.h"
#include "ava/AvADoors.h"
#include "ava/AvAEvents.h"
#include "ava/AvAGameEvent.h"
#include "core/ChangeEvents.h"
#include "core/ServerClock.h"
#include "core/utils/Enums.h"
#include "localization/Format.h"
#include "localization/ScriptLocalization.h"
#include "map/CellSubscriptionManager.h"
#include "map/MapCommands.h"
#include "net/RequestManager.h"
#include "state/Game.h"
#include "state/Kingdoms.h"
#include "state/User.h"
#include "ui/framework/ScreenManager.h"

static const ScreenAsset asset("Window - AvA MiniMap", "Client/Ava/UIWindowAvAMiniMap.qml");

void AvADoors::OpenMiniMap(int displayKingdomId) {
    ScreenManager::Instance()->OpenScreen<UIWindowAvAMiniMap>(
        "Window - AvA MiniMap", [=](UIWindowAvAMiniMap &window) { window.Set(displayKingdomId); });
}

namespace MiniMapSettings {
bool PointsVisible = true, NamesVisible = true, StatusVisible = true;
}

// ---- A marker

void UIMiniMapBuilding::Set(const MiniMapBuilding &building, int kingdomId) {
    using Type = MiniMapBuilding::BuildingType;
    const bool isMember = building.Type == Type::AllianceMember;
    const bool isWonder = building.Type == Type::Wonder;
    const auto type = isWonder ? static_cast<AvABuildingType>(building.TypeId) : AvABuildingType::BlacksmithWagon;
    _building->setVisible(!isMember);
    _allianceMember->setVisible(isMember);
    owner_ = building.OwnedByUserAlliance() ? Own : building.IsOccupied() ? Enemy : Nobody;
    isMain_ = type == AvABuildingType::TownHall, isWagon_ = type == AvABuildingType::BlacksmithWagon;
    emit ownerChanged();
    const auto isOwn = owner_ == Nobody ? std::nullopt : std::optional(owner_ == Own);
    _icon->setSprite(isMember ? QString() : BuildingSprite(static_cast<int>(type), isOwn));
    _name->setText(isWonder && MiniMapSettings::NamesVisible ? building.BuildingName() : QString());
    const std::uint32_t points =
        isWonder && Game::AvAEvent ? Game::AvAEvent->AvABuildingRequirements.Get(type).PointPerMinute : 0;
    _points->setText(points && MiniMapSettings::PointsVisible ? Utils::FormatNumber(points) : QString());
    const DateTime end = building.OccupationStartAt.value_or(DateTime()) + std::chrono::seconds(building.TimeLeft);
    if (building.HasTimer() && end > Game::ServerNow())
        _occupation->CountTo(
            end, [this] { _occupation->Stop(); },
            [this, whole = building.TimeLeft](int seconds) {
                _captured->setFillAmount(1 - static_cast<double>(seconds) / whole);
                return Utils::FormatTime(seconds);
            });
    else
        _occupation->Stop();

    _button->SetButtonActions([isMember, building, kingdomId] {
        if (isMember)
            RequestManager::LogMetric("tapOnMiniMapAllianceMember");
        else
            RequestManager::LogMetric(
                "tapOnMiniMapBuilding",
                {{"buildingId", building.TypeId}, {"buildingType", Extensions::NameOf(building.Type).toStdString()}});
        GameManager::GoToMapCoordinates(building.Coordinates, kingdomId);
    });
}

// ---- The window

void UIWindowAvAMiniMap::Awake() {
    using namespace MiniMapSettings;
    PointsVisible = NamesVisible = StatusVisible = true;
    for (const auto &[toggle, setting, metric] : {std::tuple(_namesButton, &NamesVisible, "toggleNamesVisibility"),
                                                  {_pointsButton, &PointsVisible, "togglePointsVisibility"},
                                                  {_statusButton, &StatusVisible, "toggleStatusBar"}}) {
        toggle->setIsOn(true);
        toggle->SetButtonActions([this, toggle, setting, metric] {
            *setting = toggle->isOn();
            RequestManager::LogMetric("tapMiniMapButton", {{metric, *setting}});
            _markers->Refresh();
            UIAvANotification::SetInFront(StatusVisible);
        });
    }
    // The map grows when the score is hidden.
    connect(_mapZone, &QQuickItem::heightChanged, this, [this] {
        _markers->Refresh();
        PlacePlayer();
    });
    WhileAlive(ScreenManager::Instance()->onScreenShow.Subscribe(
        [this](const BaseScreen *shown) { UIAvANotification::SetInFront(shown == this && StatusVisible); }));
}

void UIWindowAvAMiniMap::OnShow() {
    UIAvANotification::SetInFront(MiniMapSettings::StatusVisible);
    _title->setText(ScriptLocalization::AvaMinimapTitle());
    _markers->Fill(0, {});
    _playerMarker->setVisible(false);
    _note->SetEmpty(true);
    Load();
    // A capture begins with a change on the map, of which only the part in view is known, and costs the holder points.
    constexpr double pause = 5; // seconds: somebody earns points all the time
    WhileActive([this] { _note->AskAgainSoon(pause); }, GameManager::OnUpdateAvAAllianceStats,
                GameManager::OnUpdateAvAOpponent);
    WhileActive(CellSubscriptionManager::CellChanged.Subscribe([this](QPoint cell) {
        const auto isThere = [=, id = kingdomId_](const MiniMapBuilding &building) {
            return CellSubscriptionManager::GridToCell(
                       Game::m_Kingdoms.GetGridPositionFromRealKingdom(building.Coordinates, id))
                   == cell;
        };
        if (std::ranges::any_of(Game::MiniMapBuildings, isThere)) _note->AskAgainSoon(pause);
    }));
    WhileActive(GameManager::OnRefreshUser.Subscribe([this, kingdom = Game::m_User->KingdomId] {
        if (Game::m_User->KingdomId != kingdom) Close(); // the player has left the battlefield
    }));
}

void UIWindowAvAMiniMap::Load() {
    _note->Ask([id = kingdomId_] { return GameManager::GetMiniMapBuildings(id); },
               [this](Node) {
                   if (Game::AvAEvent && Game::AvAEvent->MapData.Width > 0) PlaceMarkers();
                   return true;
               });
}

QPointF UIWindowAvAMiniMap::PlaceOf(DisplayPosition position) const {
    const AvAMapData &arena = Game::AvAEvent->MapData;
    const QPointF way = position - DisplayPosition{256, 512};
    return {_mapZone->width() * (0.5 + way.x() / (2 * arena.Width)),
            _mapZone->height() * (0.5 - way.y() / (2 * arena.Height))};
}

// Draws buildings with names in front of the others, and allies in front of all buildings.
void UIWindowAvAMiniMap::PlaceMarkers() {
    std::ranges::stable_sort(Game::MiniMapBuildings, {}, [](const MiniMapBuilding &building) {
        using enum MiniMapBuilding::BuildingType;
        return building.Type == AllianceMember ? 2 : building.Type == Wonder ? 1 : 0;
    });
    _markers->Fill<UIMiniMapBuilding>(Game::MiniMapBuildings.size(), [this](UIMiniMapBuilding &marker, int i) {
        if (!Game::AvAEvent || std::cmp_greater_equal(i, Game::MiniMapBuildings.size())) return;
        const MiniMapBuilding &building = Game::MiniMapBuildings[static_cast<std::size_t>(i)];
        marker.Set(building, kingdomId_);
        marker.setPosition(PlaceOf(building.Coordinates) - QPointF(marker.width(), marker.height()) / 2);
    });
    _playerMarker->setVisible(Game::m_User->KingdomId == kingdomId_);
    PlacePlayer();
}

void UIWindowAvAMiniMap::PlacePlayer() {
    if (!Game::AvAEvent || Game::AvAEvent->MapData.Width <= 0) return;
    _playerMarker->setPosition(PlaceOf(Game::m_User->DisplayCoordinates())
                               - QPointF(_playerMarker->width() / 2, _playerMarker->height()));
}

#include "moc_UIWindowAvAMiniMap.cpp"
