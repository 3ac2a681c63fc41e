#include "TestMain.h"
#include "app/GameWindow.h"
#include "platform/Device.h"
#include "platform/Scenes.h"
#include "ui/framework/SafeArea.h"

namespace {

TEST(SafeAreaTest, KeepsClearOfNotchesAtEveryScale) {
    GameWindow window;
    QQuickItem scene(Scenes::Stage());
    auto *area = Component::Create<SafeArea>(&scene);
    const auto place = [&](QSize size, QMargins covered) {
        window.resize(size);
        QCoreApplication::processEvents();
        Device::CoveredEdges.Set(covered);
        return QRectF(area->position(), area->size());
    };
    EXPECT_EQ(place({900, 1950}, {0, 100, 0, 60}), QRectF(0, 50, 450, 895));
    EXPECT_EQ(place({450, 800}, {}), QRectF(0, 0, 450, 800));
    // The stage stands in the middle of a wide window, where nothing at its sides is in the way.
    EXPECT_EQ(place({1200, 800}, {80, 0, 0, 0}).x(), 0);
    Device::CoveredEdges.Set({});
}

} // namespace
