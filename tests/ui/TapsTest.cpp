#include "GameScene.h"
#include "city/scene/CityGuides.h"
#include "map/KingdomTile.h"
#include "map/MapDoors.h"
#include "platform/SceneItems.h"
#include "platform/Scenes.h"
#include "state/Game.h"
#include "state/User.h"
#include "ui/controls/Button.h"
#include "ui/framework/BackKey.h"
#include "ui/framework/GameViews.h"
#include "ui/framework/ScreenManager.h"
#include <QCoreApplication>
#include <random>

namespace {

void FindButtons(QQuickItem *root, std::vector<Button *> &found) {
    if (!root->isVisible() || !root->isEnabled() || SceneItems::IsCulled(*root)) return; // a list keeps rows in reserve
    if (auto *button = qobject_cast<Button *>(root)) found.push_back(button);
    for (QQuickItem *child : root->childItems()) FindButtons(child, found);
}

// A child with the phone: it taps whatever it finds, and the game goes on.
struct TapsTest : GameScene {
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

  private:
    std::mt19937 random_{7};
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
            ASSERT_TRUE(error.endsWith("UserCancelled")) << error.toStdString() << " after tap " << tap << ", "
                                                         << deed.toStdString() << " in " << screen.toStdString();
    }
}

} // namespace
