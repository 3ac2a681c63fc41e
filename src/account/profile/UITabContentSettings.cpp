#include "account/profile/UITabContentSettings.h"
#include "account/AccountDefinitions.h"
#include "account/settings/UIModalSocialLinks.h"
#include "account/AccountManager.h"
#include "account/profile/ProfileContent.h"
#include "account/services/RateApp.h"
#include "core/GameManager.h"
#include "core/MetricsManager.h"
#include "core/RemoteConfigManager.h"
#include "core/utils/Constants.h"
#include "localization/ScriptLocalization.h"
#include "ui/framework/ScreenManager.h"

namespace Texts = ScriptLocalization;

static const ProfileTabContent content(PlayerProfileTab::Settings, "Client/Account/UITabContentSettings.qml");

namespace {

template<PlayerProfileModal view> void Open() { GameManager::OpenProfile(view); }
template<PlayerProfileModal view, const char *metric> void OpenModal() {
    MetricsManager::LogEvent(metric);
    GameManager::OpenProfile(view);
}

constexpr char buffsButton[] = "buffsButton", marchPresetsButton[] = "marchPresetsButton",
               rankingsButton[] = "rankingsButton", supportButton[] = "supportButton", support[] = "Modal - Support";
constexpr char optionsButton[] = "optionsButton", aboutButton[] = "aboutButton", referralsButton[] = "referralsButton",
               socialLinksButton[] = "socialLinksButton", redeemCoupon[] = "redeemCoupon";

template<const char *screen, const char *metric> void OpenScreen() {
    MetricsManager::LogEvent(metric);
    ScreenManager::Instance()->OpenScreen(screen, false);
}

void Rate() { GameManager::ShowRateMyApp(GameManager::RateMyAppTrigger::MoreMenu, 0); }
bool MayRate() {
    using namespace GameManager;
    return shouldShowRateMyApp && GetRateMyAppVersion(RateMyAppTrigger::MoreMenu, 0) != RateMyAppVersion::DoNotShow;
}

std::int64_t Unsecured() { return !AccountManager::IsLoggedIn(); }

using enum PlayerProfileModal;
const MenuDoor doors[] = {
    {"profile_menu_account", Texts::ProfileAccount, Open<Account>, Unsecured},
    {"profile_menu_options", Texts::GameOptionsMenu, OpenModal<Options, optionsButton>},
    {"profile_menu_rankings", Texts::Rankings, OpenScreen<Constants::MODAL_RANKINGS, rankingsButton>},
    {"profile_menu_buffs", Texts::Bonuses, OpenScreen<Constants::MODAL_PLAYER_BUFFS, buffsButton>},
    {"profile_menu_presets", Texts::ResearchMarchPreset,
     OpenScreen<Constants::MODAL_MARCH_PRESETS, marchPresetsButton>},
    {"profile_menu_referral", Texts::InviteFriends, OpenModal<Referral, referralsButton>},
    {"profile_menu_social", Texts::ProfileSocialLinks, OpenModal<SocialLinks, socialLinksButton>,
     GameManager::SocialLinksToCollect},
    {"profile_menu_coupon", Texts::RedeemCode, OpenModal<RedeemCoupon, redeemCoupon>, nullptr,
     [] { return RemoteConfigManager::RedeemCoupon; }},
    {"profile_menu_support", Texts::ScreenSupportTitle, OpenScreen<support, supportButton>},
    {"profile_menu_rate", Texts::RateMyAppRate, Rate, nullptr, MayRate},
    {"profile_menu_about", Texts::ProfileAbout, OpenModal<About, aboutButton>},
};

} // namespace

std::span<const MenuDoor> UITabContentSettings::Doors() { return doors; }

void UITabContentSettings::OnEnable() {
    ReturnToStart(*_scroller);
    _webShopToken->setVisible(RemoteConfigManager::WebShopEnabled);
    KeepFresh([this] { ShowDoors(*_doors, doors); }, GameManager::OnAccountUpdate, GameManager::UpdateSocialLinks);
}

#include "moc_UITabContentSettings.cpp"
