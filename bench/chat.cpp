// A busy chat. Targets in CPU time: 40 ms from the tap to the frame that shows a room of 500 messages (without creating
// the window, which bench_widgets measures); 4 ms for a frame of scrolling; 2 ms for a new message while the chat is
// open. The last two leave out painting, which a phone's GPU does.
#include "core/device/NTPTime.h"
#include "core/device/SoundManager.h"
#include "localization/TermTranslator.h"
#include "messaging/MessagingDoors.h"
#include "messaging/MessagingEvents.h"
#include "messaging/chat/ChatFullWindow.h"
#include "platform/Device.h"
#include "platform/Scenes.h"
#include "practice/Server.h"
#include "state/Game.h"
#include "ui/framework/UIWindow.h"
#include <QGuiApplication>
#include <QQmlEngine>
#include <QQuickWindow>
#include <benchmark/benchmark.h>

namespace {

const char *const words[] = {
    "Yes.", "Who needs help with a building? I have builders to spare until the evening.",
    "Rally at ~#112:320:470~ in ten minutes. Bring your best commander, and cavalry if you have any.", "أهلا وسهلا",
    "北の王が来た！"};

json::value Message(int id) {
    return {
        {"channelId", "alliance_7"},
        {"message",
         {{"id", id},
          {"timestamp", practice::ServerTime()},
          {"playerName", "Cecily"},
          {"playerId", id % 7 ? 4713 : 4711},
          {"playerDetails", {{"allianceAcronym", "OAK"}, {"avatarId", 1 + id % 9}, {"side", 1}, {"vipLevel", id % 3}}},
          {"body", words[id % std::size(words)]}}}};
}

// A session with the chat open.
struct Session {
    Session() {
        NTPTime::Servers().clear();
        SoundManager::SetGameMusicOn(false);
        SoundManager::SetGameSFXOn(false);
        Reachability::Current().Set(Reachability::Status::Offline);
        engine.addImportPath("qrc:/");
        window.resize(450, 800);
        window.show();
        stage.setParentItem(window.contentItem());
        stage.setSize({450, 800});
        Scenes::SetStage(&engine, &stage);
        server.ListenInMemory();
        json::array history;
        for (int id = 1; id <= 500; ++id) history.push_back(Message(id));
        server.world.chat["alliance_7"] = std::move(history);
        const auto start = Scenes::LoadAsync("Start");
        start->AllowActivation(true);
        for (int i = 0; i < 2000 && !Game::GameLoaded; ++i) Pass(0.05);
        if (!Game::GameLoaded) qFatal("There is no session->");
        Open();
    }
    ~Session() {
        for (QQuickItem *scene : stage.childItems()) delete scene;
    }
    void Pass(double seconds) {
        time.Advance(seconds);
        QCoreApplication::processEvents();
    }
    void Open() {
        MessagingDoors::OpenChat();
        time.Advance(0.01);
        window.grabWindow();
    }
    ScrollList &List() { return *Component::FindFirst<ChatFullWindow>()->_messages; }

    FrameLoop::ManualTime time;
    practice::Server server;
    QQmlEngine engine;
    QQuickWindow window;
    QQuickItem stage;
};

Session *session = nullptr;

void OpenRoom(benchmark::State &state) {
    for (auto _ : state) {
        state.PauseTiming();
        UIWindow::ShowClean();
        session->Pass(1);
        state.ResumeTiming();
        session->Open();
    }
    if (session->List().RowCount() != 500) state.SkipWithError("The room has lost its messages.");
}

void Scroll(benchmark::State &state) {
    ScrollList &list = session->List();
    for (auto _ : state) {
        if (list.isAtYBeginning()) list.positionViewAtEnd();
        list.setContentY(list.contentY() - 40);
        list.ensurePolished();
    }
}

void Incoming(benchmark::State &state) {
    int id = 500;
    for (auto _ : state) {
        ChatMessage message;
        message.Read(Message(++id));
        GameManager::UpdateChatMessage(message);
        session->List().ensurePolished();
    }
}

} // namespace

BENCHMARK(OpenRoom)->Unit(benchmark::kMillisecond);
BENCHMARK(Scroll)->Unit(benchmark::kMillisecond);
BENCHMARK(Incoming)->Unit(benchmark::kMillisecond);

int main(int count, char **options) {
    qputenv("QT_QPA_PLATFORM", "offscreen");
    qputenv("QT_QUICK_BACKEND", "software");
    QGuiApplication application(count, options);
    TermTranslator::Install();
    benchmark::Initialize(&count, options);
    Session all;
    session = &all;
    benchmark::RunSpecifiedBenchmarks();
}
