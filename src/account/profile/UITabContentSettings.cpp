#include "account/profile/UITabContentSettings.h"
#include "account/AccountDefinitions.h"
#include "account/AccountDoors.h"
#include "account/AccountEvents.h"
#include "account/AccountManager.h"
#include "account/PlayerAccount.h"
#include "account/profile/ProfileContent.h"
#include "account/services/RateApp.h"
#include "account/settings/UIModalSocialLinks.h"
#include "account/signin/GooglePlayGamesManager.h"
#include "city/City.h"
#include "core/GameSwitcher.h"
#include "core/RemoteConfigManager.h"
#include "events/EventDoors.h"
#include "localization/ScriptLocalization.h"
#include "marches/MarchDoors.h"
#include "net/RequestManager.h"
#include "platform/GameService.h"
#include "store/StoreDefinitions.h"
#include "ui/framework/ScreenManager.h"

namespace Texts = ScriptLocalization;

static const ProfileTabContent content(PlayerProfileTab::Settings, "Client/Account/UITabContentSettings.qml");

namespace {

template<PlayerProfileModal view> void Open() { GameManager::OpenProfile(view); }
template<PlayerProfileModal view, const char *metric> void OpenModal() {
    RequestManager::LogMetric(metric);
    GameManager::OpenProfile(view);
}

constexpr char buffsButton[] = "buffsButton", marchPresetsButton[] = "marchPresetsButton",
               supportButton[] = "supportButton";
constexpr char optionsButton[] = "optionsButton", aboutButton[] = "aboutButton", referralsButton[] = "referralsButton",
               socialLinksButton[] = "socialLinksButton", redeemCoupon[] = "redeemCoupon";

template<void (*door)(), const char *metric> void OpenAndLog() {
    RequestManager::LogMetric(metric);
    door();
}
void OpenSupport() { ScreenManager::Instance()->OpenScreen("Modal - Support"); }

void Rate() { GameManager::ShowRateMyApp(GameManager::RateMyAppTrigger::MoreMenu, 0); }
bool MayRate() {
    using namespace GameManager;
    return Game::Account.shouldShowRateMyApp
           && GetRateMyAppVersion(RateMyAppTrigger::MoreMenu, 0) != RateMyAppVersion::DoNotShow;
}

bool HasGameService() { // one with its own screens
    return GameManager::isSocialAuthenticated() && GameService::AchievementsRequested.HasSubscribers();
}

std::int64_t Unsecured() { return !AccountManager::IsLoggedIn(); }

using enum PlayerProfileModal;
const MenuDoor doors[] = {
    {"profile_menu_account", Texts::ProfileAccount, Open<Account>, Unsecured},
    {"profile_menu_options", Texts::GameOptionsMenu, OpenModal<Options, optionsButton>},
    {"profile_menu_rankings", Texts::Rankings, EventDoors::OpenPlayerRankings},
    {"profile_menu_buffs", Texts::Bonuses, OpenAndLog<AccountDoors::OpenBonuses, buffsButton>},
    {"profile_menu_presets", Texts::ResearchMarchPreset, OpenAndLog<MarchDoors::OpenPresets, marchPresetsButton>},
    {"profile_menu_referral", Texts::InviteFriends, OpenModal<Referral, referralsButton>},
    {"profile_menu_social", Texts::ProfileSocialLinks, OpenModal<SocialLinks, socialLinksButton>,
     GameManager::SocialLinksToCollect, [] { return !GameManager::socialLinks.empty(); }},
    {"profile_menu_coupon", Texts::RedeemCode, OpenModal<RedeemCoupon, redeemCoupon>, nullptr,
     [] { return GameSwitcherSettings::IsZeph() && RemoteConfigManager::RedeemCoupon && !Game::AreCouponsHidden; }},
    {"achievements", Texts::Achievements, GameManager::ShowAchievementsUI, nullptr, HasGameService},
    {"leaderboards", Texts::Leaderboards, GameManager::ShowLeaderboardUI, nullptr, HasGameService},
    {"profile_menu_support", Texts::ScreenSupportTitle, OpenAndLog<OpenSupport, supportButton>},
    {"profile_menu_rate", Texts::RateMyAppRate, Rate, nullptr, MayRate},
    {"profile_menu_about", Texts::ProfileAbout, OpenModal<About, aboutButton>},
};

} // namespace

std::span<const MenuDoor> UITabContentSettings::Doors() { return doors; }

void UITabContentSettings::OnEnable() {
    ReturnToStart(*_scroller);
    _webShopToken->setVisible(RemoteConfigManager::WebShopEnabled);
    KeepFresh([this] { ShowDoors(*_doors, doors); }, GameManager::OnAccountUpdate, GameManager::UpdateSocialLinks,
              GameManager::OnRefreshCity);
}

#include "moc_UITabContentSettings.cpp"
