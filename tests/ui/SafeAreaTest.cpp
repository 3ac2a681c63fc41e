#include "ui/framework/SafeArea.h"
#include "Fingers.h"
#include "TestMain.h"
#include "app/GameWindow.h"
#include "platform/Device.h"
#include "platform/Scenes.h"
#include "ui/controls/Button.h"
#include "ui/controls/InputField.h"
#include "ui/controls/ScrollList.h"
#include "ui/framework/BackKey.h"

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
    EXPECT_GE(place({600, 960}, {0, 60, 0, 120}).height(), 760) << "which the windows need";
    // In a wide window, the stage is centred, so that covered edges at the sides don't matter.
    EXPECT_EQ(place({1200, 800}, {80, 0, 0, 0}).x(), 0);
    Device::CoveredEdges.Set({});
}

struct KeyboardTest : GameTest {};

TEST_F(KeyboardTest, TheFieldThatIsTypedIntoStaysAboveIt) {
    GameWindow window;
    window.resize(900, 1600);
    window.show();
    QQuickItem scene(Scenes::Stage());
    InputField high(&scene), low(&scene);
    high.setHeight(48);
    low.setY(700);
    low.setHeight(48);
    low.forceActiveFocus();
    Device::KeyboardHeight.Set(600);
    EXPECT_LE(low.mapToScene({0, 48}).y(), 1000);
    high.forceActiveFocus();
    EXPECT_EQ(Scenes::Stage()->y(), 0) << "this one was never covered";
    low.forceActiveFocus();
    Device::KeyboardHeight.Set(0);
    EXPECT_EQ(Scenes::Stage()->y(), 0);

    QQuickFlickable form(&scene);
    form.setHeight(100);
    form.setContentHeight(400);
    InputField hidden(form.contentItem());
    hidden.setY(300);
    hidden.setHeight(48);
    hidden.forceActiveFocus();
    EXPECT_EQ(form.contentY(), 248) << "scrolls to the field";
}

TEST_F(KeyboardTest, EscapeClosesOnlyWhatItWasPressedFor) {
    GameWindow window;
    int times = 0;
    const Subscription closing = BackKey::Intercept([&] { return ++times > 0; });
    const auto send = [&](QEvent::Type type) {
        QKeyEvent event(type, Qt::Key_Escape, {});
        QCoreApplication::sendEvent(&window, &event);
    };
    send(QEvent::KeyRelease); // the press has dropped a half-written Japanese word
    EXPECT_EQ(times, 0);
    send(QEvent::KeyPress);
    send(QEvent::KeyRelease);
    EXPECT_EQ(times, 1);
}

TEST_F(KeyboardTest, WhatIsTappedBesideTheFieldStaysBelowTheFinger) {
    GameWindow window;
    const TouchWatch touches(window);
    window.resize(450, 800);
    window.show();
    QQuickItem scene(Scenes::Stage());
    InputField field(&scene);
    field.setPosition({0, 740});
    field.setSize({350, 48});
    Button send(&scene);
    send.setPosition({360, 740});
    send.setSize({80, 48});
    int sent = 0;
    send.SetButtonActions([&] { ++sent; });
    field.forceActiveFocus();
    Device::KeyboardHeight.Set(300);
    Fingers fingers(window);
    window.grabWindow(); // players see it before they tap
    time.Advance(1);
    fingers.Press(send.mapToScene({40, 24}));
    EXPECT_FALSE(field.hasActiveFocus()) << "which ends the typing";
    Device::KeyboardHeight.Set(0);
    fingers.Release();
    EXPECT_EQ(sent, 1);
    EXPECT_EQ(Scenes::Stage()->y(), 0);
}

} // namespace
