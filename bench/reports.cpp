// The report of a battle, as the mail window opens it: in under 40 ms of processor time the first time, which makes its
// parts, and in under 10 ms later.
#include "commanders/Commander.h"
#include "localization/TermTranslator.h"
#include "messaging/reports/UIMailReportsView.h"
#include "research/Troop.h"
#include "state/Game.h"
#include "state/Kingdoms.h"
#include "state/User.h"
#include "ui/theme/Theme.h"
#include <QFile>
#include <QGuiApplication>
#include <QQmlComponent>
#include <QQmlEngine>
#include <QQuickWindow>
#include <benchmark/benchmark.h>

namespace {

JsonPtr Practice(const char *name) {
    QFile file(QString(":/practice/") + name);
    if (!file.open(QIODevice::ReadOnly)) qFatal("There is no %s", name);
    return ParseJson(file.readAll().toStdString());
}

std::vector<std::shared_ptr<MailThread>> MakeBattles() {
    Game::m_User = std::make_unique<User>(Practice("user.json").get());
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

struct Page {
    Page() {
        engine.addImportPath("qrc:/");
        window.resize(450, 800);
        window.show();
        component.setData("import Client.Ui\nimport Client.Messaging\n"
                          "Panel { property alias view: reports; Button { text: 'Map'; icon: 'map' }"
                          "        MailReports { id: reports; width: 410; height: 720 } }",
                          {});
        auto *panel = qobject_cast<QQuickItem *>(component.create());
        if (!panel) qFatal("%s", qUtf8Printable(component.errorString()));
        panel->setParent(&window);
        panel->setParentItem(window.contentItem());
        view = panel->property("view").value<UIMailReportsView *>();
        window.grabWindow();
    }
    void Open(const std::shared_ptr<MailThread> &report) {
        view->SetWindowContentType(report);
        time.Advance(0.1);
        window.grabWindow();
    }

    FrameLoop::ManualTime time;
    QQmlEngine engine;
    QQuickWindow window;
    QQmlComponent component{&engine};
    UIMailReportsView *view = nullptr;
};

// The game has drawn something before, so that the first of all pages does not count.
void Open(benchmark::State &state) {
    static const auto battles = MakeBattles();
    const bool isFirst = state.range(0);
    auto page = std::make_unique<Page>();
    page->Open(battles[1]);
    std::size_t next = 0;
    for (auto _ : state) {
        if (isFirst) {
            state.PauseTiming();
            page.reset();
            page = std::make_unique<Page>();
            state.ResumeTiming();
        }
        page->Open(battles[next++ % 2]);
    }
}

} // namespace

BENCHMARK(Open)->ArgName("first")->Arg(1)->Unit(benchmark::kMillisecond);
BENCHMARK(Open)->ArgName("first")->Arg(0)->Unit(benchmark::kMillisecond);

int main(int count, char **words) {
    qputenv("QT_QPA_PLATFORM", "offscreen");
    qputenv("QT_QUICK_BACKEND", "software");
    QGuiApplication application(count, words);
    TermTranslator::Install();
    Theme::TextFont(); // is loaded once, at the start of the game
    benchmark::Initialize(&count, words);
    benchmark::RunSpecifiedBenchmarks();
}
