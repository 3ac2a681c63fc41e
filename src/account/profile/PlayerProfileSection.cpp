#include "account/profile/PlayerProfileSection.h"
#include "account/profile/UIWindowPlayerProfile.h"
#include "localization/ScriptLocalization.h"

namespace Texts = ScriptLocalization;
using enum PlayerProfileTab;

static const struct {
    PlayerProfileTab tab;
    QString (*name)();
    bool visibleForGuest = false;
} tabs[] = {{PlayerProfile, Texts::UserProfile, true},
            {Account, Texts::ProfileAccount},
            {Rankings, Texts::Rankings, true},
            {LineUp, Texts::Commanders, true},
            {Settings, Texts::GameOptionsMenu}};

void PlayerProfileSection::Awake() {
    connect(_toggleGroup, &TabsControl::chosen, this, &PlayerProfileSection::SetActiveTab);
}

void PlayerProfileSection::OnEnable() {
    WhileActive(UIWindowPlayerProfile::OnShown.Subscribe([this] { ShowTabs(); }));
    ShowTabs();
}

void PlayerProfileSection::ShowTabs() {
    QStringList names;
    _visibleTabs.clear();
    for (const auto &[tab, name, visibleForGuest] : tabs) {
        if ((UIWindowPlayerProfile::IsGuest && !visibleForGuest) || ProfileTabContent::FileOf(tab).isEmpty()) continue;
        _visibleTabs.push_back(tab);
        names += name();
    }
    _toggleGroup->SetTabs(names);
    _toggleGroup->SetCurrent(0);
    SetActiveTab(0);
}

void PlayerProfileSection::SetActiveTab(int tab) {
    _panels.Show(*_tabHolder, ProfileTabContent::FileOf(_visibleTabs[static_cast<std::size_t>(tab)]));
}

#include "moc_PlayerProfileSection.cpp"
