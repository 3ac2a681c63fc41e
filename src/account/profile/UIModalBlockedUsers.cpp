#include "account/profile/UIModalBlockedUsers.h"
#include "account/AccountEvents.h"
#include "account/profile/BlockedUsers.h"
#include "account/profile/ProfileContent.h"
#include "bonuses/UIComponentDynamicValuesRow.h"
#include "localization/ScriptLocalization.h"
#include "state/PlayerNames.h"

static const ProfileContent content(PlayerProfileModal::BlockedUsers, "Client/Account/UIModalBlockedUsers.qml");

void UIModalBlockedUsers::OnEnable() {
    KeepFresh([this] { ShowUsers(); }, GameManager::BlockUserEvent, GameManager::UnblockUserEvent);
}

void UIModalBlockedUsers::ShowUsers() {
    users_.clear();
    for (const auto &[id, user] : Game::Account.blockedUsers) users_.push_back(user);
    _noUsers->setVisible(users_.empty());
    _scrollView->Fill<UIComponentDynamicValuesRow>(users_.size(), [this](UIComponentDynamicValuesRow &row, int i) {
        const BlockedUser &user = users_[static_cast<std::size_t>(i)];
        row.SetForUserDisplay(WithAcronym(user.AllianceAcronym, user.UserName), ScriptLocalization::UnblockUser(), {},
                              [button = row._button, id = user.UserId] { GameManager::AskToUnblock(button, id); });
    });
}

#include "moc_UIModalBlockedUsers.cpp"
