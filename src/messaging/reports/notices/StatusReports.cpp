#include "messaging/reports/notices/StatusReports.h"
#include "account/PlayerAccount.h"
#include "ava/AvAGameEvent.h"
#include "bonuses/Booster.h"
#include "commanders/CommanderItem.h"
#include "core/ServerClock.h"
#include "core/utils/Text.h"
#include "items/ItemDoors.h"
#include "items/ItemEvents.h"
#include "localization/Format.h"
#include "localization/Localization.h"
#include "localization/ScriptLocalization.h"
#include "net/RequestManager.h"
#include "state/Game.h"
#include "state/PlayerNames.h"
#include "state/Resource.h"
#include "state/User.h"
#include "ui/controls/Label.h"
#include "ui/notices/UINotification.h"

namespace Texts = ScriptLocalization;
using ReportType = MailThreadReport::ReportType;

static const ReportPayload<ReportShieldExpiration> shieldPayload(ReportType::ShieldDeactivated);
static const ReportPayload<ReportKingdomPassExpired> passPayload(ReportType::KingdomPassExpired);
static const ReportPayload<ReportSupplyExpiration> supplyPayload(ReportType::SupplyExpired);
static const ReportPayload<ReportKingTax> taxPayload(ReportType::KingTax);
static const ReportPayload<ReportInvite> invitePayload(ReportType::AcceptedInvite);
static const ReportPayload<ReportAvAMatchmaking> battlePayload(ReportType::AvAMatchmaking);

static const char *const noticeView = "Client/Messaging/UIMailReportNotice.qml";
static const char *const itemsView = "Client/Messaging/UIMailReportItems.qml";
static const MailReport views[] = {{ReportType::ShieldDeactivated, noticeView},
                                   {ReportType::KingdomPassExpired, noticeView},
                                   {ReportType::SupplyExpired, noticeView},
                                   {ReportType::KingTax, itemsView},
                                   {ReportType::AcceptedInvite, itemsView}};

// The peace shield

ReportShieldExpiration::ReportShieldExpiration(Node entry) : MailThreadReport(entry) {
    const Node details = entry["details"];
    Fields{details}("reason", ReasonType)("seconds", ShieldDuration)("playerName", DefenderName)("newSeconds",
                                                                                                 NewShieldDuration);
    HasAttacked = details["playerName"] || details["wonderType"];
    HasAttackedWonder = !details["playerName"] && details["wonderType"];
    NewShield = static_cast<bool>(details["newSeconds"]);
}

static void ShowShieldGone(const QString &reason) {
    UINotification::Show({.title = Texts::ShieldDeactivatedReportTitle(),
                          .description = reason,
                          .iconName = Booster::peaceShield,
                          .open = ItemDoors::OpenBoosters});
}

void ReportShieldExpiration::ShowNotice() const {
    static const QStringList asked{"attack", "scout", "rally", "joinRally"};
    if (NewShield || asked.contains(ReasonType)) return; // the city is still safe, or the player has agreed to it
    ShowShieldGone(WithoutMarkup(GetBody()));
}

static std::int64_t FindShieldEnd() {
    const auto shield =
        std::ranges::find_if(Game::ActiveBoosts, [](const auto &one) { return one.Is(Booster::peaceShield); });
    return shield == Game::ActiveBoosts.end() ? 0 : Utils::ToUnixTime(Game::ServerNow()) + shield->TimeLeft();
}

// Game::ActiveBoosts drops a shield that has ended. If the connection is broken then, the servers can't tell the
// player, so its end is kept.
json::value Reports::ShieldEnd() {
    static std::int64_t end = 0;
    if (const std::int64_t found = FindShieldEnd(); found > 0 || RequestManager::HasSession()) end = found;
    return end;
}
static const Subscription boosts = GameManager::OnRefreshActiveBoosts.Subscribe([] { Reports::ShieldEnd(); });

void Reports::TellOfShieldEnd(Node known) {
    const std::int64_t now = Utils::ToUnixTime(Game::ServerNow()), end = ConvertJson::ToInt64(known);
    if (end > 0 && end <= now && FindShieldEnd() <= now) ShowShieldGone(Texts::ShieldDeactivatedReportReasonExpired());
}

QString ReportShieldExpiration::GetTitle() const { return Texts::ShieldDeactivatedReportTitle(); }

QString ReportShieldExpiration::GetSubtitle() const {
    if (ShieldDuration == 0) return Texts::ShieldDeactivatedReportDescriptionNoShieldType();
    return Label::Marked(Texts::ShieldDeactivatedReportDescription(),
                         {{"{TIME}", Utils::FormatTimeFriendly(ShieldDuration)}, {"{TIMESTAMP}", UpdatedAtString()}});
}

QString ReportShieldExpiration::GetBody() const {
    std::vector<Label::Words> words;
    if (HasAttacked) words.push_back({"{PLAYER_NAME}", HasAttackedWonder ? Texts::WonderName() : DefenderName});
    if (NewShield) words.push_back({"{TIME}", Utils::FormatTimeFriendly(NewShieldDuration)});
    const QString term = "ShieldDeactivatedReportReason" + Utils::UppercaseFirst(ReasonType);
    const QString wonder = HasAttackedWonder ? Localization::Text(term + "Wonder") : QString(); // has no {PLAYER_NAME}
    return Label::Marked(Utils::UppercaseFirst(wonder.isEmpty() ? Localization::Text(term) : wonder), words);
}

QString ReportShieldExpiration::GetDescription() const { return GetSubtitle() + " <b>" + GetBody() + "</b>"; }

QString ReportShieldExpiration::GetIconSprite() const {
    static const QMap<QString, QString> icons{{"attack", "attack_icon"},   {"scout", "scout_icon"},
                                              {"rally", "rally_icon"},     {"joinRally", "rally_icon"},
                                              {"replaced", "peaceShield"}, {"reinforcements", "reinforce_icon"},
                                              {"warZone", "peaceShield"}};
    return icons.value(ReasonType, QString("%1_advisor_circle").arg(static_cast<int>(Game::m_User->PlayerSide)));
}

ReportKingdomPassExpired::ReportKingdomPassExpired(Node entry) : MailThreadReport(entry) {
    Fields{entry["details"]}("coordinates", TilePosition);
}
// The servers have moved the city.
void ReportKingdomPassExpired::ShowNotice() const { UINotification::Show(GetTitle(), GetSubtitle(), GetIconSprite()); }
QString ReportKingdomPassExpired::GetTitle() const { return Texts::KingdomPassExpiredReportTitle(); }
QString ReportKingdomPassExpired::GetSubtitle() const { return Texts::KingdomPassExpiredReportSubtitle(); }

// A commander's supply

ReportSupplyExpiration::ReportSupplyExpiration(Node entry) : MailThreadReport(entry) {
    Fields{entry["details"]}("id", SupplyId)("level", Level)("slot", SlotId);
}

QString ReportSupplyExpiration::WithSupply(const QString &text) const {
    return Label::Marked(text, {{"{ITEM_NAME}", SupplyItem::NameOf(SupplyId)},
                                {"{LEVEL}", Utils::FormatNumber(Level)},
                                {"{TIMESTAMP}", UpdatedAtString()}});
}
QString ReportSupplyExpiration::GetTitle() const { return WithSupply(Texts::SupplyExpiredMessageTitle()); }
QString ReportSupplyExpiration::GetSubtitle() const { return Texts::SupplyExpiredMessageSubtitle(); }
QString ReportSupplyExpiration::GetBody() const { return WithSupply(Texts::SupplyExpiredMessage()); }
QString ReportSupplyExpiration::GetIconSprite() const { return QString("commander_supplies_%1").arg(SupplyId); }

// The king's tax

ReportKingTax::ReportKingTax(Node entry) : ReportWithItems(entry) { Fields{entry["details"]}("resources", Resources); }

QString ReportKingTax::GetTitle() const { return Texts::ReportKingTaxTitle(); }
QString ReportKingTax::GetSubtitle() const { return Texts::ReportKingTaxSubtitle(); }
QString ReportKingTax::GetBody() const { return Texts::ReportKingTaxText(); }

QString ReportKingTax::GetItemsTitle() const { return Texts::Resources(); }
ReportWithItems::Tiles ReportKingTax::GetItems() const {
    Tiles tiles;
    for (const int type : ResourcesTypes::OrderedResources)
        if (const std::int64_t amount = Resources.Get(type); amount > 0)
            tiles.Add(ResourcesTypes::names(type), amount, ResourceSprite(type));
    return tiles;
}

// A friend who has joined

ReportInvite::ReportInvite(Node entry) : ReportWithItems(entry) {
    const Node details = entry["details"];
    Fields{details}("senderId", SenderUserId)("senderName", SenderUserName)("receiverId", ReceiverUserId)(
        "receiverName", ReceiverUserName)("gold", GoldAmount)("castleLevel", CastleLevel);
    if (details["items"].IsArray()) Fields{details}("items", RewardItems.emplace());
}

void ReportInvite::ShowNotice() const {
    UINotification::ShowFeat(
        {.title = GetTitle(), .description = WithoutMarkup(GetBody()), .iconName = "gold_l", .open = Door()});
}

QString ReportInvite::GetTitle() const { return Texts::InvitedFriendJoinReportTitle(); }
QString ReportInvite::GetSubtitle() const { return Texts::InvitedFriendJoinReportSubtitle(); }

QString ReportInvite::GetBody() const {
    const bool hasInvited = SenderUserId == Game::m_User->Id;
    const std::uint32_t gold = Game::GetReferalGoldForLevel(static_cast<std::uint32_t>(CastleLevel));
    return Label::Marked(hasInvited ? Texts::InvitedFriendJoinReportBody()
                                    : Texts::InvitedFriendJoinReportBodyReffered(),
                         {{"{FRIEND_NAME}", hasInvited ? ReceiverUserName : SenderUserName, "b"},
                          {"{GOLD_AMOUNT}", Utils::FormatNumber(gold)}});
}

QString ReportInvite::GetItemsTitle() const {
    return RewardItems ? Texts::CastleRewardsTitle().replace("{LEVEL}", QString::number(CastleLevel))
                       : Texts::Rewards();
}
ReportWithItems::Tiles ReportInvite::GetItems() const {
    Tiles tiles;
    if (GoldAmount > 0) tiles.Add(Texts::Gold(), GoldAmount, "gold_l");
    if (RewardItems) tiles.Add(*RewardItems);
    return tiles;
}

// The alliances' battle

ReportAvAMatchmaking::ReportAvAMatchmaking(Node entry) : MailThreadReport(entry) {
    Fields{entry["details"]}("oppositeAllianceId", AllianceId)("oppositeAllianceAcronym", AllianceAcronym)(
        "oppositeAllianceName", AllianceName)("registeredMembers", Members)("reason", Reason);
}

QString ReportAvAMatchmaking::GetTitle() const {
    return Reason.isEmpty() ? Texts::AvaMatchmakingReportTitle() : Texts::AvaEventNotMatchedMessageTitle();
}
QString ReportAvAMatchmaking::GetSubtitle() const {
    return Reason.isEmpty() ? Texts::AvaMatchmakingReportSubtitle() : QString();
}
QString ReportAvAMatchmaking::GetBody() const {
    if (!Reason.isEmpty()) return Texts::AvaEventNotMatchedMessageText();
    QString text = Texts::AvaMatchmakingReportText();
    const std::span battles = Game::AvAEvents();
    const auto battle = std::ranges::find_if(battles, [this](const AvAGameEvent &known) {
        return known.IsFighter() && known.OpponentAlliance.AllianceId == AllianceId
               && known.BattleStartTime > UpdatedAt;
    });
    if (battle != battles.end())
        text += "\n\n" + Texts::AvAYourBattleTimeslot() + ": <b>" + Utils::FormatTimeToLocal(battle->BattleStartTime)
                + "</b>\n" + Texts::AvaEventDescriptionPreparation();
    return Label::Marked(text, {{"{OPPOSING_ALLIANCE_AND_LINK}", WithAcronym(AllianceAcronym, AllianceName),
                                 QString("link=Alliance Profile?allianceId=%1").arg(AllianceId)}});
}
