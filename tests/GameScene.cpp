#include "GameScene.h"
#include "city/scene/CityView.h"
#include "core/ChangeEvents.h"
#include "core/device/SoundManager.h"
#include "localization/TermTranslator.h"
#include "platform/Scenes.h"
#include "practice/Events.h"
#include "practice/World.h"
#include "state/Game.h"
#include "ui/framework/ScreenManager.h"
#include "ui/notices/UILoadingNote.h"
#include <QCoreApplication>
#include <QDeadlineTimer>
#include <QThread>

GameScene::GameScene() {
    TermTranslator::Install();
    SoundManager::SetGameMusicOn(false);
    SoundManager::SetGameSFXOn(false);
    engine_.addImportPath("qrc:/");
    stage_.setSize({450, 800});
    Scenes::SetStage(&engine_, &stage_);
    server.ListenInMemory();
    // Yesterday's chest of the gold rush has been opened, and the allies' gifts can wait, or a notice would lead to
    // them in the middle of a test.
    (*practice::FindEvent(server, json::value(802)))["claimablePrizes"].at("prize1").at("claimed") = 1;
    for (const std::size_t gift : {3, 4})
        server.world.player["allianceGifts"].at(gift).as_object()["expireAt"] = practice::ServerTime(86400);
}

GameScene::~GameScene() {
    GameManager::BeforeSessionEnds();
    for (QQuickItem *scene : stage_.childItems()) delete scene;
}

void GameScene::Begin() {
    const auto start = Scenes::LoadAsync("Start");
    start->AllowActivation(true);
    ASSERT_TRUE(PassUntil([&] { return start->IsDone(); }));
}

bool GameScene::PassUntil(const std::function<bool()> &reached, double seconds) {
    // Qt loads QML files on a thread of its own, which may still be busy when the test's simulated time is over.
    const QDeadlineTimer thread(std::chrono::seconds(5));
    for (double passed = 0; !reached(); passed += 0.05) {
        if (passed > seconds) {
            if (thread.hasExpired()) return false;
            QThread::msleep(1);
        }
        time.Advance(0.05);
        QCoreApplication::processEvents();
        QCoreApplication::sendPostedEvents(nullptr, QEvent::DeferredDelete);
    }
    return true;
}

void GameScene::EnterGame() {
    Begin();
    ASSERT_TRUE(PassUntil([] { return Game::GameLoaded; }));
    time.Advance(1);
}

void GameScene::PassHours(double seconds) {
    CityView::Instance()->setVisible(false);
    time.Advance(seconds);
}

void GameScene::Tap(Button *button) {
    ASSERT_TRUE(button->isVisible() && button->isEnabled());
    button->Click();
    time.Advance(1);
}

std::string GameScene::Sent(const char *route) {
    const auto &bodies = server.Received(route);
    return bodies.empty() ? "nothing" : ToText(*bodies.back());
}

void GameScene::ExpectAskedAgain(const char *route, const std::function<void()> &open) {
    server.AnswerOnce(route, R"({"code":500,"msg":{}})");
    open();
    time.Advance(1);
    const auto *note = Component::FindFirst<UILoadingNote>();
    ASSERT_TRUE(note) << route;
    EXPECT_EQ(note->shown(), UILoadingNote::Failed) << route;
    Tap(note->_againButton);
    EXPECT_EQ(note->shown(), UILoadingNote::Content) << route;
    ScreenManager::Instance()->HideAll();
    time.Advance(1);
}
