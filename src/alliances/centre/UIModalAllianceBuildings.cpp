#include "alliances/centre/UIModalAllianceBuildings.h"
#include "alliances/AllianceEvents.h"
#include "alliances/AllianceRequests.h"
#include "alliances/research/UIWindowAllianceResearch.h"
#include "alliances/window/AllianceContent.h"
#include "localization/Format.h"
#include "localization/ScriptLocalization.h"
#include "map/MapCommands.h"
#include "map/MapObjects.h"
#include "marches/MarchEvents.h"
#include "state/Kingdoms.h"

namespace Texts = ScriptLocalization;

static const AllianceContent content(AllianceWindowType::AllianceBuildings,
                                     "Client/Alliances/UIModalAllianceBuildings.qml");

static void GoTo(const Coordinates &place) {
    GameManager::GoToMapCoordinates({place.X, place.Y}, Game::m_Kingdoms.GetDisplayKingdomId(place.K));
}

void UIAllianceBuildingListItem::Set(const AllianceBuilding &building) {
    constexpr auto research = AllianceResearchType::ResourcePointExpertise;
    using enum AllianceBuildingUserStatus;
    _title->setText(AllianceResearch::GetResearchTitle(research));
    _icon->setSprite(ResourceCenterCacheResource::GetMapSpriteName(building.IsActive ? building.ResourceType : 4));
    _description->setVisible(!building.IsActive);
    _description->setText(AllianceResearch::GetResearchDescription(research));
    _activeState->setVisible(building.IsActive);
    _location->setVisible(building.IsActive);
    _status->setVisible(building.IsActive && building.Status != Active);
    const bool isOver = building.IsActive && Utils::GetRemainingTimeFromUInt(building.FinishAt) == 0;
    _actionButton->setVisible(building.Status == Active && !isOver);
    if (!building.IsActive) {
        _timer->Stop();
        _actionButton->setText(Texts::AllianceBuildingGoToButton());
        return _actionButton->SetButtonActions(
            [] { UIWindowAllianceResearch::Open(AllianceResearch::ResearchType::Expertise); });
    }
    const auto show = [place = building.Coordinates] { GoTo(place); };
    _location->setText(Game::m_Kingdoms.GetDisplayCoordinatesWithKingdomString(building.Coordinates));
    _location->SetButtonActions(show);
    _reserves->SetName(Texts::ResourcePointReserves());
    _reserves->Set(Utils::FormatNumber(building.AmountLeft));
    _timer->CountTo(
        Utils::FromUnixTime(building.FinishAt),
        [this] {
            _timer->Stop();
            _actionButton->setVisible(false);
        },
        [](int seconds) { return Texts::ExpiresIn() + ": " + Utils::FormatTime(seconds); });
    _status->setText(building.Status == Marching ? Texts::Marching() : Texts::Gathering());
    _actionButton->setText(Texts::AllianceBuildingSendTroopsButton());
    _actionButton->SetButtonActions(show);
}

void UIModalAllianceBuildings::OnEnable() {
    Show({});
    _note->Ask(RequestManager::GetAllianceBuildings, [this](Node message) {
        std::vector<AllianceBuilding> buildings;
        if (const Node center = message["resourceCenter"]) buildings.emplace_back().Read(center);
        Show(std::move(buildings));
        return !buildings_.empty();
    });
    // The expertise opens and closes the resource centre, and the player's troops come and go.
    WhileActive([this] { _note->AskAgainSoon(); }, GameManager::OnRefreshAllianceResearch,
                GameManager::UpdateActiveMarchesViews);
}

void UIModalAllianceBuildings::Show(std::vector<AllianceBuilding> buildings) {
    buildings_ = std::move(buildings);
    _note->SetEmpty(buildings_.empty());
    _buildings->Fill<UIAllianceBuildingListItem>(buildings_.size(), [this](UIAllianceBuildingListItem &item, int i) {
        item.Set(buildings_[static_cast<std::size_t>(i)]);
    });
}

#include "moc_UIModalAllianceBuildings.cpp"
