#include "map/tiles/UIModalTerrain.h"
#include "ava/AvACommands.h"
#include "ava/AvAEvents.h"
#include "ava/AvAGameEvent.h"
#include "bonuses/Bonuses.h"
#include "bonuses/Booster.h"
#include "items/ItemEvents.h"
#include "items/ItemsHandler.h"
#include "localization/Format.h"
#include "localization/ScriptLocalization.h"
#include "map/MapObjects.h"
#include "marches/MilitaryManager.h"
#include "platform/Tween.h"
#include "state/Game.h"
#include "state/User.h"
#include "ui/framework/BaseScreen.h"
#include "ui/notices/UINotification.h"

// With the teleport that would be used, and the number that the player has of it.
static void SetTeleport(Button &button, const WorldTile &tile) {
    const std::optional<Item> item = MilitaryManager::FindTeleportTo(tile.Coordinates);
    button.setIcon(item ? item->GetIconSpriteName() : QString());
    button.setText(
        QString("%1 (%2)").arg(ScriptLocalization::Teleport(), Utils::FormatNumber(item ? item->Amount : 0)));
}

static bool IsOpenLand(const WorldTile &tile) {
    return !KingdomsHandler::IsOnKingdomBorder(tile.Coordinates)
           && Game::m_Kingdoms.IsKingdomDefined(Game::m_Kingdoms.GetRealKingdomId(tile.Coordinates));
}

// The title and text of the notice why no teleport leads there; empty if one does.
static std::pair<QString, QString> TeleportRefusal(const WorldTile &tile) {
    namespace Texts = ScriptLocalization;
    const KingdomType there = GetKingdomType(tile.Coordinates);
    if (there == KingdomType::AvA) return Game::BattlefieldTeleportRefusal(tile.Coordinates);
    // Ordinary teleports don't lead to the super kingdom.
    const bool isSuperJump =
        there == KingdomType::Super && GetKingdomType(Game::m_User->GridPosition()) != KingdomType::Super;
    if (isSuperJump ? SuperKingdomHelper::TileInsideArena(tile.Coordinates) : IsOpenLand(tile)) return {};
    return {Texts::Warning(), KingdomsHandler::IsOnKingdomBorder(tile.Coordinates) ? Texts::TeleportOnBorderText()
                              : isSuperJump                                        ? Texts::TeleportOnBurningLandText()
                                            : Texts::TeleportToNonExistentKingdomErrorMessage()};
}

void UIModalTerrain::OnEnable() {
    TilePanel::OnEnable();
    WhileActive([this] { Show(Tile()); }, GameManager::OnRefreshPlayerItems, GameManager::OnUpdateAvAAllianceStats);
}

void UIModalTerrain::Show(const WorldTile &tile) {
    _head->Set(tile, tile.GetTileDisplayLocalizedNameString());
    _landmarkBonus->setText(tile.LandmarkAreaID ? Bonuses::GetLandmarkTileBonus(*tile.LandmarkAreaID) : QString());
    const bool isLandmark = tile.TileType == WorldTile::TileType::Landmark;
    _teleport->setVisible(!isLandmark);
    if (isLandmark) return; // landmarks have no actions
    _head->SetBookmark({}, Bookmark::AvatarType::Favorites, true);
    SetTeleport(*_teleport, tile);
    const std::pair<QString, QString> refusal = TeleportRefusal(tile);
    _teleport->setDimmed(!refusal.first.isEmpty());
    _teleport->SetButtonActions(
        [this] {
            MilitaryManager::StartTeleport(Tile().Coordinates);
            BaseScreen::CloseAround(*this);
        },
        [refusal] { UINotification::ShowFailure(refusal.first, refusal.second); });
    _avaTeleportsCountLabel->setText({});
    if (GetKingdomType(tile.Coordinates) != KingdomType::AvA) return;
    const AvAGameEvent *battle = Game::AvAEventAt(tile.Coordinates);
    _avaTeleportsCountLabel->setText(
        QString("%1: %2").arg(ScriptLocalization::AllianceTeleportsAvailable(),
                              Utils::FormatNumber(battle ? battle->UserAlliance.TeleportsAvailable : 0)));
}

void UIModalWarZone::OnEnable() {
    TilePanel::OnEnable();
    WhileActive([this] { Show(Tile()); }, GameManager::OnRefreshPlayerItems);
}

void UIModalWarZone::Show(const WorldTile &tile) {
    _head->Set(tile, ScriptLocalization::WorldMapTileForest());
    SetTeleport(*_teleport, tile);
    _teleport->setVisible(IsOpenLand(tile));
    _teleport->SetButtonActions([this] { MilitaryManager::StartTeleport(Tile().Coordinates); });

    const bool isShielded = std::ranges::any_of(
        Game::ActiveBoosts, [](const Booster &boost) { return boost.Is(Booster::peaceShield) && !boost.Expired(); });
    _warning->setText(isShielded ? ScriptLocalization::TeleportWithShieldPopupText()
                                 : ScriptLocalization::WarzoneDialogDescription1());
    _warning->setTone(isShielded ? Label::Missing : Label::Ink);
    pulse_.StopAll();
    _warning->setScale(1);
    if (isShielded) pulse_.Start(IWarn());
    // Only the large forest in the middle slows armies down, not those around the mini wonders.
    _marchSpeedInfo->setVisible(GetKingdomType(tile.Coordinates) == KingdomType::Normal
                                && !WarZone::IsNearMiniWonder(tile.Coordinates));
}

Routine<> UIModalWarZone::IWarn() {
    for (int i = 0; i < 5; ++i)
        co_await Tween(1, QEasingCurve::Linear,
                       [this](double t) { _warning->setScale(1 + 0.05 * std::sin(t * 4 * M_PI) * (1 - t)); });
}

#include "moc_UIModalTerrain.cpp"
