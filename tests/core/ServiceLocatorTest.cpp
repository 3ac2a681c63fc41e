#include "TestMain.h"
#include "core/GameSwitcher.h"
#include "core/ProjectSpecific.h"
#include "core/ServiceLocator.h"
#include "core/Singleton.h"

namespace {

class OneOnly : public Component, public Singleton<OneOnly> {
    void Awake() override { BecomeInstance(); }
};

struct ServiceLocatorTest : GameTest {
    QQuickItem scene;
    ServiceLocator &services = ServiceLocator::Instance();
    ServiceLocatorTest() { services.Clear(); }
};

TEST_F(ServiceLocatorTest, HoldsOneServiceOfATypeAndForgetsDestroyedOnes) {
    auto *first = Component::Create<Component>(&scene), *second = Component::Create<Component>(&scene);
    EXPECT_FALSE(services.Has<Component>());
    EXPECT_THROW(services.Get<Component>(), ServiceLocator::ServiceNotFoundException);
    services.Register(first, false);
    try {
        services.Register(second, false);
        FAIL();
    } catch (const ServiceLocator::ServiceAlreadyRegisteredException &error) {
        EXPECT_STREQ(error.what(), "A service of that name (Component)  has already been registered!");
    }
    services.Register(second, true);
    EXPECT_EQ(services.Get<Component>(), second);
    delete second;
    EXPECT_EQ(services.Get<Component>(), nullptr);
    EXPECT_THROW(ServiceLocator(), ServiceLocator::CannotHaveTwoInstancesException);
}

TEST_F(ServiceLocatorTest, ASecondSingletonGoesAndTheFirstIsFoundAgain) {
    EXPECT_EQ(OneOnly::Instance(), nullptr);
    auto *first = Component::Create<OneOnly>(&scene);
    auto *second = Component::Create<OneOnly>(&scene);
    EXPECT_TRUE(second->IsDestroyed());
    EXPECT_EQ(OneOnly::Instance(), first);
    QCoreApplication::sendPostedEvents(nullptr, QEvent::DeferredDelete);
    EXPECT_EQ(OneOnly::Instance(), first);
    delete first;
    EXPECT_FALSE(OneOnly::HasInstance());
}

TEST_F(ServiceLocatorTest, SiblingGamesHaveTheirOwnDataAndColours) {
    GameSwitcherSettings &settings = GameSwitcherSettings::Instance();
    EXPECT_STREQ(GameSwitcherSettings::KingdomLetter(), "S");
    const QColor zephyrant = Utils::GetProjectColorByKey("Store - Tab Text");
    settings.ActiveGame = Qorn::GameSwitcher::Game::Ombrelay;
    EXPECT_EQ(settings.ActiveGameData().ShortName, "ombrelay");
    EXPECT_NE(Utils::GetProjectColorByKey("Store - Tab Text"), zephyrant);
    EXPECT_EQ(Utils::GetProjectColorByKey("-none-"), QColor(Qt::white));
    settings.ActiveGame = static_cast<Qorn::GameSwitcher::Game>(3);
    EXPECT_THROW(settings.ActiveGameData(), std::out_of_range);
    settings.ActiveGame = Qorn::GameSwitcher::Game::Zephyrant;
}

} // namespace
