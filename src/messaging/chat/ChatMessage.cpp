#include "messaging/chat/ChatMessage.h"
#include "account/PlayerAccount.h"
#include "alliances/AllianceDefinitions.h"
#include "core/utils/Extensions.h"
#include "core/utils/Text.h"
#include "localization/Format.h"
#include "localization/ScriptLocalization.h"
#include "messaging/PlayerTexts.h"
#include "state/Kingdoms.h"
#include "ui/controls/Label.h"

ChatMessage::ChatMessage(QString senderName, QString body) : Body(std::move(body)), SenderName(std::move(senderName)) {}

void ChatMessage::Read(Node json) {
    Fields{json}("channelId", Channel);
    const Node message = json["message"] ? json["message"] : json;
    Fields{message}("timestamp", Timestamp)("playerName", SenderName)("playerId", PlayerId);
    if (message["id"]) Id = ConvertJson::To_UInt64(message["id"]);
    const Node sender = message["playerDetails"];
    Fields{sender}("avatarId", AvatarId)("activeChatBubbleId", ActiveChatBubbleId)("vipLevel", VipLevel)(
        "titleId", WonderTitleId)("k", OriginalKingdomId)("countryCode", CountryCode)("allianceStatus", AllianceStatus)(
        "allianceId", AllianceId)("allianceName", AllianceName)("allianceAcronym", SenderAcronym)("side", PlayerSide);
    ReadBody(message);
}

// Plain text, or a string with a JSON object: {"type":"Announcement","text":"joined"}.
void ChatMessage::ReadBody(Node json) {
    const std::string body = ConvertJson::ToUtf8(json["body"]);
    const JsonPtr document = ParseJson(body);
    const Node type = Node(document)["type"], text = Node(document)["text"];
    if (!type || !text) {
        Body = QString::fromStdString(body);
        MessageType = ChatMessageType::Text;
        return;
    }
    const QString name = ConvertJson::ToString(type);
    MessageType = name == "Text"                                           ? ChatMessageType::Text
                  : name == "Image"                                        ? ChatMessageType::Image
                  : name == "Video"                                        ? ChatMessageType::Video
                  : name.compare("Announcement", Qt::CaseInsensitive) == 0 ? ChatMessageType::Announcement
                                                                           : ChatMessageType::None;
    if (MessageType == ChatMessageType::None) return;
    Body = ConvertJson::ToString(text);
    // Players could write announcements, too. Those of other kinds are shown as the sender's own words.
    static const QStringList kinds{"joined", "left", "activatedExpertise"};
    if (MessageType == ChatMessageType::Announcement && PlayerId > 0 && !kinds.contains(Body, Qt::CaseInsensitive))
        MessageType = ChatMessageType::Text;
    if (MessageType == ChatMessageType::Announcement && Body == "activatedExpertise") {
        ExpertiseData = ExpertiseActivatedData{};
        ExpertiseData->Read(document);
    }
}

QString ChatMessage::GetPreviewString(int maxBodyCharactersLimit) const {
    if (MessageType == ChatMessageType::Announcement) return GetAnnouncement();
    if (MessageType != ChatMessageType::Text) return {};
    if (GameManager::CheckIfUserIsBlocked(PlayerId))
        return "<i>" + ScriptLocalization::BlockedUserMessage().toHtmlEscaped() + "</i> ";
    // The line has the reading direction of the message.
    return Utils::WithoutIdleIsolation("<b>" + Utils::Isolated(SenderName.toHtmlEscaped()) + ":</b> "
                                       + GetBodyPreviewMessage(maxBodyCharactersLimit).toHtmlEscaped());
}

QString ChatMessage::GetBodyPreviewMessage(int maxBodyCharactersLimit) const {
    const QString line = PlayerTexts::WithoutTildes(Body).replace('\n', ' ').trimmed();
    if (maxBodyCharactersLimit == 0 || line.size() <= maxBodyCharactersLimit) return line;
    return StringExtensions::UnicodeSafeSubstring(line, 0, maxBodyCharactersLimit) + "...";
}

QString ChatMessage::GetAnnouncement() const {
    const auto is = [this](const char *kind) { return Body.compare(QLatin1String(kind), Qt::CaseInsensitive) == 0; };
    if (is("activatedExpertise")) return ExpertiseData ? ExpertiseData->GetMessage(SenderName) : QString();
    const QString what = is("left")     ? ScriptLocalization::UserLeftAllianceChatMessage()
                         : is("joined") ? ScriptLocalization::UserJoinedAllianceChatMessage()
                                        : QString();
    if (what.isEmpty()) return (SenderName + " " + Body).toHtmlEscaped();
    return Label::Marked("{PLAYER_NAME} " + what, {{"{PLAYER_NAME}", SenderName}});
}

void ChatMessage::ExpertiseActivatedData::Read(Node json) {
    Fields{json}("expertiseId", ExpertiseId)("level", Level)("duration", Duration)("coordinates", Coordinates);
    Time = Utils::GetDateValue(json["timestamp"]).value_or(DateTime());
}

QString ChatMessage::ExpertiseActivatedData::GetMessage(const QString &playerName) const {
    if (ExpertiseId == 0) return {};
    const auto type = static_cast<AllianceResearchType>(ExpertiseId);
    const bool hasBuilding = type == AllianceResearchType::ResourcePointExpertise;
    const QString title = AllianceResearch::GetResearchTitle(type), line = "\n",
                  place = QString("link=openMap?kingdom=%1&x=%2&y=%3")
                              .arg(Game::m_Kingdoms.GetDisplayKingdomId(Coordinates.K))
                              .arg(Coordinates.X)
                              .arg(Coordinates.Y);
    return Label::Marked(
        hasBuilding ? ScriptLocalization::ExpertiseActivatedResourcePointChatMessage()
                    : ScriptLocalization::ExpertiseActivatedChatMessage(),
        {{"{RESOURCE_BUILDING_NAME}", title},
         {"{EXPERTISE_NAME}", title},
         {"{LEVEL}", QString::number(Level)},
         {"{DURATION}", Utils::FormatTime(Duration)},
         {"{TIMESTAMP}", line + Utils::FormatTimeToLocal(Time)},
         {"{COORDINATES}", Game::m_Kingdoms.GetDisplayCoordinatesWithKingdomString(Coordinates), place},
         {"{PLAYER_NAME}", hasBuilding ? playerName + line : playerName, "b"}});
}
