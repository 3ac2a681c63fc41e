#include "account/services/UIModalRateApp.h"
#include "account/AccountEvents.h"
#include "account/Links.h"
#include "account/PlayerAccount.h"
#include "core/GameSwitcher.h"
#include "core/MetricsManager.h"
#include "core/utils/Constants.h"
#include "localization/Format.h"
#include "localization/ScriptLocalization.h"
#include "net/RequestManager.h"
#include "platform/AppReview.h"
#include "platform/Preferences.h"
#include "state/Game.h"
#include "state/User.h"
#include "ui/framework/ScreenManager.h"

using namespace GameManager;
namespace Texts = ScriptLocalization;

static const ScreenAsset assets[] = {{UIModalRateApp::name, "Client/Account/UIModalRateApp.qml"},
                                     {UIModalRateAppClaimReward::name, "Client/Account/UIModalRateAppClaimReward.qml"}};

namespace {

QString RewardText() { return Utils::FormatGold(Constants::RATE_APP_GIFT_VALUE); }

void PromiseGift() {
    if (!Game::Account.shouldShowRateMyAppGift) return;
    Preferences::Plain().Set(rateMyAppRewardKey, "true");
    Preferences::Plain().Save();
}

} // namespace

UIModalRateApp::Variant UIModalRateApp::VariantOf(RateMyAppVersion version) {
    using enum RateMyAppVersion;
    switch (version) {
    case StoreIntrusiveText:
        return {false, true, false};
    case StoreIntrusiveButton:
        return {false, true, true};
    case InAppDefault:
        return {true, false, false};
    case InAppIntrusiveText:
        return {true, true, false};
    case InAppIntrusiveButton:
        return {true, true, true};
    default:
        return {false, false, false};
    }
}

void UIModalRateApp::SetTrigger(RateMyAppTrigger from, int level, RateMyAppVersion version) {
    static constexpr const char *names[] = {"MoreMenu", "CastleLevel", "ReadFirstMonsterLevel", "ReadFirstEventPrize"};
    trigger_ = names[static_cast<int>(from)] + (level ? std::to_string(level) : "");
    variant_ = VariantOf(version);
}

void UIModalRateApp::Awake() {
    _rateButton->SetButtonActions([this] { Rate(); });
    _criticiseButton->SetButtonActions([this] { Criticise(); });
    _maybeLaterButton->SetButtonActions([this] { Answer("DEFER_RATE_APP", "LATER"); });
}

void UIModalRateApp::OnShow() {
    RateMyAppActive = true;
    if (variant_.isInApp) AppReview::PrepareRequested();
    const bool showsGift = variant_.hasGift && Game::Account.shouldShowRateMyAppGift;
    const auto withAmount = [](QString text) {
        return text.replace("{AMOUNT}", Utils::FormatNumber(Constants::RATE_APP_GIFT_VALUE));
    };
    _adviser->setSprite(Game::m_User->GetAdvisorSprite());
    _giftArea->setVisible(showsGift);
    _description->setText(!showsGift                ? Texts::RateMyAppDescription()
                          : variant_.isGiftOnButton ? Texts::RateMyAppDescriptionIntrusive3()
                                                    : Texts::RateMyAppDescriptionIntrusive1());
    _giftDescription->setText(variant_.isGiftOnButton ? withAmount(Texts::RateMyAppDescriptionIntrusive4())
                                                      : Texts::RateMyAppDescriptionIntrusive2());
    _giftAmount->setText(RewardText());
    _rateButton->setText(showsGift && variant_.isGiftOnButton ? withAmount(Texts::RateMyAppRateGold())
                                                              : Texts::RateMyAppRate());
}

void UIModalRateApp::Answer(const char *event, const char *rated) {
    MetricsManager::LogOnDevice(event);
    RequestManager::LogMetric("rateMyApp", {{"rated", rated}, {"trigger", trigger_}});
    Close();
}

void UIModalRateApp::Rate() {
    if (variant_.hasGift) PromiseGift();
    if (variant_.isInApp && AppReview::ShowRequested.HasSubscribers())
        AppReview::ShowRequested();
    else
        Utils::OpenURL(GameSwitcherSettings::Instance().ActiveGameData().GooglePlayStoreURL);
    Game::Account.shouldShowRateMyApp = Game::Account.shouldShowRateMyAppGift = false;
    OnAccountUpdate();
    Answer("RATE_APP", "YES");
}

void UIModalRateApp::Criticise() {
    Utils::SendSupportMail(Texts::ContactFeedbackButton());
    if (variant_.hasGift && !variant_.isGiftOnButton) PromiseGift();
    Game::Account.shouldShowRateMyApp = Game::Account.shouldShowRateMyAppGift = false;
    OnAccountUpdate();
    Answer("CRITICISE_APP", "NO");
}

void UIModalRateAppClaimReward::Awake() {
    _claimButton->SetButtonActions([this] {
        Preferences::Plain().Delete(rateMyAppRewardKey);
        Preferences::Plain().Save();
        Close();
    });
}

void UIModalRateAppClaimReward::OnShow() { _goldAmount->setText(RewardText()); }

#include "moc_UIModalRateApp.cpp"
