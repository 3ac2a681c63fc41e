// Pushes about the rallies of the player's alliance and those against it.
#include "city/City.h"
#include "city/scene/CityGuides.h"
#include "core/ChangeEvents.h"
#include "localization/ScriptLocalization.h"
#include "marches/IncomingMarch.h"
#include "marches/MarchDoors.h"
#include "marches/MarchEvents.h"
#include "marches/OwnMarches.h"
#include "marches/Rally.h"
#include "marches/Reinforcements.h"
#include "messaging/chat/ChatManager.h"
#include "net/PushHandlers.h"
#include "platform/CrashLog.h"
#include "state/Game.h"
#include "state/User.h"
#include "ui/notices/Premise.h"
#include "ui/notices/UINotification.h"
#include <set>

using namespace GameManager;

namespace {

bool IsPlayer(const RallyMember &member) { return static_cast<int>(member.ID) == Game::m_User->Id; }

// For players who can take part in rallies, a tap leads to it.
void ShowWithDoor(const Rally &rally, UIComponentNotification::Content notice,
                  void (*show)(UIComponentNotification::Content) = UINotification::Show) {
    const Premise isKnown([id = rally.ID] { return Game::GetRally(id) != nullptr; });
    if (Game::HasBuilding(BuildingsTypes::HALL_OF_WAR))
        notice.open = isKnown.Guard([id = rally.ID] { MarchDoors::OpenRally(id); });
    show(std::move(notice));
}

// An ally to the player's own rally.
UIComponentNotification::Content Joined(const QString &ally) {
    return {.title = ScriptLocalization::Rally(),
            .description = ScriptLocalization::RallyJoined(),
            .iconName = "rally_icon",
            .portrait = ChatManager::PortraitOfAlly(ally),
            .name = ally};
}

QString PortraitOf(const RallySideLeader &leader) { // a wonder has none
    return leader.Name.isEmpty() ? QString() : User::AvatarSprite(leader.PlayerSide, static_cast<int>(leader.AvatarId));
}

std::set<std::pair<std::uint64_t, DateTime>> announced; // they may gather for hours while the player comes and goes
const Subscription playerChange = PlayerChanged.Subscribe([] { announced.clear(); });

void Announce(const Rally &rally) {
    using namespace ScriptLocalization;
    if (!announced.emplace(rally.ID, rally.StartTime).second) return;
    const QString target = Game::GetRallyTargetName(rally.Target);
    if (rally.IsOwn()) // the leader isn't asked to join
        UINotification::Show(ScriptLocalization::Rally(),
                             WatchtowerRallyPreparingText().replace("{PLAYER_NAME}", target), "rally_icon");
    else if (rally.IsOffensive && !rally.IsInReach())
        return;
    else if (rally.IsOffensive)
        ShowWithDoor(rally, {.title = RallyStartedAgainstEnemyMessageTitle(),
                             .description = (Game::HasBuilding(BuildingsTypes::HALL_OF_WAR)
                                                 ? RallyStartedAgainstEnemyMessage()
                                                 : RallyStartedAgainstEnemyNoBuildingMessage())
                                                .replace("{ENEMY_NAME}", target),
                             .iconName = "rally_icon",
                             .portrait = PortraitOf(rally.Owner),
                             .name = rally.Owner.Name});
    else if (rally.Target.IsPlayer() || !Game::m_User->IsInAlliance())
        UINotification::Show({.title = RallyStartedAgainstAnAllyMessageTitle(),
                              .description = RallyStartedAgainstYouMessage(),
                              .iconName = "watchtower_offensive_rally_icon",
                              .open = [] { OpenBuilding(BuildingsTypes::WATCHTOWER); }});
    else
        ShowWithDoor(rally, {.title = RallyStartedAgainstAnAllyMessageTitle(),
                             .description = RallyStartedAgainstAnAllyMessage().replace("{PLAYER_NAME}", target),
                             .iconName = "watchtower_ally_rally_icon",
                             .portrait = PortraitOf(rally.Target)});
}

// Of those that allies have called or face, only the next one is told, as there may be many.
void AnnounceNext(const OrderedMap<std::uint64_t, Rally> &rallies) {
    const Rally *next = nullptr;
    for (const auto &[id, rally] : rallies)
        if (rally.CanBeJoined() && rally.IsInReach() && !announced.contains({id, rally.StartTime})
            && (!next || rally.StartTime < next->StartTime))
            next = &rally;
    if (next) Announce(*next);
}

// They may have been called while the player was away.
const Subscription returning = GameLoadingHasFinished.Subscribe([] {
    for (const Rally &rally : Game::RalliesPreparedAgainstUser()) Announce(rally);
    AnnounceNext(Game::Marches.DefensiveRallies);
    if (Game::HasBuilding(BuildingsTypes::HALL_OF_WAR)) AnnounceNext(Game::Marches.OffensiveRallies);
});

// Windows that show the rally close by themselves.
void Cancel(std::uint64_t rallyId) {
    const bool wasUnderAttack = Game::GetRallyToJoin(rallyId) && IsUnderAttack(); // reports tell how a fight ended
    if (const Rally *rally = Game::Marches.OffensiveRallies.Find(rallyId)) {
        rally->EndJourneys();
        if (rally->IsOwn()) UINotification::Withdraw(Joined({}));
        if (!rally->IsMarching() && rally->HasPlayer())
            UINotification::Show(
                ScriptLocalization::Rally(),
                ScriptLocalization::RallyCalledOff().replace("{PLAYER_NAME}", Game::GetRallyTargetName(rally->Target)),
                "rally_icon");
    }
    if (!Game::Marches.OffensiveRallies.Remove(rallyId)) Game::Marches.DefensiveRallies.Remove(rallyId);
    EndStartRallyTimer(rallyId);
    UpdateRally();
    if (wasUnderAttack && !IsUnderAttack()) ShowAllClear();
}

// Null if the update doesn't contain the rally's owner.
OrderedMap<std::uint64_t, Rally> *TableOf(Node owner, std::uint64_t id) {
    if (!owner) return nullptr;
    if (!owner["allianceId"] && Game::GetRally(id))
        return Game::Marches.OffensiveRallies.Contains(id) ? &Game::Marches.OffensiveRallies
                                                           : &Game::Marches.DefensiveRallies;
    return ConvertJson::ToInt32(owner["allianceId"]) == Game::m_User->AllianceId ? &Game::Marches.OffensiveRallies
                                                                                 : &Game::Marches.DefensiveRallies;
}

// The servers send the members of an offensive rally one by one, those of a defensive rally also with the rally.
void Refresh(Node data, std::uint64_t id, OrderedMap<std::uint64_t, Rally> &rallies) {
    const bool isOffensive = &rallies == &Game::Marches.OffensiveRallies;
    if (const Rally *known = rallies.Find(id)) {
        Rally rally = *known;
        const bool wasWaiting = rally.WaitingForMembers();
        const bool hasNewMembers = rally.Update(data, isOffensive);
        const auto membersBefore = std::exchange(rallies[id], rally).Members;
        if (hasNewMembers)
            for (const auto &[memberId, member] : rally.Members)
                (membersBefore.Contains(memberId) ? OnUpdateRallyMember : OnNewRallyMember)(id, member);
        if (rally.IsMarching()) OnRallyStarted(rally);
        if (rally.WaitingForMembers() && !wasWaiting && rally.IsOwn())
            ShowWithDoor(rally, {.title = ScriptLocalization::Rally(), // where the leader can send the late ones home
                                 .description = ScriptLocalization::RallyTimerEndedWaitingMessage(),
                                 .iconName = "rally_icon"});
    } else if (rallies.Add(id, Rally(data)); data["target"]) {
        Announce(*rallies.Find(id));
    }
    SetStartRallyTimer(*rallies.Find(id));
    UpdateRally();
    if (const Rally *rally = rallies.Find(id)) OnUpdateRally(Rally(*rally));
}

void RefreshRally(Node data) {
    const Node owner = data["owner"];
    const std::uint64_t id = ConvertJson::ToUInt32(owner["id"]);
    if (data["cancelled"]) {
        if (owner) Cancel(id);
    } else if (auto *rallies = TableOf(owner, id)) {
        Refresh(data, id, *rallies);
    }
    CheckRallySeenStatus();
    UpdateMarchMenu();
    UpdateMarchCount();
}

void SetMember(Rally &rally, RallyMember member) {
    const bool isNew = !rally.Members.Contains(member.ID);
    if (const RallyMember *before = rally.Members.Find(member.ID); before && before->March && member.March)
        member.March->KeepTimer(*before->March);
    rally.Members[member.ID] = member;
    if (isNew && IsPlayer(member)) {
        rally.CountsAsMarch = true;
        SetStartRallyTimer(rally);
        UpdateMarchCount();
    } else if (isNew && rally.IsOwn()) {
        ShowWithDoor(rally, Joined(member.Name), UINotification::ShowTogether);
    }
    (isNew ? OnNewRallyMember : OnUpdateRallyMember)(rally.ID, member);
}

void RemoveMember(Rally &rally, const RallyMember &member) {
    if (const RallyMember *known = rally.Members.Find(member.ID); known && known->March) known->March->End();
    rally.Members.Remove(member.ID);
    if (IsPlayer(member)) {
        rally.CountsAsMarch = false;
        SetStartRallyTimer(rally);
    }
    UpdateMarchCount();
    OnRemoveRallyMember(Rally(rally));
}

void RefreshOffensiveRallyMember(Node data) {
    const std::uint64_t id = ConvertJson::ToUInt32(data["rallyId"]);
    Rally *rally = Game::Marches.OffensiveRallies.Find(id);
    if (!rally) return CrashLog::Record(QString("Rally %1 doesn't exist or it's not loaded yet.").arg(id));
    if (!data["member"].IsObject()) return;
    RallyMember member;
    member.Read(data["member"]);
    if (data["isRemoved"])
        RemoveMember(*rally, member);
    else
        SetMember(*rally, member);
}

void RefreshDefensiveRallyMember(Node data, Rally &rally) {
    RallyMember member;
    member.Read(data);
    if (data["remove"]) {
        if (rally.Target.Defender && rally.Target.Defender->Id == member.ID) {
            rally.Target.Defender.reset();
            OnRefreshRallyDefender(rally.ID);
        }
        RemoveMember(rally, member);
    } else {
        SetMember(rally, member);
    }
    OnUpdateDefensiveTroopsCount();
}

void RefreshDefensiveRallyMembers(Node data) {
    if (!data["target"]) return;
    const std::uint64_t target = ConvertJson::ToUInt64(data["target"]["id"]);
    for (auto &[id, rally] : Game::Marches.DefensiveRallies)
        if (rally.Target.ID == target)
            ForEach(data["members"], [&](Node member) {
                if (!member->is_null()) RefreshDefensiveRallyMember(member, rally);
            });
}

void RefreshRallyDefender(Node data) {
    if (!data["target"]) return;
    const std::uint64_t target = ConvertJson::ToUInt64(data["target"]["id"]);
    for (auto &[id, rally] : Game::Marches.DefensiveRallies) {
        if (rally.Target.ID == target) rally.Target.UpdateDefender(data);
        OnRefreshRallyDefender(id);
    }
}

// The player has left the battlefield, to which all of these belong.
void OnCleanBattlefield(Node) {
    Game::Reinforcements.ClearReinforcements();
    for (const IncomingMarch &march : std::exchange(m_PlayerIncomingMarches, {}))
        if (!Game::Marches.TimesAlso(march)) march.End();
    Game::Marches.DefensiveRallies.clear();
    ForgetRallies();
    OnUpdateReinforcements();
    UpdateIncomingMarches();
    UpdateMarchMenu();
}

const PushHandlers pushes{{"onRefreshRally", RefreshRally},
                          {"onRefreshRallyMember", RefreshOffensiveRallyMember},
                          {"onRefreshDefendingMembers", RefreshDefensiveRallyMembers},
                          {"onRefreshDefender", RefreshRallyDefender},
                          {"onCleanBattlefield", OnCleanBattlefield}};

} // namespace
