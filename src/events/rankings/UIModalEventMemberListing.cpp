#include "events/rankings/UIModalEventMemberListing.h"
#include "alliances/UIComponentUserDisplay.h"
#include "localization/ScriptLocalization.h"
#include "messaging/mail/MailCommands.h"
#include "state/Game.h"
#include "state/User.h"
#include "ui/framework/ScreenManager.h"

static const ScreenAsset asset("Event - Member Listing", "Client/Events/UIModalEventMemberListing.qml");

static UserDisplayData Describe(const AllianceMember &member, int place) {
    UserDisplayData row = UserDisplayData::Player(member, place, member.Points);
    row.IsHighlighted = member.UserId == Game::m_User->Id;
    if (row.IsHighlighted) return row;
    row.ActionText = ScriptLocalization::SendMessagePlayerProfileCastlePopUP();
    row.Action = [member] { GameManager::ComposeMessage({member.UserId, member.Name}); };
    return row;
}

void UIModalEventMemberListing::OnShow() {
    const auto show = [this] {
        _list->Fill<UIComponentUserDisplay>(KeysOf(Game::AllianceEventMembers, &AllianceMember::UserId),
                                            [members = Game::AllianceEventMembers](UIComponentUserDisplay &row, int i) {
                                                row.Set(Describe(members[static_cast<std::size_t>(i)], i + 1));
                                            });
    };
    KeepFresh(show, GameManager::OnUpdateAllianceEventMembers);
}

#include "moc_UIModalEventMemberListing.cpp"
