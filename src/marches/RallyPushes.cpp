// What the servers tell of the rallies: those of the player's alliance, and those against it.
#include "account/AccountDefinitions.h"
#include "core/ChangeEvents.h"
#include "localization/ScriptLocalization.h"
#include "map/MapObjects.h"
#include "map/PlayerMap.h"
#include "marches/OwnMarches.h"
#include "marches/Rally.h"
#include "marches/Reinforcements.h"
#include "net/PushHandlers.h"
#include "platform/CrashLog.h"
#include "state/Game.h"
#include "state/User.h"
#include "ui/notices/UINotification.h"

using namespace GameManager;

namespace {

bool IsPlayer(const RallyMember &member) { return static_cast<int>(member.ID) == Game::m_User->Id; }

QString WithAcronym(const RallySideLeader &leader) {
    return leader.AllianceAcronym.isEmpty() ? leader.Name : "<" + leader.AllianceAcronym + ">" + leader.Name;
}

QString FortName(const RallyTarget &fort) {
    const auto type = MonsterFortCacheResource::GetFortType(fort.TargetSpecificType);
    const QString name =
        MonsterFortCacheResource::GetFortName(type, fort.TargetLevel, GameManager::EventTheme, fort.TargetSpecificType);
    return type == FortDetails::Type::Guardian ? name
                                               : ScriptLocalization::FortLevelTitlePopUp()
                                                     .replace("{LEVEL}", QString::number(fort.TargetLevel))
                                                     .replace("{FORT}", name);
}

QString EnemyName(const RallyTarget &target) {
    if (target.Type == ReportTargetType::Fort) return FortName(target);
    const QString name = WithAcronym(target);
    return name.isEmpty() ? Game::GetWonderName(target.TargetSpecificType) : name;
}

void Announce(const Rally &rally) {
    using namespace ScriptLocalization;
    if (rally.IsOffensive)
        UINotification::Show(RallyStartedAgainstEnemyMessageTitle(),
                             RallyStartedAgainstEnemyMessage().replace("{ENEMY_NAME}", EnemyName(rally.Target)),
                             "rally_icon");
    else
        UINotification::Show(RallyStartedAgainstAnAllyMessageTitle(),
                             Game::m_User->IsInAlliance() ? RallyStartedAgainstAnAllyMessage().replace(
                                 "{PLAYER_NAME}", WithAcronym(rally.Target))
                                                          : RallyStartedAgainstYouMessage(),
                             "rally_icon");
}

void EndStartTimer(std::uint64_t rallyId) {
    std::erase_if(Game::m_StartRallyTimers, [rallyId](const std::shared_ptr<StartRallyTimer> &timer) {
        if (timer->RallyId == rallyId) timer->ExpireTimer();
        return timer->RallyId == rallyId;
    });
}

void Cancel(std::uint64_t rallyId) {
    if (!Game::OffensiveRallies.Remove(rallyId)) Game::DefensiveRallies.Remove(rallyId);
    EndStartTimer(rallyId);
    UpdateRally();
}

// The members of an alliance's own rally come one by one, those who defend against one also with the rally.
void RefreshRally(Node data) {
    const Node owner = data["owner"];
    const std::uint64_t id = ConvertJson::ToUInt32(owner["id"]);
    if (data["cancelled"]) {
        if (owner) Cancel(id);
    } else {
        const bool isOffensive =
            owner["allianceId"] && ConvertJson::ToInt32(owner["allianceId"]) == Game::m_User->AllianceId;
        auto &rallies = isOffensive ? Game::OffensiveRallies : Game::DefensiveRallies;
        if (Rally *known = rallies.Find(id)) {
            const auto membersBefore = known->Members;
            const bool hasNewMembers = known->Update(data, isOffensive);
            const Rally rally = *known;
            if (hasNewMembers)
                for (const auto &[memberId, member] : rally.Members)
                    (membersBefore.Contains(memberId) ? OnUpdateRallyMember : OnNewRallyMember)(id, member);
            if (rally.IsMarching()) OnRallyStarted(rally);
        } else if (rallies.Add(id, Rally(data)); data["target"]) {
            Announce(*rallies.Find(id));
        }
        UpdateRally();
        if (const Rally *rally = rallies.Find(id)) OnUpdateRally(Rally(*rally));
    }
    UpdateMarchMenu();
    UpdateMarchCount();
}

void SetMember(Rally &rally, const RallyMember &member) {
    const bool isNew = !rally.Members.Contains(member.ID);
    rally.Members[member.ID] = member;
    if (isNew && IsPlayer(member)) {
        rally.CountsAsMarch = true;
        SetStartRallyTimer(std::make_shared<StartRallyTimer>(rally));
    }
    (isNew ? OnNewRallyMember : OnUpdateRallyMember)(rally.ID, member);
}

void RemoveMember(Rally &rally, const RallyMember &member) {
    rally.Members.Remove(member.ID);
    if (IsPlayer(member)) rally.CountsAsMarch = false;
    UpdateMarchCount();
    OnRemoveRallyMember(Rally(rally));
}

void RefreshOffensiveRallyMember(Node data) {
    const std::uint64_t id = ConvertJson::ToUInt32(data["rallyId"]);
    Rally *rally = Game::OffensiveRallies.Find(id);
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
        if (IsPlayer(member)) EndStartTimer(rally.ID);
        RemoveMember(rally, member);
    } else {
        SetMember(rally, member);
    }
    OnUpdateDefensiveTroopsCount();
}

void RefreshDefensiveRallyMembers(Node data) {
    if (!data["target"]) return;
    const std::uint64_t target = ConvertJson::ToUInt64(data["target"]["id"]);
    for (auto &[id, rally] : Game::DefensiveRallies)
        if (rally.Target.ID == target)
            for (const json::value &member : data["members"].Elements())
                if (!member.is_null()) RefreshDefensiveRallyMember(member, rally);
}

void RefreshRallyDefender(Node data) {
    if (!data["target"]) return;
    const std::uint64_t target = ConvertJson::ToUInt64(data["target"]["id"]);
    for (auto &[id, rally] : Game::DefensiveRallies) {
        if (rally.Target.ID == target) {
            RallyDefender next = rally.Target.Defender.value_or(RallyDefender());
            next.CommanderId = next.CommanderLevel = 0; // not those of the one before
            next.Read(data);
            rally.Target.Defender = next;
        }
        OnRefreshRallyDefender(id);
    }
}

// The player has left the battlefield, where all of these were.
void OnCleanBattlefield(Node) {
    Game::Reinforcements.ClearReinforcements();
    m_PlayerIncomingMarches.clear();
    Game::OffensiveRallies.clear();
    Game::DefensiveRallies.clear();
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
