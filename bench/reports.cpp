// A battle report, as the mail window opens it. Target in CPU time: under 40 ms for the first one, which creates the
// controls, and under 10 ms for later ones.
#include "Page.h"
#include "commanders/Commander.h"
#include "messaging/reports/UIMailReportsView.h"
#include "research/Troop.h"
#include "state/Game.h"
#include "state/Kingdoms.h"
#include "state/User.h"
#include <QFile>

namespace {

JsonPtr Practice(const char *name) {
    QFile file(QString(":/practice/") + name);
    if (!file.open(QIODevice::ReadOnly)) qFatal("There is no %s", name);
    return ParseJson(file.readAll().toStdString());
}

std::vector<std::shared_ptr<MailThread>> MakeBattles() {
    Game::m_User = std::make_unique<::User>(Practice("user.json").get());
    const JsonPtr definitions = Practice("configuration.json"), mail = Practice("mail.json");
    Fields{definitions}("troops", GameManager::troops);
    Game::m_Kingdoms.Read(Node(definitions)["kingdoms"]);
    Game::CommandersHandler.LoadCommanders(Node(definitions)["commanders"]);
    for (const json::value &thread : Node(mail)["threads"].Elements()) {
        if (ConvertJson::ToUtf8(Node(thread)["type"]) != "attack") continue;
        json::object entry = thread.as_object();
        entry["itemType"] = "Report";
        entry["threadId"] = Game::Mail.MailThreads.size() + 1;
        Game::CreateNewMailThread(json::value(entry));
    }
    std::vector<std::shared_ptr<MailThread>> battles;
    for (const auto &[id, thread] : Game::Mail.MailThreads) battles.push_back(thread);
    return battles;
}

struct ReportPage : Page {
    ReportPage() : Page("MailReports { width: 410; height: 720 }", "import Client.Messaging") {}
    void Open(const std::shared_ptr<MailThread> &report) {
        qobject_cast<UIMailReportsView *>(shown)->SetWindowContentType(report);
        time.Advance(0.1);
        window.grabWindow();
    }
};

// Shows a report before measuring, so that one-time costs of the first page don't count.
void Open(benchmark::State &state) {
    static const auto battles = MakeBattles();
    const bool isFirst = state.range(0);
    auto page = std::make_unique<ReportPage>();
    page->Open(battles[1]);
    std::size_t next = 0;
    for (auto _ : state) {
        if (isFirst) {
            state.PauseTiming();
            page.reset();
            page = std::make_unique<ReportPage>();
            state.ResumeTiming();
        }
        page->Open(battles[next++ % 2]);
    }
}

} // namespace

BENCHMARK(Open)->ArgName("first")->Arg(1)->Unit(benchmark::kMillisecond);
BENCHMARK(Open)->ArgName("first")->Arg(0)->Unit(benchmark::kMillisecond);

int main(int count, char **words) {
    return RunBenchmarks(count, words, [] {});
}
