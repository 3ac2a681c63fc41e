#include "map/tiles/UIModalScout.h"
#include "bonuses/Bonuses.h"
#include "city/construction/Requirements.h"
#include "commanders/Hero.h"
#include "core/ChangeEvents.h"
#include "localization/Format.h"
#include "localization/ScriptLocalization.h"
#include "map/MapDoors.h"
#include "map/MapObjects.h"
#include "map/tiles/TilePanel.h"
#include "marches/MarchCommands.h"
#include "marches/MarchRefusal.h"
#include "marches/MarchWay.h"
#include "state/Game.h"
#include "state/Kingdoms.h"
#include "state/Resource.h"
#include "state/User.h"
#include "ui/framework/OpenScreens.h"
#include "ui/framework/ScreenManager.h"
#include "ui/notices/Ask.h"
#include "ui/notices/UINotification.h"
#include "ui/notices/WaitTogether.h"

static const ScreenAsset asset("Modal - Scout", "Client/Map/UIModalScout.qml");

void MapDoors::OpenScouting(const WorldTile &tile) { TileScreen::Open("Modal - Scout", tile); }

namespace Texts = ScriptLocalization;

// The cost depends on the target's watchtower.
static std::uint32_t GetScoutCost(const WorldTile &tile) {
    const auto *building = tile.As<BuildingCacheResource>();
    const auto *gathering = tile.As<GatheringCacheResource>();
    return building || gathering ? Game::m_Requirements.BuildRequirementsData.GetScoutCost(
               building ? building->WatchtowerLevel : gathering->WatchtowerLevel)
                                 : 0;
}

static Routine<> ISend(QPointer<Button> button, GridPosition place) {
    const OpenScreens own;
    const Waiting waiting(button);
    if (co_await GameManager::StartScout(place)) own.Close(); // also the window of the tile, which is no longer needed
}

void UIModalScout::Awake() {
    _cancel->SetButtonActions([this] { Close(); });
}

void UIModalScout::OnShow() {
    KeepFresh([this] { Set(); }, GameManager::UpdateResources);
}

void UIModalScout::OnTileChanged() { March::CheckTarget(March::Type::Scout, *tile_) ? Set() : Close(); }

void UIModalScout::Set() {
    if (!tile_) return Close();
    const WorldTile &tile = *tile_;
    _coordinates->setText(Game::m_Kingdoms.GetDisplayCoordinatesWithKingdomString(tile.Coordinates));
    WaitTogether("scouts to " + _coordinates->text(), {_scout}); // the window may show another place before the reply
    const std::uint32_t cost = GetScoutCost(tile);
    const bool canScout = Game::ResourceAmount(ResourcesTypes::SILVER) >= cost;
    _scoutCost->SetName(Texts::SilverResource());
    _scoutCost->Set(Utils::FormatNumber(cost), canScout ? Label::Ready : Label::Missing);

    const GridPosition from = Game::m_User->GridPosition(), to = tile.Coordinates;
    constexpr float scoutSpeed = 2;
    const bool isHeroAtHome = Game::HeroHandler.Hero.Status == Hero::HeroStatus::Resting;
    const float speed = Game::m_Bonuses.GetMarchRealSpeed(scoutSpeed, isHeroAtHome, March::Type::None);
    _scoutDuration->SetName(Texts::TimeScouting());
    _scoutDuration->Set(
        Utils::FormatTime(static_cast<float>(March::GetMarchTotalTimePreview(from, to, double{speed}))));
    _modalAlert->setVisible(GetKingdomType(tile.Coordinates) != KingdomType::AvA
                            && March::Way(from, to).TravelType() != March::MarchTravelType::Default);
    _scout->setDimmed(!canScout);
    _scout->SetButtonActions(
        [this] { ::StartRoutine(ISend(_scout, tile_->Coordinates)); },
        [] { UINotification::ShowFailure(Texts::NotEnoughSilver(), Texts::NotEnoughSilverDescription()); });
}

#include "moc_UIModalScout.cpp"
