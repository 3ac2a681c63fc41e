#include "account/settings/UIModalSocialLinks.h"
#include "account/AccountEvents.h"
#include "account/AccountRequests.h"
#include "account/Links.h"
#include "account/profile/ProfileContent.h"
#include "city/City.h"
#include "core/utils/Text.h"
#include "localization/Format.h"
#include "localization/ScriptLocalization.h"
#include "ui/notices/Ask.h"
#include "ui/notices/UINotification.h"

namespace Texts = ScriptLocalization;

static const ProfileContent content(PlayerProfileModal::SocialLinks, "Client/Account/UIModalSocialLinks.qml");

static QString NameOf(const SocialLink &link) { return Utils::UppercaseFirst(link.SocialKey); }

Routine<Response> GameManager::ClaimSocialLinkReward(QString key, int goldAmount) {
    const Response response = co_await RequestManager::ClaimSocialLinkReward(key);
    if (!response.IsOk()) co_return response;
    const auto link = std::ranges::find(socialLinks, key, &SocialLink::SocialKey);
    if (link != socialLinks.end()) {
        link->IsCollected = true;
        UINotification::Show(Texts::SocialLinkReward().replace("{NETWORK}", NameOf(*link)),
                             Utils::FormatGold(goldAmount), "advisor_circle");
    }
    UpdateSocialLinks();
    co_return response;
}

void UIModalSocialLinks::OnEnable() {
    ReturnToStart(*_scroller);
    const auto show = [this] {
        _scroller->Fill<UISocialLinkListing>(GameManager::socialLinks.size(), [](UISocialLinkListing &row, int i) {
            row.Set(GameManager::socialLinks[static_cast<std::size_t>(i)]);
        });
    };
    KeepFresh(show, GameManager::UpdateSocialLinks, GameManager::OnRefreshCity);
}

void UISocialLinkListing::Set(const SocialLink &link) {
    _socialIcon->setSprite(link.SocialKey + "_social_icon");
    _name->setText(NameOf(link));
    _goldLabel->setText(Utils::FormatGold(link.GoldAmount));
    _reward->setVisible(link.HasReward());
    _redDot->setVisible(link.HasReward() && GameManager::SocialLinksToCollect() > 0);
    _claimButton->setKind(link.HasReward() ? Button::Gold : Button::Plain);
    _claimButton->setText(link.HasReward() ? Texts::EventClaimButton() : Texts::Visit());
    _claimButton->SetButtonActions([this, link] {
        Utils::OpenURL(link.SocialLinkString);
        if (link.HasReward())
            Ask(this, _claimButton, GameManager::ClaimSocialLinkReward(link.SocialKey, link.GoldAmount));
        else
            RequestManager::LogMetric("tapMoreMenu", {{"socialLinkModal", link.SocialKey.toStdString()}});
    });
}

std::int64_t GameManager::SocialLinksToCollect() {
    if (Game::GetBuildingLevel(BuildingsTypes::CASTLE) < 5) return 0;
    return std::ranges::count_if(socialLinks, &SocialLink::HasReward);
}

#include "moc_UIModalSocialLinks.cpp"
