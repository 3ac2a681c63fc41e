#include "GameScene.h"
#include "city/scene/CityGuides.h"
#include "items/ItemsHandler.h"
#include "map/KingdomTile.h"
#include "map/MapDoors.h"
#include "platform/SceneItems.h"
#include "platform/Scenes.h"
#include "practice/Belongings.h"
#include "practice/Routes.h"
#include "research/PlayerResearch.h"
#include "state/Game.h"
#include "state/User.h"
#include "ui/controls/Button.h"
#include "ui/framework/BackKey.h"
#include "ui/framework/GameViews.h"
#include "ui/framework/InputBlocker.h"
#include "ui/framework/ScreenManager.h"
#include <QCoreApplication>
#include <QMouseEvent>
#include <QQuickWindow>
#include <random>

namespace {

void FindButtons(QQuickItem *root, std::vector<Button *> &found) {
    if (!root->isVisible() || !root->isEnabled() || SceneItems::IsCulled(*root)) return; // a list keeps rows in reserve
    if (auto *button = qobject_cast<Button *>(root)) found.push_back(button);
    for (QQuickItem *child : root->childItems()) FindButtons(child, found);
}

// A child with the phone: it taps whatever it finds, and the game goes on, though the servers refuse some of it and
// don't answer to everything.
struct TapsTest : GameScene {
    TapsTest() {
        for (const std::string_view route : practice::Routes::Names())
            if (route.starts_with("city.") && !route.ends_with("nitGame"))
                server.AnswerAlways(route, [this, route](Node body) -> std::string {
                    const int mood = isServerMoody ? Any(20) : 20;
                    if (mood == 0) return "";
                    return mood < 3 ? R"({"code":500,"msg":{}})"
                                    : ToText(practice::Routes::Find(route)->answer(server, body));
                });
    }

    int Any(std::size_t count) { return static_cast<int>(random_() % count); }

    // What was done, for whoever looks for a fault.
    QString DoAnything() {
        ScreenManager &screens = *ScreenManager::Instance();
        if (!screens.Current && Any(10) == 0) {
            const int building = Any(24);
            GameManager::OpenBuilding(building);
            return QString("building %1").arg(building);
        }
        if (!screens.Current && Any(20) == 0) {
            if (GameManager::IsCityViewActive()) {
                GameManager::OpenKingdomView();
                return "kingdom";
            }
            const QPoint place(Game::m_User->X + Any(24) - 12, Game::m_User->Y + Any(24) - 12);
            MapDoors::OpenTile(WorldTile(place));
            return QString("place %1,%2").arg(place.x()).arg(place.y());
        }
        std::vector<Button *> buttons;
        FindButtons(screens.Current ? screens.Current : Scenes::Stage(), buttons);
        if (buttons.empty() || Any(8) == 0) {
            BackKey::Press();
            return "back";
        }
        Button *button = buttons[static_cast<std::size_t>(Any(buttons.size()))];
        const QString name = QString("%1 [%2]").arg(button->text(), button->icon());
        button->Click();
        return name;
    }

    bool isServerMoody = true;

  private:
    // With another SEED in the environment it taps elsewhere.
    std::mt19937 random_{static_cast<unsigned>(qEnvironmentVariableIntValue("SEED"))};
};

TEST_F(TapsTest, NothingThatIsTappedStopsTheGame) {
    EnterGame();
    const auto before = ReportedErrors().size();
    for (int tap = 0; tap < 1000; ++tap) {
        const QString screen =
            ScreenManager::Instance()->Current ? ScreenManager::Instance()->Current->objectName() : "";
        const QString deed = DoAnything();
        for (int frame = 0; frame < 16; ++frame) {
            time.Advance(0.05);
            QCoreApplication::processEvents();
            QCoreApplication::sendPostedEvents(nullptr, QEvent::DeferredDelete);
        }
        for (const QString &error : ReportedErrors().mid(before))
            ASSERT_TRUE(error.endsWith("UserCancelled") || error.startsWith("help error"))
                << error.toStdString() << " after tap " << tap << ", " << deed.toStdString() << " in "
                << screen.toStdString();
    }
    isServerMoody = false;
    time.Advance(60);
    EXPECT_FALSE(ServiceLocator::Instance().Get<InputBlocker>()->isVisible()) << "no cover stays for ever";
    EXPECT_EQ(GameManager::BottomLoaders, 0) << "nor does the ring below";
    // Whatever was bought, used and won: both sides have counted it alike.
    EXPECT_EQ(Game::m_GoldAmount, static_cast<std::uint32_t>(practice::Gold(server)));
    EXPECT_EQ(Game::m_User->Power, ConvertJson::ToInt64(server.world.user["power"]));
    TroopsData troops;
    troops.Read(server.world.events["onRefreshTroops"].at("troops"));
    EXPECT_EQ(Game::UserTroops.Value().totalTroopsCount, troops.totalTroopsCount);
    for (const auto &[item, count] : Node(server.world.player["items"]).Members())
        EXPECT_EQ(Game::m_Items.GetItemsNoOwned(ConvertJson::KeyTo<int>(item)), ConvertJson::ToInt32(count)) << item;
}

// Below the X of a window lies that of the one behind it, and below all of them the way to the store.
TEST_F(TapsTest, ASecondTapReachesNothingBehindWhatTheFirstOneClosed) {
    QQuickWindow window;
    window.resize(450, 800);
    Scenes::Stage()->setParentItem(window.contentItem());
    isServerMoody = false;
    EnterGame();
    const ScreenManager &screens = *ScreenManager::Instance();
    const auto tapTwice = [&](double pause) {
        const QQuickItem &x = *screens.Current->cancelSelection;
        const QPointF place = x.mapToScene(x.boundingRect().center());
        for (const double before : {0., pause}) {
            time.Advance(before);
            for (const QEvent::Type type : {QEvent::MouseButtonPress, QEvent::MouseButtonRelease}) {
                QMouseEvent touch(type, place, place, Qt::LeftButton, Qt::LeftButton, {});
                QCoreApplication::sendEvent(&window, &touch);
            }
        }
        time.Advance(1);
    };
    for (const double pause : {0.08, 0.2, 0.4}) {
        for (const char *name : {"Modal - Support", "Inventory"}) {
            ScreenManager::Instance()->OpenScreen(name);
            time.Advance(1);
        }
        tapTwice(pause);
        ASSERT_TRUE(screens.Current) << pause;
        EXPECT_EQ(screens.Current->objectName(), "Modal - Support") << pause;
        tapTwice(pause);
        EXPECT_FALSE(screens.Current) << pause;
    }
}

} // namespace
