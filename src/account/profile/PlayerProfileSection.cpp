#include "account/profile/PlayerProfileSection.h"
#include "account/AccountEvents.h"
#include "account/AccountManager.h"
#include "account/AccountRequests.h"
#include "account/settings/UIModalSocialLinks.h"
#include "city/City.h"
#include "localization/ScriptLocalization.h"
#include "state/Game.h"
#include "state/User.h"

namespace Texts = ScriptLocalization;
using Tab = PlayerProfileTab;

static const struct {
    Tab tab;
    QString (*name)();
    bool visibleForGuest = false;
    std::int64_t (*news)() = nullptr; // number on the tab's badge
} tabs[] = {
    {Tab::PlayerProfile, Texts::UserProfile, true},
    {Tab::Account, Texts::ProfileAccount, false, []() -> std::int64_t { return !AccountManager::IsLoggedIn(); }},
    {Tab::Rankings, Texts::Rankings, true},
    {Tab::LineUp, Texts::Commanders, true},
    {Tab::Settings, Texts::GameOptionsMenu, false, GameManager::SocialLinksToCollect}};

void PlayerProfileSection::Awake() {
    connect(_toggleGroup, &TabsControl::chosen, this, &PlayerProfileSection::SetActiveTab);
}

void PlayerProfileSection::OnEnable() {
    KeepFresh([this] { ShowTabs(); }, GameManager::OnAccountUpdate, GameManager::UpdateSocialLinks,
              GameManager::OnRefreshCity);
}

const PlayerProfileSection &PlayerProfileSection::Containing(const QQuickItem &leaf) {
    const QQuickItem *item = leaf.parentItem();
    while (!qobject_cast<const PlayerProfileSection *>(item)) item = item->parentItem();
    return *static_cast<const PlayerProfileSection *>(item);
}

PlayerProfile PlayerProfileSection::Shown() const { return IsGuest() ? *guest_ : Game::m_User->PlayerProfile(); }

void PlayerProfileSection::Set(int userId) {
    userId_ = userId;
    guest_.reset();
    panels_.Hide();
    ShowTabs();
    _toggleGroup->SetCurrent(0);
    _note->SetEmpty(IsGuest());
    if (!IsGuest()) return SetActiveTab(0);
    _note->Ask([userId] { return RequestManager::GetPublicProfile(userId); },
               [this](Node profile) {
                   guest_.emplace().Read(profile);
                   SetActiveTab(_toggleGroup->Current());
                   return true;
               });
}

void PlayerProfileSection::ShowTabs() {
    QStringList names, news;
    visibleTabs_.clear();
    for (const auto &tab : tabs) {
        if ((IsGuest() && !tab.visibleForGuest) || ProfileTabContent::FileOf(tab.tab).isEmpty()) continue;
        visibleTabs_.push_back(tab.tab);
        names += tab.name();
        news += tab.news && tab.news() > 0 ? QString::number(tab.news()) : QString();
    }
    _toggleGroup->SetTabs(names);
    for (int i = 0; i < news.size(); ++i) _toggleGroup->SetBadge(i, news[i]);
}

void PlayerProfileSection::SetActiveTab(int tab) {
    if (!IsGuest() || guest_)
        panels_.Show(*_tabHolder, ProfileTabContent::FileOf(visibleTabs_[static_cast<std::size_t>(tab)]));
}

#include "moc_PlayerProfileSection.cpp"
