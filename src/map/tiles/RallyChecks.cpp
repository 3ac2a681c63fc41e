#include "map/tiles/RallyChecks.h"
#include "city/City.h"
#include "localization/ScriptLocalization.h"
#include "map/MapObjects.h"
#include "map/tiles/TilePanel.h"
#include "marches/OwnMarches.h"
#include "state/Game.h"
#include "state/User.h"
#include "ui/notices/UINotification.h"

namespace Texts = ScriptLocalization;

// A city may have moved; everything else is known by its place.
static bool IsOn(const RallyTarget &target, const WorldTile &tile) {
    if (const auto *castle = RecordOf<CastleCacheResource>(tile))
        return target.Type == ReportTargetType::Player && target.ID == static_cast<std::uint64_t>(castle->OwnerID);
    const auto type = RecordOf<WonderCacheResource>(tile) ? ReportTargetType::Wonder : ReportTargetType::Fort;
    return target.Type == type && target.Coordinates == tile.Coordinates;
}

static bool IsAllianceThere(const WorldTile &tile) {
    return std::ranges::any_of(Game::Marches.OffensiveRallies, [&tile](const auto &entry) {
        const Rally &rally = entry.second;
        return static_cast<int>(rally.Owner.AllianceId) == Game::m_User->AllianceId && IsOn(rally.Target, tile);
    });
}

static std::pair<QString, QString> Refusal(const WorldTile &tile) {
    const auto *castle = RecordOf<CastleCacheResource>(tile);
    const auto *wonder = RecordOf<WonderCacheResource>(tile);
    if (!Game::City.hasHallOfWarBuilding)
        return {Texts::RallyPointNoBuildingTitle(), Texts::RallyPointNoBuildingMessage()};
    if (!Game::m_User->IsInAlliance())
        return {Texts::RallyJoinAlliancePopUpTitle(), Texts::RallyJoinAlliancePopUpMessage()};
    if (castle && castle->Level <= 14 && castle->AllianceID <= 0)
        return {Texts::RallyTargetNoAllianceTitle(), Texts::RallyTargetNoAllianceMessage()};
    if (Game::Marches.OffensiveRallies.Find(static_cast<std::uint64_t>(Game::m_User->Id)))
        return {Texts::OneRallyPerPlayerTitle(), Texts::OneRallyPerPlayerMessage()};
    if (IsAllianceThere(tile))
        return {Texts::OneRallyPerPlayerPerAllianceTitle(), castle || wonder
                                                                ? Texts::OneRallyPerPlayerPerAllianceMessage()
                                                                : Texts::OneRallyPerMonsterPerAllianceMessage()};
    if ((castle && castle->HasShield) || (wonder && wonder->Status == WonderCacheResource::WonderStatus::Protected))
        return {Texts::CantAttackUserHasShieldTitle(), Texts::CantAttackUserHasShieldDescription()};
    return {};
}

bool CheckRallyButtonStatus(const WorldTile &tile) {
    const auto [title, text] = Refusal(tile);
    if (!title.isEmpty()) UINotification::Show(title, text, "error_icon");
    return title.isEmpty();
}
