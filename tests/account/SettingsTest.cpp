#include "GameScene.h"
#include "account/AccountDefinitions.h"
#include "account/AccountDoors.h"
#include "account/PlayerAccount.h"
#include "account/PushSettings.h"
#include "account/UIModalUserMenu.h"
#include "account/profile/PlayerProfileSection.h"
#include "account/profile/UIModalPlayerAvatar.h"
#include "account/profile/UIModalPlayerProfile.h"
#include "account/profile/UIPlayerHeader.h"
#include "account/profile/UIPlayerProfileDescription.h"
#include "account/profile/UITabContentCommandersLineUp.h"
#include "account/profile/UIWindowPlayerProfile.h"
#include "account/settings/UIModalGameOptions.h"
#include "account/settings/UIModalPushSettings.h"
#include "account/settings/UIModalRedeemCoupon.h"
#include "account/settings/UIModalReferral.h"
#include "account/settings/UIModalSocialLinks.h"
#include "account/side/SideChoice.h"
#include "core/RemoteConfigManager.h"
#include "core/device/SoundManager.h"
#include "platform/Sharing.h"
#include "state/Game.h"
#include "state/Resource.h"
#include "state/User.h"
#include "ui/framework/ScreenManager.h"
#include "ui/notices/UIWindowGeneralPopup.h"

namespace {

struct SettingsTest : GameScene {
    SettingsTest() { EnterGame(); }
    template<class View> View *Open(PlayerProfileModal kind) {
        GameManager::OpenProfile(kind);
        PassUntil([] { return Component::FindFirst<View>() != nullptr; });
        time.Advance(1);
        return Component::FindFirst<View>();
    }
};

TEST_F(SettingsTest, TheWayBackLeadsThroughTheProfileToTheLeafThatWasOpen) {
    ScreenManager *screens = ScreenManager::Instance();
    auto *profile = Open<PlayerProfileSection>(PlayerProfileModal::Profile);
    ASSERT_TRUE(profile);
    profile->_toggleGroup->choose(4);
    ASSERT_TRUE(Open<UIModalGameOptions>(PlayerProfileModal::Options));
    for (Component *part : Component::All())
        if (auto *row = qobject_cast<UIComponentOptionsToggle *>(part); row && row->_title->text() == "Music")
            Tap(row->_toggle);
    EXPECT_TRUE(SoundManager::IsGameMusicOn()); // tests begin with the sound off
    EXPECT_FALSE(SoundManager::IsGameSFXOn());
    ASSERT_TRUE(Open<UIModalPushSettings>(PlayerProfileModal::PushNotifications));
    for (int i = 0; i < 2; ++i, time.Advance(1)) screens->GoBack();
    EXPECT_TRUE(profile->isVisible());
    EXPECT_EQ(profile->_toggleGroup->Current(), 4);
}

TEST_F(SettingsTest, EachProfileKeepsWhomItShows) {
    ScreenManager *screens = ScreenManager::Instance();
    const auto shown = [&] {
        time.Advance(2);
        const auto *header = screens->Current ? screens->Current->findChild<UIPlayerHeader *>() : nullptr;
        return header && header->isVisible() ? header->_name->text() : QString();
    };
    UIWindowPlayerProfile::Open(4712);
    const QString first = shown();
    UIWindowPlayerProfile::Open(4713);
    const QString second = shown();
    EXPECT_FALSE(first.isEmpty() || second.isEmpty() || first == second) << first.toStdString();
    screens->GoBack();
    EXPECT_EQ(shown(), first);
    screens->GoBack();
    EXPECT_EQ(shown(), "");

    for (const char *answer : {R"({"code":500})", R"({"code":200,"msg":{"power":1e30}})"}) {
        server.AnswerOnce("city.profileHandler.getPublicProfile", answer);
        UIWindowPlayerProfile::Open(4713);
        EXPECT_EQ(shown(), "") << answer;
        Tap(screens->Current->findChild<UILoadingNote *>()->_againButton);
        EXPECT_EQ(shown(), second) << answer;
    }
    const auto openMenu = [](int id) { AccountDoors::OpenUserMenu(id); };
    for (void (*open)(int) : {&UIWindowPlayerProfile::Open, +openMenu})
        for (const bool hasProfiles : {false, true}) {
            RemoteConfigManager::PlayerProfileEnabled = hasProfiles;
            open(99999);
            time.Advance(2);
            EXPECT_EQ(screens->Current->findChild<UILoadingNote *>()->shown(), UILoadingNote::Nothing)
                << "there is no such player";
        }
}

TEST_F(SettingsTest, NothingLeadsToAnAllianceOfWhichOnlyTheAcronymIsKnown) {
    UserMenuData kim;
    kim.UserId = 4713;
    kim.UserName = "Kim";
    kim.AllianceAcronym = "SUN";
    AccountDoors::OpenUserMenu(kim);
    time.Advance(1);
    const UIComponentModalInfo &alliance = *Component::FindFirst<UIModalPlayerProfile>()->_alliance;
    EXPECT_EQ(alliance._amount->text().trimmed(), "<SUN>");
    EXPECT_FALSE(alliance._button->isVisible());
    RemoteConfigManager::PlayerProfileEnabled = false;
    AccountDoors::OpenUserMenu(kim);
    time.Advance(1);
    EXPECT_FALSE(Component::FindFirst<UIModalUserMenu>()->_openAllianceProfile->isVisible());
}

TEST_F(SettingsTest, ChangedNotificationsAreSavedSoon) {
    ASSERT_TRUE(Open<UIModalPushSettings>(PlayerProfileModal::PushNotifications));
    Component::FindFirst<UIExpandablePushCategory>()->childItems().first()->setProperty("expanded", true);
    PassUntil([] { return Component::FindFirst<UIPushSettingsItem>() != nullptr; });
    TabsControl &choice = *Component::FindFirst<UIPushSettingsItem>()->_choice;
    const auto choose = [&](PushSettingsItem::Sound sound) {
        choice.choose(static_cast<int>(sound));
        time.Advance(2);
        return static_cast<PushSettingsItem::Sound>(choice.Current());
    };
    using enum PushSettingsItem::Sound;
    EXPECT_EQ(choose(TextOnly), TextOnly);
    EXPECT_EQ(Sent("city.cityHandler.changePushNotificationSettings"),
              R"({"pushNotificationSettings":{"8":"textOnly"}})");
    server.AnswerOnce("city.cityHandler.changePushNotificationSettings", R"({"code":500,"msg":{}})");
    EXPECT_EQ(choose(Off), TextOnly) << "refused";
    EXPECT_EQ(choose(Off), Off);

    choice.choose(static_cast<int>(On));
    server.Drop();
    ASSERT_TRUE(PassUntil([] { return !Game::GameLoaded; }));
    ASSERT_TRUE(PassUntil([] { return Game::GameLoaded; }));
    time.Advance(2);
    EXPECT_EQ(Sent("city.cityHandler.changePushNotificationSettings"), R"({"pushNotificationSettings":{"8":"on"}})")
        << "chosen just before the connection was lost";
    EXPECT_EQ(Game::PushSettings.front().Value, On);

    // Changed back while the servers are silent. Then the connection is lost again before they confirm it.
    server.connector.silent = true;
    for (const PushSettingsItem::Sound sound : {Off, TextOnly}) {
        Game::PushSettings.front().UpdateValue(sound);
        time.Advance(2);
    }
    ASSERT_TRUE(PassUntil([] { return !Game::GameLoaded; }));
    server.connector.silent = false;
    server.AnswerOnce("city.cityHandler.changePushNotificationSettings", [this](Node) {
        server.Drop();
        return std::string();
    });
    for (int session = 0; session < 2; ++session) {
        ASSERT_TRUE(PassUntil([] { return Game::GameLoaded; }));
        time.Advance(2);
        ASSERT_TRUE(session == 1 || PassUntil([] { return !Game::GameLoaded; }));
    }
    EXPECT_EQ(server.world.pushSettings["8"], "textOnly");
    EXPECT_EQ(Game::PushSettings.front().Value, TextOnly);
}

TEST_F(SettingsTest, ANewPortraitLeadsBackToTheProfileButNobodyWhoHasLeftIt) {
    for (const bool leaves : {false, true}) {
        const auto *panel = Open<UIModalPlayerAvatar>(PlayerProfileModal::PlayerAvatar);
        ASSERT_TRUE(panel);
        panel->_scroller->forceLayout(); // needed, as nothing is drawn here
        auto *tile = qobject_cast<Button *>(panel->_scroller->itemAtIndex(leaves ? 1 : 2));
        ASSERT_TRUE(tile);
        tile->Click();
        if (leaves) ScreenManager::Instance()->HideAll();
        time.Advance(2);
        EXPECT_EQ(static_cast<int>(Game::m_User->Avatar), leaves ? 2 : 3);
        EXPECT_FALSE(Component::FindFirst<UIModalPlayerAvatar>());
        EXPECT_EQ(ScreenManager::Instance()->Current == nullptr, leaves);
    }
}

TEST_F(SettingsTest, ADescriptionBeingTypedOutlivesALookAtAnotherTab) {
    auto *profile = Open<PlayerProfileSection>(PlayerProfileModal::Profile);
    auto *description = Component::FindFirst<UIPlayerProfileDescription>();
    ASSERT_TRUE(profile && description);
    const auto lookAtAnotherTab = [&] {
        for (const int tab : {2, 0}) {
            profile->_toggleGroup->choose(tab);
            time.Advance(1);
        }
    };
    Tap(description->_editButton);
    description->_inputField->setText("Trade, don't");
    lookAtAnotherTab();
    Tap(description->_editButton);
    EXPECT_EQ(description->_inputField->text(), "Trade, don't");
    description->_inputField->setText("Trade, don't raid.");
    description->_saveButton->Click();
    lookAtAnotherTab(); // before the reply
    EXPECT_EQ(description->_description->text(), "Trade, don't raid.");
    Tap(description->_editButton);
    description->_inputField->setText("Or else");
    ScreenManager::Instance()->HideAll();
    time.Advance(1);
    Open<PlayerProfileSection>(PlayerProfileModal::Profile);
    Tap(description->_editButton);
    EXPECT_EQ(description->_inputField->text(), "Trade, don't raid.") << "the player has given it up";
    description->_inputField->setText("Or else");
    profile->_toggleGroup->choose(2);
    time.Advance(1);
    ScreenManager::Instance()->Hide();
    time.Advance(1);
    Open<PlayerProfileSection>(PlayerProfileModal::Profile);
    Tap(description->_editButton);
    EXPECT_EQ(description->_inputField->text(), "Trade, don't raid.") << "the same from another tab";
}

TEST_F(SettingsTest, ACommanderChosenWhileTheLineUpIsSavedStays) {
    Open<PlayerProfileSection>(PlayerProfileModal::Profile)->_toggleGroup->choose(3);
    time.Advance(1);
    auto *lineUp = Component::FindFirst<UITabContentCommandersLineUp>();
    ASSERT_TRUE(lineUp);
    const auto tapFirst = [lineUp] {
        lineUp->_commandersPopup->forceLayout(); // needed, as nothing is drawn here
        qobject_cast<Button *>(lineUp->_commandersPopup->itemAtIndex(0))->Click();
    };
    Tap(lineUp->_actionButton);
    tapFirst(); // takes the commander out
    Tap(lineUp->_actionButton);
    server.connector.delay = 2;
    Component::FindFirst<UIWindowGeneralPopup>()->okButton->Click();
    time.Advance(1);
    tapFirst();
    time.Advance(5);
    EXPECT_TRUE(lineUp->_cancelButton->isVisible()) << "the player goes on";
    Tap(lineUp->_actionButton);
    time.Advance(5);
    EXPECT_FALSE(lineUp->_cancelButton->isVisible());
    const Node saved(server.Received("city.profileHandler.changeFavoritesCommanders").back());
    EXPECT_EQ(saved["commanders"].Members().size(), 3u);
    Tap(lineUp->_actionButton);
    auto *place = qobject_cast<UILineUpCommander *>(lineUp->_commanderSlots->itemAt(1));
    Tap(place->_portrait);
    EXPECT_TRUE(place->_empty->isVisible()) << "a tap on the portrait takes the commander out, too";
}

TEST_F(SettingsTest, AnotherTapDoesNotChangeTheSideBackBeforeItIsKnown) {
    AccountDoors::ChooseSide();
    time.Advance(1);
    const auto *modal = Component::FindFirst<UIModalChoosePlayerSide>();
    ASSERT_TRUE(modal);
    const UIItemAction &action = *modal->changeSideItem;
    server.AnswerOnce("city.cityHandler.useItem", R"({"code":200,"msg":{}})"); // the push comes later
    Tap(action._useButton->isVisible() ? action._useButton : action._getAndUseButton);
    EXPECT_FALSE(modal->isVisible());
}

TEST_F(SettingsTest, NobodyBuysAnItemWhileTheLastOneIsBeingUsed) {
    AccountDoors::ChooseSide();
    time.Advance(1);
    const UIItemAction &action = *Component::FindFirst<UIModalChoosePlayerSide>()->changeSideItem;
    server.AnswerOnce("city.cityHandler.useItem", ""); // the reply comes later than the push
    Tap(action._useButton);
    const Node sent(server.Received("city.cityHandler.useItem").back());
    server.Push("onRefreshItems", {{"items", {{ConvertJson::ToString(sent["id"]).toStdString(), 0}}}});
    time.Advance(0.1);
    EXPECT_TRUE(action._getAndUseButton->isVisible());
    EXPECT_TRUE(action._getAndUseButton->loading());
}

TEST_F(SettingsTest, CodesAreSentOnlyInTheirFormAndRefusalsAreTranslated) {
    const std::pair<const char *, bool> codes[] = {{"", false},           {"ab", false},   {"abc", true},
                                                   {" abc", false},       {"abc ", false}, {"ABCDEFGHIJ", true},
                                                   {"ABCDEFGHIJK", false}};
    for (const auto &[code, isRight] : codes) EXPECT_EQ(UIModalRedeemCoupon::IsCouponFormatOk(code), isRight) << code;
    EXPECT_NE(UIModalRedeemCoupon::GetLocalizedCodeError("Already redeemed"), "Already redeemed");
    EXPECT_EQ(UIModalRedeemCoupon::GetLocalizedCodeError("already redeemed"), "already redeemed");
}

TEST_F(SettingsTest, ACodeTypedDuringTheCheckOfTheLastOneIsKept) {
    auto *panel = Open<UIModalRedeemCoupon>(PlayerProfileModal::RedeemCoupon);
    for (const char *checked : {"WRONG", "OAK2024"}) {
        panel->_codeInputField->setText(checked);
        panel->_validateButton->Click();
        panel->_codeInputField->setText("NEXT");
        time.Advance(1);
        EXPECT_EQ(panel->_codeInputField->text(), "NEXT");
        EXPECT_FALSE(panel->_validateButton->dimmed()) << "nobody has refused it";
    }
}

TEST_F(SettingsTest, AFriendsCodeIsTakenOnceAndTheOwnOneNever) {
    auto *panel = Open<UIModalReferral>(PlayerProfileModal::Referral);
    ASSERT_TRUE(panel);
    EXPECT_TRUE(panel->_verifyButton->dimmed());
    panel->_verifyReferralId->setText(Game::Account.ReferralCode);
    Tap(panel->_verifyButton);
    EXPECT_TRUE(panel->_verifyReferralId->wrong());
    EXPECT_FALSE(Game::Account.ReferrerDetails);
    panel->_verifyButton->Click();
    panel->_verifyReferralId->setText("ELM34");
    time.Advance(1);
    EXPECT_FALSE(panel->_verifyReferralId->wrong()) << "it was the last one";
    const std::uint32_t gold = Game::Wallet.m_GoldAmount;
    panel->_verifyButton->Click();
    ScreenManager::Instance()->HideAll(); // before the reply
    time.Advance(1);
    EXPECT_EQ(Game::Wallet.m_GoldAmount, gold + 1000) << "as the panel has promised";
    panel = Open<UIModalReferral>(PlayerProfileModal::Referral);
    EXPECT_TRUE(Game::Account.ReferrerDetails);
    EXPECT_TRUE(panel->_referrerListing->isVisible());
    EXPECT_FALSE(panel->_verifyFriendReferIdObject->isVisible());
}

TEST_F(SettingsTest, AnInvitationGoesOutInTheDevicesOwnWay) {
    QString shared;
    const Subscription device = Sharing::Requested.Subscribe([&](const QString &text) { shared = text; });
    Tap(Open<UIModalReferral>(PlayerProfileModal::Referral)->_shareButton);
    EXPECT_TRUE(shared.contains(Game::Account.ReferralCode)) << shared.toStdString();
}

TEST_F(SettingsTest, APageBringsItsGoldOnceAndNoneWhenRefused) {
    ASSERT_FALSE(GameManager::socialLinks.empty());
    const SocialLink &link = GameManager::socialLinks.front();
    server.AnswerOnce("city.trackingHandler.socialLink", R"({"code":403,"msg":{}})");
    for (const bool isCollected : {false, true}) {
        StartRoutine(GameManager::ClaimSocialLinkReward(link.SocialKey, 50));
        time.Advance(1);
        EXPECT_EQ(link.IsCollected, isCollected);
    }
}

} // namespace
