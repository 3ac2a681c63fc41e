// The chat of the practice world: rooms have a history, and others answer the player, some of them in other languages.
#include "practice/Routes.h"
#include "practice/Server.h"
#include <array>
#include <span>

namespace practice {

namespace {

struct Message {
    std::size_t member; // by index in the alliance
    const char *text;
};

constexpr std::size_t newMember = 6; // or the player
constexpr Message earlierMessages[] = {{2, "Who needs help with a building?"},
                                       {4, "My walls, please! Another six hours…"},
                                       {1, "Done. And send your idle troops to the farms before supper."},
                                       {newMember, R"({"type":"Announcement","text":"joined"})"},
                                       {3, "Welcome! Good to have you here."}};
constexpr const char *answers[] = {"Good to hear from you!", "I was about to say the same.",
                                   "Shall we rally tonight? The forts are back.", "Ask again after supper :)"};

// Messages outside of the alliance's room, in every language of the game.
constexpr std::array<std::string_view, 11> languages{"en", "es", "pt", "ru", "tr", "it", "fr", "de", "ja", "zh", "ar"};
constexpr std::string_view rooms[] = {"English", "Spanish", "Portuguese", "Russian", "Turkish", "Italian",
                                      "French",  "German",  "Japanese",   "Chinese", "Arabic"};
using Saying = std::array<std::string_view, languages.size()>;
constexpr Saying sayings[] = {
    {"The dragon by the lake is down to half.", "Al dragón del lago le queda la mitad de la vida.",
     "O dragão do lago já está com metade da vida.", "У дракона на озере осталась половина здоровья.",
     "Göldeki ejderhanın canı yarıya indi.", "Il drago del lago è a metà vita.",
     "Le dragon du lac est à moitié vaincu.", "Der Drache am See ist schon halb besiegt.",
     "湖のドラゴンはあと半分だよ。", "湖边的龙只剩一半血了。", "بقي للتنين عند البحيرة نصف قوته."},
    {"Leave some for me!", "¡Dejadme algo!", "Deixem um pouco para mim!", "Оставьте и мне!", "Bana da bırakın!",
     "Lasciatene un po' anche a me!", "Laissez-m'en un peu !", "Lasst mir etwas übrig!", "私の分も残しておいて！",
     "给我留一点！", "اتركوا لي شيئًا!"},
    {"Does anybody trade iron for wood?", "¿Alguien cambia hierro por madera?", "Alguém troca ferro por madeira?",
     "Кто-нибудь меняет железо на дерево?", "Demire karşılık odun veren var mı?", "Qualcuno scambia ferro con legna?",
     "Quelqu'un échange du fer contre du bois ?", "Tauscht jemand Eisen gegen Holz?",
     "鉄と木材を交換してくれる人はいる？", "有人用铁换木材吗？", "هل يبادل أحد الحديد بالخشب؟"},
    {"Good luck to all of you today!", "¡Mucha suerte a todos hoy!", "Boa sorte a todos hoje!", "Всем удачи сегодня!",
     "Bugün hepinize bol şans!", "Buona fortuna a tutti oggi!", "Bonne chance à tous aujourd'hui !",
     "Euch allen viel Glück heute!", "今日もみんな頑張ろう！", "祝大家今天好运！", "حظًا سعيدًا للجميع اليوم!"}};

// Their authors, from all over the world. One has the title of squire, one of fool, and one a chat bubble of her own.
struct Stranger {
    const char *name, *country;
    std::size_t language;
    int avatar, side, vip, title, bubble;
};
constexpr Stranger strangers[] = {{"Jeanne", "FR", 6, 2, 1, 7, 0, 623},
                                  {"Hiroshi", "JP", 8, 7, 2, 0, 7, 0},
                                  {"Layla", "AE", 10, 5, 1, 12, 0, 0},
                                  {"Diego", "MX", 1, 4, 2, 3, 16, 0}};

json::object Describe(const Server &server, const Stranger &stranger) {
    const int number = static_cast<int>(&stranger - strangers);
    return {{"id", 4801 + number},
            {"name", stranger.name},
            {"avatarId", stranger.avatar},
            {"side", stranger.side},
            {"countryCode", stranger.country},
            {"vipLevel", stranger.vip},
            {"titleId", stranger.title},
            {"activeChatBubbleId", stranger.bubble},
            {"k", server.world.user.at("k")}};
}

std::string ExpertiseNews(int expertise, int level, int seconds, const json::object &place = {}) {
    json::object news{{"type", "Announcement"}, {"text", "activatedExpertise"}, {"expertiseId", expertise},
                      {"level", level},         {"timestamp", ServerTime()},    {"duration", seconds}};
    if (!place.empty()) news["coordinates"] = place;
    return ToText(news);
}

json::array &History(Server &server, const std::string &channel) {
    json::value &history = server.world.chat[channel];
    if (!history.is_array()) history = json::array();
    return history.get_array();
}

json::object &AddMessage(Server &server, const std::string &channel, const json::object &sender,
                         std::string_view body) {
    json::array &history = History(server, channel);
    json::object details = sender;
    details["k"] = server.world.user["k"];
    history.push_back({{"channelId", channel},
                       {"message",
                        {{"id", history.size() + 1},
                         {"timestamp", ServerTime()},
                         {"playerName", sender.at("name")},
                         {"playerId", sender.at("id")},
                         {"playerDetails", std::move(details)},
                         {"body", body}}}});
    return history.back().get_object();
}

// The next stranger's message, in the room's language, or in the stranger's own in the kingdom's room.
json::object &AddStrangersMessage(Server &server, const std::string &channel) {
    const std::size_t turn = History(server, channel).size();
    const Stranger &stranger = strangers[turn % std::size(strangers)];
    std::size_t language = stranger.language;
    if (channel.starts_with("language_")) {
        const auto *room = std::ranges::find(rooms, std::string_view(channel).substr(9));
        language = room == std::end(rooms) ? 0 : static_cast<std::size_t>(room - rooms);
    }
    return AddMessage(server, channel, Describe(server, stranger), sayings[turn % std::size(sayings)][language]);
}

bool IsOfAlliance(std::string_view channel) { return channel.starts_with("alliance"); }

json::object JoinChannel(Server &server, Node body) {
    const std::string channel = ConvertJson::ToUtf8(body["channelId"]);
    if (History(server, channel).empty()) {
        if (!IsOfAlliance(channel)) {
            for (std::size_t i = 0; i < std::size(strangers); ++i) AddStrangersMessage(server, channel);
        } else if (HasAllies(server)) {
            const bool isNew = ConvertJson::ToInt32(Node(server.world.user.if_contains("allianceRank"))) == 1;
            AddMessage(server, channel, AllianceMember(server, 1), ExpertiseNews(47, 2, 8 * 3600));
            for (const auto &[member, text] : earlierMessages)
                AddMessage(server, channel,
                           isNew && member == newMember ? server.world.user : AllianceMember(server, member), text);
        }
    }
    server.world.chatRooms.insert(channel);
    return Success({{"channelHistory", History(server, channel)}});
}

json::object LeaveChannel(Server &server, Node body) {
    server.world.chatRooms.erase(ConvertJson::ToUtf8(body["channelId"]));
    return Success();
}

// Players' texts are wrapped in JSON, so that none can pass for an announcement.
json::object SendMessage(Server &server, Node body) {
    const std::string channel = ConvertJson::ToUtf8(body["channelId"]), text = ConvertJson::ToUtf8(body["body"]);
    if (!server.world.chatRooms.contains(channel)) return Refusal("You are not in this room.");
    if (text.find_first_not_of(" \n") == std::string::npos) return Refusal("There is nothing to read here.");
    const std::size_t count = History(server, channel).size();
    json::object sender = server.world.user;
    sender["activeChatBubbleId"] = server.world.player["activeChatBubbleId"];
    sender["vipLevel"] = server.world.player["vip"].as_object()["level"];
    server.Push("onChatMessage",
                ToText(AddMessage(server, channel, sender, ToText(json::object{{"type", "Text"}, {"text", text}}))));
    server.Schedule("answer in " + channel, 3, [&server, channel, count] {
        if (IsOfAlliance(channel) && HasAllies(server))
            WriteInChat(server, channel, 1 + count % 5, answers[count % std::size(answers)]);
        else if (!IsOfAlliance(channel))
            server.Push("onChatMessage", AddStrangersMessage(server, channel));
    });
    return Success();
}

json::object Translate(Server &server, Node body) {
    const auto *language = std::ranges::find(languages, ConvertJson::ToUtf8(body["languageCode"]));
    if (language == languages.end()) return Refusal("Nobody here speaks that language.");
    for (const json::value &entry : History(server, ConvertJson::ToUtf8(body["channelId"]))) {
        const Node message = Node(entry)["message"];
        if (*message["id"] != *body["messageId"]) continue;
        const std::string text = ConvertJson::ToUtf8(message["body"]);
        for (const Saying &saying : sayings)
            if (std::ranges::count(saying, text))
                return Success({{"translation", saying[static_cast<std::size_t>(language - languages.begin())]}});
        return Success({{"translation", text}}); // only the sayings above have translations
    }
    return Refusal("The message is gone.");
}

json::object UseBubble(Server &server, Node body) {
    const int bubble = ConvertJson::ToInt32(body["itemId"]);
    if (bubble && !Node(server.world.player)["items"][std::to_string(bubble)])
        return Refusal("You don't have this bubble.");
    server.world.player["activeChatBubbleId"] = bubble;
    return Success();
}

} // namespace

void WriteInChat(Server &server, const std::string &channel, std::size_t member, std::string_view text) {
    server.Push("onChatMessage", ToText(AddMessage(server, channel, AllianceMember(server, member), text)));
}

void AnnounceExpertise(Server &server, int expertise, int level, int seconds, const json::object &place) {
    const std::string room = "alliance_" + ConvertJson::ToUtf8(Node(server.world.user.if_contains("allianceId")));
    server.Push("onChatMessage",
                ToText(AddMessage(server, room, server.world.user, ExpertiseNews(expertise, level, seconds, place))));
}

void WriteInAllRooms(Server &server, std::size_t member) {
    constexpr const char *lines[] = {"Has anybody seen a goblin near the river?", "My university is done at last!",
                                     "Rally at ~#112:320:470~ in ten minutes. Bring your best commander.",
                                     "Does somebody have wood to spare?", "Good evening, everybody."};
    for (const std::string &room : server.world.chatRooms)
        if (IsOfAlliance(room))
            WriteInChat(server, room, member, lines[member % std::size(lines)]);
        else
            server.Push("onChatMessage", AddStrangersMessage(server, room));
}

static const Routes routes = {{"chat.chatHandler.joinChannel", JoinChannel},
                              {"chat.chatHandler.leaveChannel", LeaveChannel},
                              {"chat.chatHandler.sendMessage", SendMessage},
                              {"chat.chatHandler.translateMessage", Translate},
                              {"city.cityHandler.useVanityChatBubble", UseBubble}};

} // namespace practice
