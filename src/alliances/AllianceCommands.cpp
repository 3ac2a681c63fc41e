#include "alliances/AllianceCommands.h"
#include "alliances/AllianceDoors.h"
#include "alliances/AllianceEvents.h"
#include "alliances/AllianceMember.h"
#include "alliances/AllianceRequests.h"
#include "alliances/AllianceState.h"
#include "alliances/members/UIModalAllianceRanksPrivileges.h"
#include "alliances/membership/Alliance.h"
#include "alliances/window/UIWindowAlliance.h"
#include "ava/AvAGameEvent.h"
#include "core/ChangeEvents.h"
#include "core/ServerClock.h"
#include "events/EventChangeEvents.h"
#include "events/GameEvent.h"
#include "items/ItemDoors.h"
#include "items/ItemEvents.h"
#include "items/ItemModel.h"
#include "localization/ScriptLocalization.h"
#include "marches/MarchEvents.h"
#include "marches/OwnMarches.h"
#include "platform/Attribution.h"
#include "platform/Preferences.h"
#include "state/Game.h"
#include "state/PlayerNames.h"
#include "state/User.h"
#include "ui/celebration/UITriumph.h"
#include "ui/framework/GameViews.h"
#include "ui/framework/OpenScreens.h"
#include "ui/framework/ScreenManager.h"
#include "ui/framework/UIWindow.h"
#include "ui/notices/Ask.h"
#include "ui/notices/UINotification.h"
#include "ui/notices/UIWindowGeneralPopup.h"

namespace Texts = ScriptLocalization;

namespace {

using Text = QString (*)();

// The notice shown when the servers refuse a command, by their reason.
struct Refusal {
    const char *reason; // part of the reply; null: any
    Text title, text;
};

constexpr Refusal joinAway = {"JoinAllianceDifferentKingdomErrorTitle", Texts::JoinAllianceDifferentKingdomErrorTitle,
                              Texts::JoinAllianceDifferentKingdomErrorText};
constexpr Refusal leaveAway = {"LeaveAllianceDifferentKingdomErrorTitle",
                               Texts::LeaveAllianceDifferentKingdomErrorTitle,
                               Texts::LeaveAllianceDifferentKingdomErrorText};
constexpr Refusal isMember = {"Player is already in an alliance", Texts::AllianceInvitationAlreayInAllianceErrorTitle,
                              Texts::AllianceInvitationAlreayInAllianceErrorText};
constexpr Refusal isFull = {"alliance list is already full", Texts::AllianceMaximumMembersReachedTitle,
                            Texts::AllianceMaximumMembersReachedText};

constexpr Refusal joiningFull = {isFull.reason, Texts::AllianceMaximumMembersReachedTitle, Texts::JoinAllianceFailed};
constexpr Refusal joining[] = {
    joinAway, leaveAway, isMember, joiningFull, {nullptr, Texts::JoinAlliance, Texts::JoinAllianceFailed}};
// Any other reason is told in the servers' words.
constexpr Refusal joiningInvited[] = {joinAway, leaveAway, isMember, joiningFull};
constexpr Refusal leaving[] = {
    {"King cannot leave alliance", Texts::LeaveAlliance, Texts::ErrorWonderKingCannotLeaveAlliance},
    {nullptr, Texts::LeaveAlliance, Texts::LeaveAllianceFailed}};
constexpr Refusal kicking[] = {
    {"Player cannot leave alliance while in a battlefield", Texts::Kick, Texts::AvABattlefieldKickMember},
    {nullptr, Texts::Kick, Texts::KickFailed}};
constexpr Refusal inviting[] = {
    joinAway,
    leaveAway,
    {"invite fail due to user has blocked you", Texts::AllianceInviteErrorBlockedTitle,
     Texts::AllianceInviteErrorBlockedText},
    {"invite fail due to alliance invitation list is already full", Texts::AllianceInviteErrorListFullTitle,
     Texts::AllianceInviteErrorListFullText},
    isFull,
    {nullptr, Texts::AllianceInviteGenericErrorTitle, Texts::AllianceInviteGenericErrorText}};
constexpr Refusal recruiting[] = {
    isFull,
    {isMember.reason, Texts::AllianceAcceptApplicationGenericErrorTitle,
     Texts::AllianceAcceptApplicationInOtherAllianceText},
    {nullptr, Texts::AllianceAcceptApplicationGenericErrorTitle, Texts::AllianceAcceptApplicationGenericErrorText}};
constexpr Refusal applying[] = {
    {"cannot apply due to alliance applications list full", Texts::AllianceApplicationListFullErrorTitle,
     Texts::AllianceApplicationListFullErrorText},
    isMember,
    {nullptr, Texts::AllianceApplicationGenericErrorTitle, Texts::AllianceApplicationGenericErrorText}};
constexpr Refusal answering[] = {
    isMember,
    joinAway,
    leaveAway,
    {nullptr, Texts::AllianceInvitationGenericErrorTitle, Texts::AllianceInvitationGenericErrorText}};

using Refusals = std::span<const Refusal>;
// The notice's title and text. If no reason fits, an invited player could not join the alliance.
std::pair<QString, QString> Explain(const Response &response, Refusals refusals) {
    const Node message = response.Message();
    const QString reply = message ? QString::fromStdString(ToText(*message)) : QString(); // whichever key has it
    for (const Refusal &refusal : refusals)
        if (!refusal.reason || reply.contains(QLatin1String(refusal.reason))) return {refusal.title(), refusal.text()};
    const QString reason = ReasonOf(message);
    return {Texts::JoinAlliance(), Texts::JoinAllianceFailed() + (reason.isEmpty() ? QString() : ": " + reason)};
}

void ShowRefusal(const Response &response, Refusals refusals) {
    if (!response.IsRefused()) return ShowFailure(response);
    const auto [title, text] = Explain(response, refusals);
    UINotification::ShowFailure(title, text);
}

// Opens the alliance window after joining or founding one. The player's first alliance ever brings gold.
void EnterAlliance(bool isFirst) {
    if (!dynamic_cast<const UIWindowAlliance *>(ScreenManager::Instance()->Current)) { // else it shows the new one
        UIWindow::ShowClean();
        AllianceDoors::OpenAlliance();
    }
    if (isFirst) ItemDoors::ShowGift(ItemModel::Gold(100), Texts::FreeGold(), Texts::Notice100Gold());
}

void ShowNewAlliance(const QString &text) {
    UINotification::ShowFeat({.title = Texts::Alliance(),
                              .description = text,
                              .iconName = "alliance_icon",
                              .open = GameManager::LaunchJoinAllianceOrAllianceWindow});
}

QString WithAllianceName(QString text) {
    return text.replace("{ALLIANCE_NAME}", WithAcronym(Game::m_User->AllianceAcronym, Game::m_User->AllianceName));
}

} // namespace

namespace GameManager {

void LaunchJoinAllianceOrAllianceWindow() { AllianceDoors::OpenAlliance(); }

// ---- Queries

// After the login, the player's own record doesn't contain the name of a new alliance.
static void UpdatePlayersAlliance() {
    const auto &alliance = Game::OwnAlliance.SelectedAlliance;
    auto &player = *Game::m_User;
    if (!alliance || !alliance->IsMyAlliance()
        || (alliance->Name == player.AllianceName && alliance->CountryCode == player.AllianceCountryCode))
        return;
    player.SetAllianceName(alliance->Name);
    player.AllianceCountryCode = alliance->CountryCode;
    for (AvAGameEvent &battle : Game::AvAEvents()) battle.NameUserAlliance();
    UpdateEventPoints(); // events name it
    OnRefreshUser();
}

Routine<Response> GetAlliance() {
    const Response response = co_await RequestManager::RequestGetAlliance();
    if (!response.IsOk()) co_return response;
    const Node alliance = response.Message()["alliance"];
    Game::OwnAlliance.SelectedAlliance = alliance ? std::optional<Alliance>(alliance) : std::nullopt;
    UpdateAlliance(alliance ? &*Game::OwnAlliance.SelectedAlliance : nullptr);
    UpdatePlayersAlliance();
    co_return response;
}

Routine<Response> GetJoinAlliances(QString searchKey) {
    static QString latest;
    latest = searchKey;
    const Response response = co_await (searchKey.isEmpty() ? RequestManager::RequestGetJoinAlliances()
                                                            : RequestManager::RequestGetJoinAlliancesByName(searchKey));
    if (searchKey != latest || !response.IsOk()) co_return response; // the player now searches for another
    Game::OwnAlliance.m_Alliances.clear();
    Fields{response.Message()}("alliances", Game::OwnAlliance.m_Alliances);
    UpdateJoinAlliances(Game::OwnAlliance.m_Alliances);
    co_return response;
}

Routine<Response> GetAllianceMembers(int allianceId, int eventId) {
    const int whose = allianceId ? allianceId : Game::m_User->AllianceId;
    const Response response = co_await RequestManager::RequestAllianceMembers(allianceId, eventId);
    if (!response.IsOk()) co_return response;
    std::vector<int> online;
    std::vector<AllianceMember> members;
    Fields{response.Message()}("onlineMembers", online)("members", members);
    const std::set<int> isOnline(online.begin(), online.end());
    const auto &user = *Game::m_User;
    for (AllianceMember &member : members) {
        member.IsOnline = isOnline.contains(member.UserId);
        member.IsHighlighted |= member.UserId == user.Id;
        if (!member.AllianceId) member.AllianceId = whose; // not always sent
        if (member.AllianceId != user.AllianceId) continue;
        if (member.AllianceName.isEmpty()) member.AllianceName = user.AllianceName;
        if (member.AllianceAcronym.isEmpty()) member.AllianceAcronym = user.AllianceAcronym;
    }
    UpdateAllianceMembers(members);
    co_return response;
}

bool AreMembersOf(int allianceId, const std::vector<AllianceMember> &members) {
    return members.empty() || members.front().AllianceId == (allianceId ? allianceId : Game::m_User->AllianceId);
}

Routine<Response> GetAllianceInvites() {
    const Response response = co_await RequestManager::GetAllianceInvites();
    if (response.IsOk()) Fields{response.Message()}("invites", Game::OwnAlliance.AllianceInvites);
    OnUpdateAllianceInvites();
    co_return response;
}

Routine<Response> GetAllianceApplications() {
    const Response response = co_await RequestManager::GetAllianceApplications();
    if (!response.IsOk()) co_return response;
    Fields{response.Message()}("applications", Game::OwnAlliance.AllianceApplications);
    UpdateAllianceApplications();
    co_return response;
}

// ---- Joining and leaving

static Routine<> ICheck(Routine<Response> command, const char *key, TakenAnswer answer) {
    const Waiting waiting(nullptr); // the window shows it at the name
    const Response response = co_await command;
    if (response.Code() == 0) {
        ShowFailure(response);
        co_return answer({});
    }
    const Node isTaken = response.Message()[key];
    answer(!response.IsOk() || !isTaken || ConvertJson::ToBoolean(isTaken));
}
void CheckAllianceName(const QString &allianceName, TakenAnswer answer) {
    StartRoutine(ICheck(RequestManager::CheckAllianceName(allianceName), "nameTaken", std::move(answer)));
}
void CheckAllianceAcronym(const QString &acronym, TakenAnswer answer) {
    StartRoutine(ICheck(RequestManager::CheckAllianceAcronym(acronym), "acronymTaken", std::move(answer)));
}

static Routine<> ICreateAlliance(QString name, QString acronym) {
    const bool isFirst = Game::m_User->NeverBeenInAlliance;
    const Response response = co_await WithInputBlocked(RequestManager::CreateAlliance(name, acronym));
    if (!response.IsOk())
        co_return ShowFailure(response, [] { ShowGeneralModal(Texts::Alliance(), Texts::AllianceCreationFailed()); });
    EnterAlliance(isFirst);
    ShowNewAlliance(Texts::AllianceCreationSuccesful());
}
void CreateAlliance(const QString &name, const QString &acronym) { StartRoutine(ICreateAlliance(name, acronym)); }

static void LogJoining(const QString &alliance) {
    Attribution::Log("joinAlliance", {{"Alliance ID/Acronym", alliance}});
}

static Routine<> IJoinAlliance(int id) {
    LogJoining(QString::number(id));
    const bool isFirst = Game::m_User->NeverBeenInAlliance;
    const Response response = co_await WithInputBlocked(RequestManager::RequestJoinAlliance(id));
    if (!response.IsOk()) co_return ShowRefusal(response, joining);
    EnterAlliance(isFirst);
}

static Routine<> IJoinAlliance(QString acronym) {
    LogJoining(acronym);
    const bool isFirst = Game::m_User->NeverBeenInAlliance;
    const Response response = co_await WithInputBlocked(RequestManager::RequestJoinAlliance(acronym));
    if (response.IsOk()) co_return EnterAlliance(isFirst);
    ShowFailure(response, [&response] {
        const auto [title, text] = Explain(response, joiningInvited);
        ShowGeneralModal(title, text);
    });
}
void JoinAlliance(int id) { StartRoutine(IJoinAlliance(id)); }
void JoinAlliance(const QString &acronym) { StartRoutine(IJoinAlliance(acronym)); }
void ExplainMembership() { UINotification::ShowFailure(isMember.title(), isMember.text()); }

static Routine<> ILeaveAlliance() {
    const Response response = co_await WithInputBlocked(RequestManager::LeaveAlliance());
    if (!response.IsOk()) ShowRefusal(response, leaving);
}
void LeaveAlliance() { StartRoutine(ILeaveAlliance()); }

static Routine<> IPlayerAllianceActions(QString action, int allianceId) {
    const bool isFirst = Game::m_User->NeverBeenInAlliance;
    const Waiting waiting;
    const OpenScreens own;
    Routine<Response> command = RequestManager::AlliancePlayerManagement(action, allianceId);
    const Response response = co_await (action == "accept" ? WithInputBlocked(std::move(command)) : std::move(command));
    if (!response.IsOk()) co_return ShowRefusal(response, action == "apply" ? Refusals(applying) : Refusals(answering));
    if (action == "accept") co_return EnterAlliance(isFirst);
    if (action == "reject") {
        Game::DeclineInvitation(allianceId);
        co_return OnDeclineInvitation();
    }
    own.Close();
    UINotification::Show(Texts::AllianceApplicationSuccessfulTitle(), Texts::AllianceApplicationSuccessfulText(),
                         "alliance_icon");
}
void PlayerAllianceActions(const QString &action, int allianceId) {
    StartRoutine(IPlayerAllianceActions(action, allianceId));
}

// ---- Managing the alliance

static Routine<> IKickAllianceUser(int userId) {
    const Waiting waiting;
    const Response response = co_await RequestManager::KickAllianceMember(userId);
    if (!response.IsOk()) {
        if (response.Code() != 0) StartRoutine(GetAllianceMembers()); // the member may have left
        co_return ShowRefusal(response, kicking);
    }
    OnKickAllianceMember(userId);
    StartRoutine(GetAlliance());
    UINotification::Show(Texts::Alliance(), Texts::KickSuccess(), "_empty");
}
void KickAllianceUser(int userId) { StartRoutine(IKickAllianceUser(userId)); }

static Routine<> ISetAllianceUserRank(int userId, int newRank, std::function<void(bool)> answer) {
    const Waiting waiting;
    const Response response = co_await RequestManager::SetAllianceUserRank(userId, newRank);
    if (response.Code() == 0) co_return ShowFailure(response);
    StartRoutine(GetAllianceMembers()); // after a refusal, too: the member may have left
    answer(response.IsOk());
}
void SetAllianceUserRank(int userId, int newRank, std::function<void(bool)> answer) {
    StartRoutine(ISetAllianceUserRank(userId, newRank, std::move(answer)));
}

static Routine<> IUpdateAllianceDescription(QString text, std::function<void(bool)> answer) {
    const Waiting waiting;
    const Response response = co_await RequestManager::UpdateAllianceDescription(text);
    if (!response.IsOk())
        ShowFailure(response);
    else if (auto &alliance = Game::OwnAlliance.SelectedAlliance) {
        alliance->Description = text;
        UpdateAlliance(&*alliance);
    }
    answer(response.IsOk());
}
void UpdateAllianceDescription(const QString &text, std::function<void(bool)> answer) {
    StartRoutine(IUpdateAllianceDescription(text, std::move(answer)));
}

bool CanInvite(const PlayerProfile &player) {
    const auto &self = *Game::m_User;
    const bool isLoaded = !player.Name.isEmpty();
    return isLoaded && !player.IsInAlliance() && player.Id != self.Id && self.IsInAlliance()
           && self.AllianceRank >= Alliance::officerRank;
}

static Routine<> IAllianceMemberActions(QString action, int userId, std::function<void()> onDone) {
    const bool isInvitation = action == "invite";
    const Waiting waiting;
    const Response response = co_await RequestManager::AllianceMemberManagement(action, userId);
    if (!response.IsOk())
        ShowRefusal(response, isInvitation ? Refusals(inviting) : Refusals(recruiting));
    else if (isInvitation)
        UINotification::Show(Texts::AllianceInviteSuccessfulTitle(), Texts::AllianceInviteSuccessfulText(),
                             "alliance_icon");
    if (response.IsOk() && action == "cancel") { // at once, as taps in a row could withdraw the next one after a wait
        std::erase_if(Game::OwnAlliance.AllianceInvites, [userId](const auto &user) { return user.Id == userId; });
        OnUpdateAllianceInvites();
    }
    if (isInvitation || action == "cancel")
        Ask(nullptr, GetAllianceInvites());
    else if (!response.IsOk())
        UpdateAllianceApplications();
    if (onDone && response.IsOk()) onDone();
}
void AllianceMemberActions(const QString &action, int userId, std::function<void()> onDone) {
    StartRoutine(IAllianceMemberActions(action, userId, std::move(onDone)));
}

static Routine<> IWelcome() {
    const Absence::Unseen unseen = Absence::current;
    if (Game::m_User->AllianceName.isEmpty()) co_await GetAlliance(); // the push doesn't contain its name
    const Absence::Telling telling(unseen);
    const bool hasFounded = Game::m_User->AllianceRank == Alliance::leaderRank; // which the reply tells
    if (!hasFounded && !Game::m_User->AllianceName.isEmpty())
        ShowNewAlliance(WithAllianceName(Texts::JoinAllianceSuccess()));
}
void BeginAllianceMembership() { StartRoutine(IWelcome()); }

void ShowPromotion() {
    const int rank = Game::m_User->AllianceRank;
    if (rank == Alliance::leaderRank)
        return UITriumph::Show(
            {Texts::Congratulations(), WithAllianceName(Texts::AllianceLeadershipReceived()), "promo_crown"});
    const QString text = Texts::AlliancePromotionReceived().replace("{RANK}", Game::RankNames(rank));
    UINotification::ShowFeat({.title = Texts::Congratulations(),
                              .description = WithAllianceName(text),
                              .iconName = "alliance_rank",
                              .open = [rank] { UIModalAllianceRanksPrivileges::Open(rank); }});
}

static void ShowEndOfMembership() {
    if (!Game::m_User->IsInAlliance())
        UINotification::Show(Texts::Alliance(), Texts::LeaveAllianceSuccess(), "alliance_icon");
}

void EndAllianceMembership() {
    Game::LeaveAlliance();
    std::erase_if(Game::m_GameEvents,
                  [](const GameEvent &event) { return event.GameEventScope == GameEvent::EventScope::AllianceEvent; });
    for (AvAGameEvent &battle : Game::AvAEvents()) battle.LeaveAlliance();
    ForgetRallies();
    UpdateAllianceGifts();
    UpdateAllianceApplications();
    UpdateAllianceResearchDonations();
    UpdateHelpRequestsView();
    OnRefreshActiveBoosts();
    ShowEndOfMembership(); // also tells players why their windows close when an officer removes them
}

json::value KnownMembership() { return {{"alliance", Game::m_User->AllianceId}, {"rank", Game::m_User->AllianceRank}}; }
void TellOfMembership(Node known) {
    int alliance = 0, rank = 0;
    Fields{known}("alliance", alliance)("rank", rank);
    if (alliance != Game::m_User->AllianceId)
        Game::m_User->IsInAlliance() ? BeginAllianceMembership() : ShowEndOfMembership();
    else if (rank > 0 && rank < Game::m_User->AllianceRank) // the servers don't always send it
        ShowPromotion();
}

} // namespace GameManager
