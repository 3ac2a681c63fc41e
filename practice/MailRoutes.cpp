// The player's mailbox: reading, keeping, deleting and writing mail, and the others' answers.
#include "messaging/mail/Mailbox.h"
#include "practice/Belongings.h"
#include "practice/Mailbox.h"
#include "practice/Routes.h"
#include "practice/Server.h"

namespace practice {

using namespace ConvertJson;

namespace {

constexpr std::size_t pageSize = 10;

bool IsNew(const json::object &thread) { return ToUtf8(thread.if_contains("status")) != "read"; }

// Doesn't search letters and reports, which name others, too, but not only players.
json::object FindAmong(const json::array &players, int id) {
    const auto known = std::ranges::find(players, id, [](Node player) { return ToInt32(player["id"]); });
    return known == players.end() ? json::object() : known->as_object();
}

json::object Player(Server &server, int id) {
    if (id == ToInt32(Node(server.world.user.at("id")))) return server.world.user;
    json::object player = FindAmong(server.world.alliance.at("members").as_array(), id);
    if (player.empty()) player = FindAmong(AllPlayers(server), id); // slower, as there are thousands
    player["id"] = id;
    return player;
}

// Adds the game servers' fields, but keeps the message's own details of the sender.
void CompleteMessage(Server &server, const json::object &thread, json::object &message) {
    if (message.contains("id")) return;
    json::object sender = Player(server, ToInt32(Node(message)["from"]));
    for (const char *key : {"name", "side", "avatarId"})
        if (const json::value *own = message.if_contains(key)) sender[key] = *own;
    message["id"] = ++server.world.letters;
    message["sender"] = std::move(sender);
    message["threadId"] = thread.at("threadId");
    message["threadType"] = thread.at("threadType");
    message.emplace("timestamp", ServerTime());
    message.emplace("read", !IsNew(thread) || message["from"] == server.world.user.at("id"));
}

void CompleteThread(Server &server, json::object &thread) {
    const int number = ++server.world.letters;
    thread.emplace("threadId", number);
    thread.emplace("id", 1000 + number);
    thread.emplace("threadType", "Reports");
    thread.emplace("itemType", "Report");
    thread.emplace("status", "new");
    if (thread.contains("messages")) {
        json::array members;
        for (json::value &message : thread["messages"].as_array()) {
            CompleteMessage(server, thread, message.as_object());
            const json::value &sender = message.at("sender");
            if (std::ranges::find(members, sender) == members.end()) members.push_back(sender);
            thread["updatedAt"] = message.at("timestamp");
        }
        thread["members"] = std::move(members);
    }
    thread.emplace("updatedAt", ServerTime(-1800 * number));
    if (!IsNew(thread)) thread.emplace("readAt", json::value(thread["updatedAt"]));
}

json::array &Threads(Server &server) {
    json::array &threads = server.world.mail["threads"].as_array();
    for (json::value &thread : threads)
        if (!Node(thread)["threadId"]) CompleteThread(server, thread.as_object());
    return threads;
}

json::object *Find(Server &server, const char *key, Node id) {
    for (json::value &thread : Threads(server))
        if (id && *Node(thread)[key] == *id) return &thread.as_object();
    return nullptr;
}

bool IsIn(Node list, Node value) { return std::ranges::find(list.Elements(), *value) != list.Elements().end(); }

// One page of a list: the newest entries, or those older than the one with the ID `before`.
json::array Page(Node list, bool newestLast, Node before = {}) {
    std::vector<json::value> newestFirst(list.Elements().begin(), list.Elements().end());
    if (newestLast) std::ranges::reverse(newestFirst);
    auto from = newestFirst.begin();
    if (before) from = std::ranges::find_if(newestFirst, [&](Node one) { return *one["id"] == *before; });
    if (before && from != newestFirst.end()) ++from;
    const auto count = std::min<std::ptrdiff_t>(newestFirst.end() - from, pageSize);
    std::vector<json::value> page(from, from + count);
    if (newestLast) std::ranges::reverse(page);
    return json::array(page.begin(), page.end());
}

json::object GetThreads(Server &server, Node body) {
    std::string category = ToUtf8(body["type"]);
    if (category.empty()) return {{"code", 500}};
    std::ranges::transform(category.begin() + 1, category.end(), category.begin() + 1, tolower);
    std::vector<json::value> threads;
    for (const json::value &thread : Threads(server))
        if (ToUtf8(Node(thread)["threadType"]) == category) threads.push_back(thread);
    const auto time = [](const json::value &thread) { return ToUtf8(Node(thread)["updatedAt"]); };
    std::ranges::stable_sort(threads, std::greater(), time);
    // Begin after the last thread that the client has.
    auto from = threads.begin();
    for (auto thread = threads.begin(); thread != threads.end(); ++thread)
        if (IsIn(body["lastIds"], Node(*thread)["threadId"])) from = thread + 1;
    json::array page;
    for (; from != threads.end() && page.size() < pageSize; ++from) {
        json::object &thread = from->as_object();
        if (thread.contains("messages")) {
            thread["count"] = thread["messages"].as_array().size();
            thread["messages"] = Page(thread["messages"], true);
        }
        if (thread.at("itemType") == "Group") thread["details"] = Page(thread.at("details"), false);
        page.push_back(std::move(thread));
    }
    json::object message{{"threads", std::move(page)}};
    if (category == "System") message["systemMessages"] = server.world.mail["systemMessages"];
    return Success(std::move(message));
}

json::object ReadThreads(Server &server, Node body) {
    for (json::value &value : Threads(server)) {
        json::object &thread = value.as_object();
        if (!IsIn(body["ids"], thread["threadId"])) continue;
        thread["status"] = "read";
        thread["readAt"] = ServerTime();
        if (json::value *messages = thread.if_contains("messages"))
            for (json::value &message : messages->as_array()) message.as_object()["read"] = true;
    }
    PushUnreadCounts(server);
    return Success();
}

json::object RemoveThreads(Server &server, const char *key, const auto &isMeant) {
    json::array &threads = Threads(server);
    for (auto thread = threads.begin(); thread != threads.end();)
        thread = isMeant(Node(*thread)[key]) ? threads.erase(thread) : thread + 1;
    PushUnreadCounts(server);
    return Success();
}

json::object DeleteThreads(Server &server, Node body) {
    return RemoveThreads(server, "threadId", [&](Node id) { return IsIn(body["ids"], id); });
}

json::object LeaveConversation(Server &server, Node body) {
    return RemoveThreads(server, "id", [&](Node id) { return *id == *body["conversationId"]; });
}

json::object AddToFavorites(Server &server, Node body) {
    json::object *thread = Find(server, "threadId", body["threadId"]);
    if (!thread) return Failure("There is no such thread.");
    (*thread)["threadType"] = "Favorites";
    PushUnreadCounts(server);
    return Success();
}

json::object GetMessages(Server &server, Node body) {
    const json::object *thread = Find(server, "id", body["conversationId"]);
    return thread ? Success(Page(thread->at("messages"), true, body["fromId"])) : Failure("There is no such thread.");
}

json::object GetReports(Server &server, Node body) {
    const json::object *thread = Find(server, "threadId", body["threadId"]);
    return thread ? Success(Page(thread->at("details"), false, body["fromId"])) : Failure("There is no such thread.");
}

// Adds a message and pushes it.
void AddMessage(Server &server, json::object &thread, int from, std::string_view text) {
    json::array &messages = thread["messages"].as_array();
    messages.push_back({{"from", from}, {"body", text}, {"isNew", messages.empty()}});
    json::object &message = messages.back().as_object();
    const bool isOwn = from == ToInt32(Node(server.world.user.at("id")));
    if (!isOwn) thread["status"] = "new";
    CompleteMessage(server, thread, message);
    thread["updatedAt"] = message["timestamp"];
    json::object news = message;
    json::object conversation = thread;
    conversation.erase("messages");
    news["conversation"] = std::move(conversation);
    server.Push("onNewMessage", news);
    PushUnreadCounts(server);
}

json::object &BeginThread(Server &server, std::string_view subject, json::array members) {
    json::array &threads = Threads(server);
    threads.push_back({{"threadType", "Personal"},
                       {"itemType", "Conversation"},
                       {"subject", subject},
                       {"members", std::move(members)},
                       {"messages", json::array()}});
    json::object &thread = threads.back().as_object();
    const int number = ++server.world.letters;
    thread["threadId"] = number;
    thread["id"] = 1000 + number;
    thread["status"] = "read";
    return thread;
}

// Another member answers after a few seconds.
void ScheduleAnswer(Server &server, Node threadId) {
    static constexpr const char *answers[] = {
        "Thank you for your letter! I shall think about it on the way to the market.",
        "You are right. Let us talk about it tonight.", "Ha! That made my whole council laugh."};
    const std::int64_t id = ToInt64(threadId);
    server.Schedule("letter " + std::to_string(id), 4, [&server, id] {
        json::object *thread = Find(server, "threadId", json::value(id));
        if (!thread) return;
        for (const json::value &member : thread->at("members").as_array())
            if (const Node other = Node(member)["id"]; *other != server.world.user.at("id"))
                return AddMessage(server, *thread, ToInt32(other),
                                  answers[thread->at("messages").as_array().size() % 3]);
    });
}

json::object Reply(Server &server, Node body) {
    json::object *thread = Find(server, "id", body["conversation_id"]);
    if (!thread) return Failure("There is no such conversation.");
    AddMessage(server, *thread, ToInt32(Node(server.world.user.at("id"))), ToUtf8(body["body"]));
    ScheduleAnswer(server, thread->at("threadId"));
    return Success();
}

json::object StartConversation(Server &server, Node body) {
    const int recipient = ToInt32(body["recipientId"]);
    const json::object other = recipient ? Player(server, recipient) : AllianceMember(server, 1);
    json::object &thread = BeginThread(server, ToUtf8(body["subject"]), {server.world.user, other});
    if (!recipient) {
        thread["threadType"] = "Alliance";
        thread["allianceId"] = server.world.user["allianceId"];
    }
    AddMessage(server, thread, ToInt32(Node(server.world.user.at("id"))), ToUtf8(body["body"]));
    ScheduleAnswer(server, thread.at("threadId"));
    return Success();
}

json::object *SystemMessage(Server &server, Node body) {
    json::value *message = server.world.mail["systemMessages"].as_object().if_contains(ToUtf8(body["messageId"]));
    return message ? &message->as_object() : nullptr;
}

json::object ReadSystemMessage(Server &server, Node body) {
    json::object *message = SystemMessage(server, body);
    if (!message) return Failure("There is no such message.");
    (*message)["read"] = true; // the client updates its own count
    return Success();
}

json::object ClaimItems(Server &server, Node body) {
    json::object *message = SystemMessage(server, body);
    if (!message || (*message)["claimed"] == true) return Failure("There is nothing to collect.");
    (*message)["claimed"] = true;
    GiveItems(server, message->at("items"));
    return Success();
}

json::object BlockUser(Server &server, Node body) {
    const json::object user = Player(server, ToInt32(body["userId"]));
    if (user.at("id") == server.world.user.at("id")) return Failure("You can't block yourself.");
    const auto text = [&user](const char *key) { return ToUtf8(user.if_contains(key)); };
    server.world.player["blockedUsers"].as_array().push_back(
        {{"id", user.at("id")}, {"userName", text("name")}, {"allianceAcronym", text("allianceAcronym")}});
    return Success();
}

json::object UnblockUser(Server &server, Node body) {
    json::array &blocked = server.world.player["blockedUsers"].as_array();
    for (auto user = blocked.begin(); user != blocked.end();)
        user = ToInt32(Node(*user)["id"]) == ToInt32(body["userId"]) ? blocked.erase(user) : user + 1;
    return Success();
}

} // namespace

json::object UnreadThreads(Server &server) {
    json::object unread;
    for (const json::value &thread : Threads(server))
        if (IsNew(thread.as_object())) {
            json::value &count =
                unread[std::to_string(static_cast<int>(Game::ReadMailCategory(Node(thread)["threadType"])))];
            count = ToInt32(Node(count)) + 1;
        }
    return unread;
}

void PushUnreadCounts(Server &server) {
    int messages = 0, reports = 0, system = 0;
    for (const json::value &thread : Threads(server)) {
        reports += !Node(thread)["messages"] && IsNew(thread.as_object());
        for (const json::value &message : Node(thread)["messages"].Elements())
            messages += !ToBoolean(Node(message)["read"]);
    }
    for (const auto &[id, message] : server.world.mail["systemMessages"].as_object())
        system += !ToBoolean(Node(message)["read"]);
    server.Push("onRefreshUnreadThreads", UnreadThreads(server));
    server.Push("onRefreshUnreadMessages",
                {{"unreadConversations", messages}, {"unreadReports", reports}, {"systemMessages", system}});
}

void DeliverReport(Server &server, std::string_view type, json::object details) {
    json::array &threads = Threads(server);
    threads.push_back({{"type", type}, {"updatedAt", ServerTime()}, {"details", std::move(details)}});
    CompleteThread(server, threads.back().as_object());
    json::object thread = threads.back().as_object();
    json::object report{{"id", thread["id"]}, {"timestamp", thread["updatedAt"]}, {"details", thread["details"]}};
    thread.erase("details");
    report["thread"] = std::move(thread);
    server.Push("onNewReport", {{"report", std::move(report)}});
    PushUnreadCounts(server);
}

void DeliverInGroup(Server &server, std::string_view group, json::object details) {
    json::array &threads = Threads(server);
    const auto isThis = [group](const json::value &thread) { return ToUtf8(Node(thread)["itemId"]) == group; };
    auto held = std::ranges::find_if(threads, isThis);
    if (held == threads.end()) {
        threads.push_back({{"itemType", "Group"}, {"itemId", group}, {"details", json::array()}});
        held = threads.end() - 1;
        CompleteThread(server, held->as_object());
    }
    json::object &thread = held->as_object();
    thread["status"] = "new";
    thread["updatedAt"] = ServerTime();
    json::object report{
        {"id", ++server.world.letters}, {"timestamp", thread["updatedAt"]}, {"details", std::move(details)}};
    json::array &reports = thread["details"].as_array();
    reports.insert(reports.begin(), report);
    report["thread"] = thread;
    report["thread"].as_object().erase("details");
    report["thread"].as_object()["type"] = group == "Gather" ? "gather" : "trade";
    server.Push("onNewReport", {{"report", std::move(report)}});
    PushUnreadCounts(server);
}

void DeliverMessage(Server &server, std::size_t member, std::string_view subject, std::string_view text,
                    json::object details) {
    const json::object sender = AllianceMember(server, member);
    json::object &thread = BeginThread(server, subject, {server.world.user, sender});
    thread["details"] = std::move(details);
    AddMessage(server, thread, ToInt32(Node(sender.at("id"))), text);
}

static const Routes routes = {
    {"city.messagesHandler.getThreads", GetThreads},
    {"city.messagesHandler.readThreads", ReadThreads},
    {"city.messagesHandler.deleteThreads", DeleteThreads},
    {"city.messagesHandler.addThreadToFavorites", AddToFavorites},
    {"city.messagesHandler.leaveConversation", LeaveConversation},
    {"city.messagesHandler.getMessages", GetMessages},
    {"city.messagesHandler.getReports", GetReports},
    {"city.messagesHandler.replyToConversation", Reply},
    {"city.messagesHandler.startConversation", StartConversation},
    {"city.messagesHandler.readSystemMessage", ReadSystemMessage},
    {"city.messagesHandler.dismissWelcomeBackLetter", ReadSystemMessage},
    {"city.messagesHandler.claimItemsFromSystemMessage", ClaimItems},
    {"city.messagesHandler.blockUser", BlockUser},
    {"city.messagesHandler.unblockUser", UnblockUser},
};

} // namespace practice
