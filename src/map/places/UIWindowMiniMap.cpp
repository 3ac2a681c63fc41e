#include "map/places/UIWindowMiniMap.h"
#include "core/ChangeEvents.h"
#include "localization/ScriptLocalization.h"
#include "map/KingdomTerrain.h"
#include "map/MapCommands.h"
#include "map/MapDoors.h"
#include "map/MapEvents.h"
#include "net/RequestManager.h"
#include "state/Game.h"
#include "state/Kingdoms.h"
#include "state/PlayerNames.h"
#include "state/User.h"
#include "ui/framework/OverlayActions.h"
#include "ui/framework/ScreenManager.h"

static const ScreenAsset asset("MiniMap Window", "Client/Map/UIWindowMiniMap.qml");

void MapDoors::OpenMiniMap(int displayKingdomId) {
    ScreenManager::Instance()->OpenScreen<UIWindowMiniMap>(
        "MiniMap Window", [=](UIWindowMiniMap &window) { window.SetKingdomId(displayKingdomId); });
}

void UIMiniMapWonderListing::Set(const MiniMapBuilding &wonder, int displayKingdomId) {
    const int type = wonder.TypeId;
    _icon->setSprite(type == 1    ? "wonder"
                     : type == 10 ? "superWonder"
                     : type < 19  ? QString("miniSuperWonder_%1").arg(type)
                                  : QString("miniWonder_%1").arg(type));
    _name->setText(wonder.BuildingName());
    _description->setText(wonder.IsOccupied() ? WithAcronym(wonder.AllianceAcronym, wonder.AllianceName) : "-");
    _description->setTone(!wonder.IsOccupied()           ? Label::SoftLight
                          : wonder.OwnedByUserAlliance() ? Label::LightReady
                                                         : Label::LightMissing);
    _button->SetButtonActions([type, place = wonder.Coordinates, displayKingdomId] {
        RequestManager::LogMetric("tapOnMiniMapWonder", {{"wonderId", type}});
        GameManager::GoToMapCoordinates(place, displayKingdomId);
    });
}

void UIWindowMiniMap::Awake() {
    _myLocationPin->SetButtonActions([] { GameManager::GoToMapCoordinates(Game::m_User->GridPosition()); });
    connect(_map, &QQuickItem::widthChanged, this, &UIWindowMiniMap::Refresh); // either one may change last
    connect(_map, &QQuickItem::heightChanged, this, &UIWindowMiniMap::Refresh);
}

void UIWindowMiniMap::SetKingdomId(int displayKingdomId) { _displayKingdomID = displayKingdomId; }

void UIWindowMiniMap::OnShow() {
    Overlay::IsVisible.Set(true); // the map may have hidden it
    if (!_displayKingdomID) _displayKingdomID = Game::m_User->MyOrOriginalDisplayKingdom();
    _title->setText(ScriptLocalization::MinimapTitle().replace("{KINGDOM_NUMBER}", QString::number(_displayKingdomID)));
    _wonders->Fill(0, {});
    _myLocationPin->setVisible(false);
    _note->SetEmpty(true);
    _note->Ask(
        [id = Game::m_Kingdoms.GetRealKingdomId(_displayKingdomID)] { return GameManager::GetMinimapWonders(id); },
        [this](Node) {
            SetWonders();
            return true;
        });
}

void UIWindowMiniMap::OnEnable() {
    WhileActive(GameManager::OnTitleGranted.Subscribe([this] { _note->AskAgainSoon(); })); // another king, perhaps
    WhileActive([this] { Refresh(); }, GameManager::OnRefreshUser); // whose alliance and city are marked
}

void UIWindowMiniMap::Refresh() {
    if (_note->shown() == UILoadingNote::Content) SetWonders();
}

QPointF UIWindowMiniMap::PlaceOf(DisplayPosition position) const {
    // A tile is twice as wide as it is high, and a kingdom has twice as many rows as columns.
    const QPointF way = position - WarZone::GetCenterDisplayCoordinates();
    return QPointF(_map->width(), _map->height()) / 2
           + QPointF(2 * way.x() / reach_ * _map->width(), -way.y() / reach_ * _map->height()) / 2;
}

void UIWindowMiniMap::SetWonders() {
    const std::vector<MiniMapBuilding> &wonders = Game::MiniMapWonders;
    double farthest = 1;
    for (const MiniMapBuilding &wonder : wonders) {
        const QPointF way = wonder.Coordinates - WarZone::GetCenterDisplayCoordinates();
        farthest = std::max({farthest, 2 * std::abs(way.x()), std::abs(way.y())});
    }
    reach_ = farthest * 1.35;
    _wonders->Fill<UIMiniMapWonderListing>(wonders.size(), [this](UIMiniMapWonderListing &marker, int i) {
        const MiniMapBuilding &wonder = Game::MiniMapWonders[static_cast<std::size_t>(i)];
        marker.Set(wonder, _displayKingdomID);
        marker.setPosition(PlaceOf(wonder.Coordinates) - QPointF(marker.width(), marker.height()) / 2);
    });
    const QPointF city = PlaceOf(Game::m_User->DisplayCoordinates());
    _myLocationPin->setVisible(Game::m_User->DisplayKingdomId() == _displayKingdomID
                               && QRectF(0, 0, _map->width(), _map->height()).contains(city));
    _myLocationPin->setPosition(city - QPointF(_myLocationPin->width() / 2, _myLocationPin->height()));
}

#include "moc_UIWindowMiniMap.cpp"
