#include "messaging/MessagingRequests.h"

namespace RequestManager {

Routine<Response> MailGetThreads(const QString &tab) {
    return Request("city.messagesHandler.getThreads", {{"type", ToWire(tab.toUpper())}});
}

Routine<Response> MailGetThreads(const QString &tab, const QString &lastUpdatedAt, const std::vector<uint> &lastIds) {
    return Request("city.messagesHandler.getThreads", {{"type", ToWire(tab.toUpper())},
                                                       {"lastUpdatedAt", ToWire(lastUpdatedAt)},
                                                       {"lastIds", AsList<AsItIs>::Of(lastIds)}});
}

Routine<Response> ChatTranslateMessage(std::uint64_t messageId, const QString &channelId, const QString &languageCode) {
    return Request(
        "chat.chatHandler.translateMessage",
        {{"messageId", ToWire(messageId)}, {"languageCode", ToWire(languageCode)}, {"channelId", ToWire(channelId)}});
}

} // namespace RequestManager
