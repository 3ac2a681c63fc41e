#include "marches/garrison/UIWindowWonderReinforcements.h"
#include "city/Embassy.h"
#include "commanders/Commander.h"
#include "localization/Format.h"
#include "localization/ScriptLocalization.h"
#include "map/MapObjects.h"
#include "map/PlayerMap.h"
#include "marches/MarchDoors.h"
#include "marches/MarchEvents.h"
#include "marches/MarchRequests.h"
#include "marches/Reinforcements.h"
#include "state/Kingdoms.h"
#include "state/PlayerNames.h"
#include "state/User.h"
#include "ui/framework/ScreenManager.h"

namespace Texts = ScriptLocalization;

static const ScreenAsset asset("Wonder Reinforcements", "Client/Marches/UIWindowWonderReinforcements.qml");

void MarchDoors::OpenWonderReinforcements(const WorldTile &wonder) {
    TileScreen::Open("Wonder Reinforcements", wonder);
}

void UIWindowWonderReinforcements::OnShow() {
    if (!tile_) return Close();
    const auto *wonder = Record<WonderCacheResource>();
    garrison_ = {KingdomsHandler::GetGridPositionAsInt(tile_->Coordinates), wonder ? wonder->TypeId : 1,
                 wonder && wonder->Status == WonderCacheResource::WonderStatus::Protected};
    Game::WonderDetails = {}; // drop those of the previous wonder
    Game::Reinforcements.WonderReinforcements.clear();
    _title->setText(
        Texts::WonderReinforcementsTitle().replace("{BUILDING_NAME}", Game::GetWonderName(garrison_.WonderType)));
    using namespace GameManager;
    KeepFresh([this] { LoadView(); }, OnUpdateReinforcements, UpdateIncomingMarches, UpdateMarchMenu);
    _note->SetEmpty(true);
    _note->Ask(
        [place = tile_->Coordinates] {
            return RequestManager::CheckTargetEmbassy(static_cast<uint>(place.x), static_cast<uint>(place.y));
        },
        [this](Node details) {
            Game::WonderDetails.Read(details);
            LoadView();
            return true;
        });
}

void UIWindowWonderReinforcements::OnTileChanged() {
    const auto *wonder = Record<WonderCacheResource>();
    if (!wonder || !wonder->IsHeldByAllies()) return Close(); // another alliance has won it
    garrison_.IsProtected = wonder->Status == WonderCacheResource::WonderStatus::Protected;
    LoadView();
}

void UIWindowWonderReinforcements::LoadView() {
    std::int64_t count = 0;
    for (const Reinforcements &group : Game::Reinforcements.WonderReinforcements) count += group.TroopsCount;
    _reinforceCapacity->setText(Texts::ReinforceCapacity() + ": "
                                + Utils::FormatOutOf(count, Game::WonderDetails.TroopCapacity));
    ShowDefender();
    _reinforcementsStatusHelper->LoadView(garrison_);
}

void UIWindowWonderReinforcements::ShowDefender() {
    const auto &groups = Game::Reinforcements.WonderReinforcements;
    const auto defender = std::ranges::find_if(groups, [](const Reinforcements &group) {
        return static_cast<std::uint32_t>(group.PlayerDetails.Id) == Game::WonderDetails.TargetDefender;
    });
    _defender->setVisible(defender != groups.end());
    if (defender == groups.end()) return;
    _defenderPlayerName->setText(WithAcronym(defender->PlayerDetails.AllianceAcronym, defender->PlayerDetails.Name));
    const Commander *commander = Game::CommandersHandler.GetCommander(defender->CommanderId);
    _commanderPopupButton->setVisible(commander);
    const auto side = static_cast<PlayerSide>(Game::WonderDetails.TargetDefenderSide);
    _defenderCommanderName->setText(commander ? commander->NameWithSide(side) : QString());
    if (commander)
        _commanderPopupButton->SetupForceEnabled(*commander, {static_cast<int>(defender->CommanderLevel), side, false});
}

#include "moc_UIWindowWonderReinforcements.cpp"
