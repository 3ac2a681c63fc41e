#include "alliances/members/UIAllianceMembers.h"
#include "alliances/AllianceCommands.h"
#include "alliances/AllianceEvents.h"
#include "alliances/AllianceState.h"
#include "alliances/members/UIModalAllianceRanksPrivileges.h"
#include "alliances/members/UIModalManageAllianceMember.h"
#include "alliances/membership/Alliance.h"
#include "alliances/window/AllianceContent.h"
#include "core/ChangeEvents.h"
#include "localization/ScriptLocalization.h"
#include "marches/MarchDoors.h"
#include "messaging/mail/MailCommands.h"
#include "state/Game.h"
#include "state/User.h"
#include "ui/framework/ScreenManager.h"

namespace Texts = ScriptLocalization;

static const AllianceContent content(AllianceWindowType::Members, "Client/Alliances/MembersPanel.qml");
static const ScreenAsset asset("Modal - Alliance Members", "Client/Alliances/UIModalAllianceMembers.qml");

void UIAllianceMembers::Awake() {
    _sortSelector->SetTabs({Texts::Members(), Texts::MembersStats()});
    connect(_sortSelector, &TabsControl::chosen, this, [this](int tab) {
        _viewType = tab == 0 ? AllianceWindowType::Members : AllianceWindowType::MembersStats;
        Show();
        ReturnToStart(*_scroller);
    });
}

void UIAllianceMembers::OnEnable() {
    WhileActive(GameManager::UpdateAllianceMembers.Subscribe(
        [this](const std::vector<AllianceMember> &members) { SetData(members); }));
    WhileActive(GameManager::OnKickAllianceMember.Subscribe([this](int userId) { KickUser(userId); }));
    const auto state = [] { return std::pair(Game::m_User->AllianceRank, Game::m_User->KingdomId); };
    WhileActive(GameManager::OnRefreshUser.Subscribe([this, state, before = state()]() mutable {
        // The player is listed under another rank, may see more or less, or can reinforce others.
        if (const auto now = state(); std::exchange(before, now) != now) _note->AskAgainSoon();
    }));
    ReturnToStart(*_scroller);
    Load();
}

void UIAllianceMembers::SetViewType(AllianceWindowType view, int allianceId) {
    const bool isOther = allianceId != _allianceId;
    _viewType = view;
    _allianceId = allianceId;
    if (isOther) _allianceMembers.clear();
    Show();
    if (isOther && IsActive()) Load();
}

// The player may have been accepted into the alliance while its members are shown.
bool UIAllianceMembers::IsVisitor() const { return _allianceId != 0 && _allianceId != Game::m_User->AllianceId; }

void UIAllianceMembers::Load() {
    _note->Ask([id = _allianceId] { return GameManager::GetAllianceMembers(id); },
               [this](Node) { return !_data.empty(); });
}

void UIAllianceMembers::SetData(std::vector<AllianceMember> members) {
    if (!GameManager::AreMembersOf(_allianceId, members)) return;
    kicked_.clear();
    std::ranges::stable_sort(members, std::greater(), &AllianceMember::Value);
    _allianceMembers = std::move(members);
    Show();
}

void UIAllianceMembers::Show() {
    const bool isReinforcing = _viewType == AllianceWindowType::Reinforce;
    const bool isByPower = _viewType == AllianceWindowType::MembersStats;
    _sortSelector->setVisible(!isReinforcing);
    _sortSelector->SetCurrent(isByPower);
    _data.clear();
    isByPower ? AddByPower() : AddByRank();
    _note->SetEmpty(_data.empty());
    _scroller->Fill<UIComponentUserDisplay>(
        KeysOf(_data, &UserDisplayData::Key),
        [this](UIComponentUserDisplay &row, int i) { row.Set(_data[static_cast<std::size_t>(i)]); });
}

void UIAllianceMembers::AddByPower() {
    for (const AllianceMember &member : _allianceMembers) _data.push_back(Describe(member, std::ssize(_data) + 1));
}

// The leader first. Each rank has a heading, which leads members to the privileges of the rank.
void UIAllianceMembers::AddByRank() {
    std::vector<const AllianceMember *> byRank;
    for (const AllianceMember &member : _allianceMembers) {
        const bool isInReach = member.UserId != Game::m_User->Id && member.RealK == Game::m_User->KingdomId;
        if (isInReach || _viewType != AllianceWindowType::Reinforce) byRank.push_back(&member);
    }
    std::ranges::stable_sort(byRank, std::greater(), &AllianceMember::Rank);
    const bool explains = _viewType == AllianceWindowType::Members && !IsVisitor();
    std::optional<std::uint32_t> rank;
    for (const AllianceMember *member : byRank) {
        if (rank != member->Rank) {
            rank = member->Rank;
            const int number = static_cast<int>(*rank);
            const QString title = QString("%1 %2 - %3").arg(Texts::Rank()).arg(number).arg(Game::RankNames(number));
            _data.push_back(explains ? UserDisplayData::Heading(
                                title, Texts::ViewDetails(), [number] { UIModalAllianceRanksPrivileges::Open(number); })
                                     : UserDisplayData::Heading(title));
        }
        _data.push_back(Describe(*member, *rank));
        _data.back().Rank.clear(); // the heading shows it
    }
}

UserDisplayData UIAllianceMembers::Describe(const AllianceMember &member, std::int64_t place) const {
    UserDisplayData row = UserDisplayData::Player(member, place);
    row.IsRemoved = kicked_.contains(member.UserId);
    if (_viewType != AllianceWindowType::MembersStats) row.Flag.clear();
    if (_viewType == AllianceWindowType::Reinforce) {
        row.ActionText = Texts::Reinforce();
        row.Action = [city = member.Coordinates, name = member.Name] { MarchDoors::Reinforce(city, name); };
    } else {
        row.IsOnline = member.IsOnline;
        if (IsVisitor()) {
            row.ActionText = Texts::SendMessagePlayerProfileCastlePopUP();
            row.Action = [id = member.UserId, name = member.Name] { GameManager::ComposeMessage({id, name}); };
        } else {
            row.ActionText = Texts::Manage();
            row.Action = [member] { UIModalManageAllianceMember::Open(member); };
            if (Game::m_User->AllianceRank >= Alliance::officerRank)
                row.Note = UserDisplayData::FormatLastSeen(member.LastSeen);
        }
    }
    if (member.UserId == Game::m_User->Id) row.Action = nullptr;
    return row;
}

// Greys out the row until the members are loaded again, so that the player sees who was kicked.
void UIAllianceMembers::KickUser(int userId) {
    kicked_.insert(userId);
    Show();
}

void UIModalAllianceMembers::Open(AllianceWindowType view, int allianceId) {
    ScreenManager::Instance()->OpenScreen<UIModalAllianceMembers>(
        "Modal - Alliance Members",
        [=](UIModalAllianceMembers &screen) { screen._members->SetViewType(view, allianceId); });
}

#include "moc_UIAllianceMembers.cpp"
