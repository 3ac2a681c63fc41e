#include "messaging/reports/groups/GroupReports.h"
#include "localization/Format.h"
#include "localization/Localization.h"
#include "localization/ScriptLocalization.h"
#include "state/Game.h"
#include "state/Kingdoms.h"
#include "state/User.h"
#include "ui/controls/Label.h"
#include "ui/theme/Theme.h"

namespace Texts = ScriptLocalization;

ReportGroupGather::ReportGroupGather(Node details) {
    const Node tile = details["fromTile"];
    Fields{details}("points", Points)("items", Items);
    Fields{tile}("resourceType", TileType)("resourceLevel", TileLevel)("location", TilePosition);
    IsDefinedKingdom = tile["location"] && Game::m_Kingdoms.IsKingdomDefined(TilePosition.K);
    for (const auto &[type, amount] : details["resources"].Members()) {
        ResourceType = ConvertJson::KeyTo<int>(type);
        ResourceAmount = ConvertJson::ToInt64(amount);
    }
    if (details["booster"]) TileBonus.emplace().Read(details);
}

QString ReportGroupGather::GetTitle() const {
    if (TilePosition.K && !IsDefinedKingdom) return {};
    return IsMonumentReport() ? Texts::MonumentTileGatherReportTitle() : Texts::ResourceGatheringReportTitle();
}

QString ReportGroupGather::GetSubtitle() const {
    const auto brought = [](const QString &name, std::int64_t amount) {
        return Label::Marked(name + ": <b>{AMOUNT}</b>",
                             {{"{AMOUNT}", Utils::FormatNumber(amount), "color=" + Theme::ready.name()}});
    };
    if (ResourceType > 0) {
        const QString name = ResourcesTypes::names(ResourceType);
        return brought(TileLevel > 0 ? Localization::WithLevel(name, TileLevel) : name, ResourceAmount);
    }
    if (Points > 0) return brought(Texts::AvAGatherReportPoints(), Points);
    if (HasFailed())
        return IsMonumentReport() ? Texts::MonumentTileFailedGatherReportText()
                                  : Texts::NoResourceGatheringReportText();
    const QString tile = ResourcesTypes::GetLocalizedTileName(TileType);
    return IsMonumentReport() ? tile : Localization::WithLevel(tile, TileLevel);
}

ReportGroupTrade::ReportGroupTrade(Node details) {
    Fields{details}("sender", Sender)("receiver", Receiver)("resources", TradedResources);
}

QString ReportGroupTrade::GetTitle() const {
    return Sender.Id == Game::m_User->Id ? Texts::ResourcesDelivered() : Texts::ResourcesReceived();
}

QString ReportGroupTrade::GetSubtitle() const {
    const bool isSent = Sender.Id == Game::m_User->Id;
    return Label::Marked(isSent ? Texts::ResourcesDeliveredMessage() : Texts::ResourcesReceivedMessage(),
                         {{"{PLAYER}", isSent ? Receiver.Name : Sender.Name, "b"}});
}
