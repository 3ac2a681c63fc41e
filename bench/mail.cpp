// A mailbox of 1,000 threads. It should open in under 40 ms of CPU time, and a frame of scrolling take under 4 ms.
#include "Page.h"
#include "messaging/MessagingEvents.h"
#include "messaging/mail/MailThread.h"
#include "messaging/mail/window/UIMailListingView.h"
#include "state/Game.h"
#include "state/User.h"
#include "ui/framework/ScreenManager.h"

namespace {

void MakeMail() {
    Game::m_User = std::make_unique<::User>(ParseJson(R"({"id":1,"name":"Ana","side":1})").get());
    for (int id = 1; id <= 1000; ++id)
        Game::CreateNewMailThread(
            json::value{{"id", id},
                        {"threadId", id},
                        {"threadType", "Personal"},
                        {"itemType", "Conversation"},
                        {"updatedAt", "2024-03-05T10:00:00.000Z"},
                        {"status", id % 3 ? "read" : "new"},
                        {"subject", "Wood for iron " + std::to_string(id)},
                        {"details", {{"type", "default"}}},
                        {"members", {{{"id", 9}, {"name", "Kim"}}}},
                        {"messages",
                         {{{"id", id},
                           {"timestamp", "2024-03-05T10:00:00.000Z"},
                           {"body", "Good morning!"},
                           {"sender", {{"id", 9}, {"name", "Kim"}, {"avatarId", 1 + id % 9}, {"side", 1}}}}}}});
    if (Game::Mail.MailThreads.size() != 1000) qFatal("The mail was not read");
}

ScrollList &ShowMail(Page &page) {
    static const auto threads = Game::Mail.MailThreads;
    ScreenManager::Instance()->OpenScreen("Window - Mail");
    page.time.Advance(0.2);
    Game::Mail.MailThreads = threads; // as if the servers had replied
    GameManager::UpdateInbox();
    auto *listing = Component::FindFirst<UIMailListingView>();
    if (!listing || listing->Rows().size() < 1000) qFatal("The mailbox did not open");
    listing->_list->ensurePolished();
    return *listing->_list;
}

void OpenMailbox(benchmark::State &state) {
    Page page;
    for (auto _ : state) ShowMail(page);
}

void Scroll(benchmark::State &state) {
    Page page;
    Flick(state, ShowMail(page));
}

} // namespace

BENCHMARK(OpenMailbox)->Iterations(1)->Unit(benchmark::kMillisecond);
BENCHMARK(Scroll)->Unit(benchmark::kMillisecond);

int main(int count, char **words) { return RunBenchmarks(count, words, MakeMail); }
