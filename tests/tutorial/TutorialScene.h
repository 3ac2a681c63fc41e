// Simulates a player who follows a tutorial.
#pragma once
#include "GameScene.h"
#include "account/side/SideChoice.h"
#include "city/scene/CityView.h"
#include "map/MapDoors.h"
#include "map/scene/KingdomGridHandler.h"
#include "platform/Preferences.h"
#include "state/GameTutorial.h"
#include "tutorial/TutorialManager.h"
#include "ui/controls/ScrollList.h"
#include "ui/controls/Taps.h"
#include "ui/framework/ScreenManager.h"

// Lists lay themselves out only in a QQuickWindow.
inline void LayOutLists(QQuickItem &parent) {
    if (!parent.isVisible()) return;
    if (auto *list = qobject_cast<QQuickItemView *>(&parent)) list->forceLayout();
    for (QQuickItem *child : parent.childItems()) LayOutLists(*child);
}

struct TutorialScene : GameScene {
    void EnterAsBeginner() {
        server.world.BecomeNewPlayer();
        Preferences::Plain().Set("finished_tutorial_intro", 1); // the opening is over
        EnterGame();
        const auto *choice = Component::FindFirst<UIModalChoosePlayerSideFullscreen>();
        ASSERT_TRUE(choice);
        Tap(choice->sides->southSideButton);
    }
    // Taps once where the tutorial's hand points.
    void Follow() {
        const TutorialManager *tutorial = TutorialManager::Instance();
        ASSERT_TRUE(PassUntil([&] {
            LayOutLists(*ScreenManager::Instance());
            return tutorial->CanTap() || !GameTutorial::IsActive;
        }));
        if (!GameTutorial::IsActive) return;
        QQuickItem *item = tutorial->TargetItem();
        if (auto *button = qobject_cast<Button *>(item)) {
            button->Click();
        } else if (auto *map = qobject_cast<KingdomGridHandler *>(item)) {
            MapDoors::OpenTile(*map->TileAt(tutorial->Target().center()));
        } else if (item) {
            CityPlace *place = CityView::Instance()->PlaceAt(tutorial->Target().topLeft());
            ASSERT_EQ(place, item) << "all that the shade leaves free is meant for it";
            place->OnTileClick();
        } else {
            time.Advance(0.3); // to see the words
            TapBeside();
        }
        time.Advance(1);
    }
    void TapBeside() {
        Taps::OnTouch({});
        QMouseEvent release(QEvent::MouseButtonRelease, {}, {}, Qt::LeftButton, Qt::NoButton, Qt::NoModifier);
        QCoreApplication::sendEvent(TutorialManager::Instance(), &release);
    }
    void FollowUntil(const std::function<bool()> &reached) {
        for (int taps = 0; taps < 40 && !reached(); ++taps) Follow();
        ASSERT_TRUE(reached());
    }
};
