#include "messaging/reports/groups/GroupReports.h"
#include "localization/Format.h"
#include "localization/Localization.h"
#include "localization/ScriptLocalization.h"
#include "messaging/chat/ChatManager.h"
#include "messaging/reports/blocks/ReportWithItems.h"
#include "state/Game.h"
#include "state/Kingdoms.h"
#include "state/User.h"
#include "ui/controls/Label.h"
#include "ui/notices/UINotification.h"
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

static void ShowGift(const MailThreadGroup &group, const ReportGroupTrade &gift) {
    UINotification::Rewards resources;
    for (const auto &[type, amount] : gift.TradedResources)
        resources.emplace_back(ResourceSprite(type), Utils::FormatNumberKilo(amount));
    UINotification::Show({.title = gift.GetTitle(),
                          .description = gift.GetTitle(),
                          .iconName = "alliance_trade_resources",
                          .rewards = std::move(resources),
                          .open = group.Door(),
                          .portrait = ChatManager::PortraitOfAlly(gift.Sender.Name),
                          .name = gift.Sender.Name});
}

void Reports::ShowGroupNotice(const MailThreadGroup &group) {
    if (group.Reports.empty()) return;
    const Node details = group.Reports.front().Details;
    if (group.GroupType == MailThreadGroup::GroupTypeDefinition::Trade) {
        if (const ReportGroupTrade trade(details); trade.Sender.Id != Game::m_User->Id) ShowGift(group, trade);
    } else if (const ReportGroupGather gathering(details); gathering.HasFailed()) {
        group.ShowNews(gathering.GetTitle(), gathering.GetSubtitle(), "gather_icon");
    }
}
