#include "TestMain.h"
#include "core/GameManager.h"
#include "core/GameSwitcher.h"
#include "core/scene/RefObject.h"
#include "core/scene/SceneUtils.h"
#include "core/scene/TripleClickAction.h"
#include "core/scene/UIImageAnimator.h"
#include <QMouseEvent>
#include <QQuickWindow>

class SceneTest : public GameTest {
  protected:
    QQuickItem *Add(QQuickItem *parent, const QString &name = {}) {
        auto *item = new QQuickItem(parent);
        item->setObjectName(name);
        return item;
    }
    QQuickWindow window;
    QQuickItem *root = window.contentItem();
};

TEST_F(SceneTest, ClearsChildrenAtTheEndOfTheFrameOrAtOnce) {
    const QPointer<QQuickItem> late = Add(root), atOnce = Add(Add(root, "list"));
    QQuickItem *list = atOnce->parentItem();
    EXPECT_EQ(TransformExtensions::Clear(root), root);
    EXPECT_EQ(late->parentItem(), root);

    GameManager::isShuttingDown = true;
    Utils::ClearChildren(list);
    EXPECT_EQ(atOnce->parentItem(), list);
    GameManager::isShuttingDown = false;
    Utils::ClearChildren(list);
    EXPECT_EQ(atOnce->parentItem(), nullptr);

    QCoreApplication::sendPostedEvents(nullptr, QEvent::DeferredDelete);
    EXPECT_FALSE(late || atOnce);
}

TEST_F(SceneTest, FindsAnItemByItsPathOnceItExists) {
    RefObject<QQuickItem> gold("Inventory/Tabs/Gold");
    EXPECT_EQ(gold.Find(root), nullptr);
    gold.SetActive(false);

    QQuickItem *inventory = Add(root, "Inventory");
    Add(inventory, "Gold"); // another path
    QQuickItem *item = Add(Add(Add(inventory, "Tabs")), "Gold");
    EXPECT_EQ(gold.Find(root), item);
    EXPECT_EQ(Extensions::GetFullPath(item), "Inventory/Tabs/Gold");
    gold.SetActive(false);
    EXPECT_FALSE(item->isVisible());
    delete item;
    EXPECT_FALSE(gold.IsSet());
}

TEST_F(SceneTest, TellsThreeQuickTaps) {
    auto *taps = Component::Create<TripleClickAction>(root);
    int fired = 0;
    QObject::connect(taps, &TripleClickAction::action, [&] { ++fired; });
    const auto tapAfter = [&](double seconds) {
        time.Advance(seconds);
        QMouseEvent press(QEvent::MouseButtonPress, QPointF(1, 1), QPointF(1, 1), Qt::LeftButton, Qt::LeftButton, {});
        QCoreApplication::sendEvent(&window, &press);
    };
    for (double pause : {1.0, 0.3, 0.4}) tapAfter(pause);
    EXPECT_EQ(fired, 0) << "too slow";
    for (double pause : {0.3, 0.3}) tapAfter(pause);
    EXPECT_EQ(fired, 1);
    for (double pause : {0.3, 0.3, 0.3}) tapAfter(pause);
    EXPECT_EQ(fired, 1) << "six taps are not twice three";
    taps->setVisible(false);
    tapAfter(0.3);
    EXPECT_EQ(fired, 1);
}

TEST_F(SceneTest, AnimatesSprites) {
    auto *animator = Component::Create<UIImageAnimator>(root);
    animator->sprites = QStringList{"a", "b", "c"};
    animator->loop = false;
    bool ended = false;
    QObject::connect(animator, &UIImageAnimator::ended, [&] { ended = true; });
    animator->Restart();
    EXPECT_EQ(animator->Sprite(), "a");
    time.Advance(0.195);
    EXPECT_EQ(animator->Sprite(), "a");
    time.Advance(0.01);
    EXPECT_EQ(animator->Sprite(), "b");
    animator->SetCanPlay(false);
    time.Advance(1);
    EXPECT_EQ(animator->Sprite(), "b");
    animator->SetCanPlay(true);
    time.Advance(0.11);
    EXPECT_EQ(animator->Sprite(), "c");
    EXPECT_TRUE(ended);

    animator->loop = true;
    animator->loopDelay = 2;
    animator->Restart();
    time.Advance(0.31);
    EXPECT_EQ(animator->Sprite(), "c");
    time.Advance(1.9);
    EXPECT_EQ(animator->Sprite(), "c");
    time.Advance(0.1);
    EXPECT_EQ(animator->Sprite(), "a");
}

TEST_F(SceneTest, TapFeedbackEndsWhereItBegan) {
    QQuickItem *tab = Add(root);
    tab->setSize({100, 40});
    const auto width = [tab] { return tab->mapRectToScene(tab->boundingRect()).width(); };
    Utils::ScaleTarget(tab);
    time.Advance(0.11);
    EXPECT_NEAR(width(), 95, 1.5);
    Utils::ScaleTarget(tab); // a second tap during the animation
    time.Advance(0.5);
    EXPECT_NEAR(width(), 100, 0.01);
}

TEST(BuildingLevelIcon, GrowsWithTheLevel) {
    using Qorn::GameSwitcher::Game;
    Game &game = GameSwitcherSettings::Instance().ActiveGame;
    const Game before = game;
    for (const auto &[which, level, type, icon] :
         std::initializer_list<std::tuple<Game, int, int, int>>{{Game::Zephyrant, 1, 0, 1},
                                                                {Game::Zephyrant, 5, 0, 2},
                                                                {Game::Zephyrant, 19, 0, 4},
                                                                {Game::Zephyrant, 20, 0, 5},
                                                                {Game::Zephyrant, 30, 0, 6},
                                                                {Game::Pellavine, 25, 1, 6},
                                                                {Game::Ombrelay, 21, 0, 6},
                                                                {Game::Ombrelay, 22, 0, 7},
                                                                {Game::Ombrelay, 25, 1, 8},
                                                                {Game::Ombrelay, 30, 0, 1}}) {
        game = which;
        EXPECT_EQ(Utils::GetBuildingLevelIcon(level, type), icon) << level;
    }
    game = before;
}
