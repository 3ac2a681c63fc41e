// The chat of the sample world: others have talked before the player came, and answer what the player says.
#include "practice/Routes.h"
#include "practice/Server.h"
#include <span>

namespace practice {

namespace {

struct Line {
    std::size_t member; // by place in the alliance
    const char *text;
};

constexpr Line before[] = {{2, "Who needs help with a building?"},
                           {4, "My walls, please! Another six hours…"},
                           {1, "Done. And send your idle troops to the farms before supper."},
                           {6, R"({"type":"Announcement","text":"joined"})"},
                           {3, "Welcome, Gisela!"}};
constexpr Line outside[] = {{5, "The dragon by the lake is down to half."}, {2, "Leave some for me!"}}; // the alliance
constexpr const char *answers[] = {"Good to hear from you!", "I was about to say the same.",
                                   "Shall we rally tonight? The forts are back.", "Ask again after supper :)"};

json::array &History(Server &server, const std::string &channel) {
    json::value &history = server.world.chat[channel];
    if (!history.is_array()) history = json::array();
    return history.get_array();
}

json::object &Write(Server &server, const std::string &channel, const json::object &sender, std::string_view body) {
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

json::object JoinChannel(Server &server, Node body) {
    const std::string channel = ConvertJson::ToUtf8(body["channelId"]);
    const std::span<const Line> talk = channel.starts_with("alliance") ? std::span<const Line>(before) : outside;
    if (History(server, channel).empty())
        for (const auto &[member, text] : talk) Write(server, channel, Member(server, member), text);
    return Success({{"channelHistory", History(server, channel)}});
}

json::object SendMessage(Server &server, Node body) {
    const std::string channel = ConvertJson::ToUtf8(body["channelId"]);
    const std::size_t count = History(server, channel).size();
    server.Push("onChatMessage", ToText(Write(server, channel, server.world.user, ConvertJson::ToUtf8(body["body"]))));
    server.Start("answer in " + channel, 3, [&server, channel, count] {
        Say(server, channel, 1 + count % 5, answers[count % std::size(answers)]);
    });
    return Success();
}

json::object Translate(Server &server, Node body) {
    std::string translation;
    for (const json::value &entry : History(server, ConvertJson::ToUtf8(body["channelId"])))
        if (const Node message = Node(entry)["message"]; *message["id"] == *body["messageId"])
            translation = ConvertJson::ToUtf8(message["body"]); // everybody here speaks alike
    return Success({{"translation", translation}});
}

json::object Leave(Server &, Node) { return Success(); }

} // namespace

void Say(Server &server, const std::string &channel, std::size_t member, std::string_view text) {
    server.Push("onChatMessage", ToText(Write(server, channel, Member(server, member), text)));
}

const std::vector<Route> chatRoutes = {{"chat.chatHandler.joinChannel", JoinChannel},
                                       {"chat.chatHandler.leaveChannel", Leave},
                                       {"chat.chatHandler.sendMessage", SendMessage},
                                       {"chat.chatHandler.translateMessage", Translate}};

} // namespace practice
