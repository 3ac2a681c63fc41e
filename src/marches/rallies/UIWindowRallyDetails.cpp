#include "marches/rallies/UIWindowRallyDetails.h"
#include "commanders/Commander.h"
#include "localization/ScriptLocalization.h"
#include "map/MapObjects.h"
#include "marches/MarchCommands.h"
#include "marches/MarchDoors.h"
#include "marches/MarchEvents.h"
#include "marches/MilitaryManager.h"
#include "marches/garrison/UIReinforcementsStatusHelper.h"
#include "research/Troop.h"
#include "state/Game.h"
#include "state/User.h"
#include "ui/framework/ScreenManager.h"

namespace Texts = ScriptLocalization;

static const ScreenAsset asset("Rally Details", "Client/Marches/UIWindowRallyDetails.qml");

void MarchDoors::OpenRally(std::uint64_t rallyId) {
    ScreenManager::Instance()->OpenScreen<UIWindowRallyDetails>(
        "Rally Details", [rallyId](UIWindowRallyDetails &window) { window.rally_ = rallyId; });
}

void UIWindowRallyDetails::OnShow() {
    using namespace GameManager;
    KeepFresh([this] { SetUI(); }, UpdateRally, OnUpdateRallyWindow, OnUpdateRallyMember, OnNewRallyMember,
              OnRemoveRallyMember, OnRefreshRallyDefender);
}

namespace {

// The leader can send members home; for defenders, the threatened player or the wonder's king or defender can.
bool MaySendHome(const Rally &rally, const RallyMember &member) {
    const auto player = static_cast<std::uint64_t>(Game::m_User->Id);
    if (rally.IsMarching()) return false;
    if (rally.IsWonderRally() && Game::m_User->IsKing(static_cast<int>(rally.Target.RealKingdomId))) return true;
    const std::uint64_t holder = rally.IsOffensive        ? rally.ID
                                 : !rally.IsWonderRally() ? rally.Target.ID
                                 : rally.Target.Defender  ? rally.Target.Defender->Id
                                                          : 0;
    return holder == player && member.ID != player;
}

std::function<void()> SendHome(const Rally &rally, const RallyMember &member) {
    if (!MaySendHome(rally, member)) return {};
    if (member.March && member.March->TimeLeft() > 0)
        return [march = *member.March] { MilitaryManager::HandleMarchRecallModal(march, true); };
    const int wonder = rally.IsWonderRally() ? static_cast<int>(rally.Target.ID) : 0;
    const auto isPossible = [id = rally.ID, who = member.ID] {
        const Rally *now = Game::GetRally(id);
        const RallyMember *there = now ? now->Members.Find(who) : nullptr;
        return there && MaySendHome(*now, *there);
    };
    return AskToSendHome(static_cast<int>(member.ID), member.Name, isPossible,
                         [id = static_cast<int>(member.ID), isOffensive = rally.IsOffensive, wonder] {
                             isOffensive ? GameManager::ReleaseRallyMember(id)
                                         : GameManager::ReleaseReinforcingMember(id, wonder);
                         });
}

} // namespace

// Shows the rally, or closes the window if it is over.
void UIWindowRallyDetails::SetUI() {
    const Rally *rally = Game::GetRally(rally_);
    if (!rally) return Close();
    _rallyDetailsHeader->SetData(*rally, true);
    ShowCommander(*rally);
    members_.clear();
    for (const auto &[id, member] : rally->Members) {
        ExpandableListItemData &row = members_.emplace_back();
        row.UserId = static_cast<int>(member.ID);
        row.Title = member.Name;
        row.TroopAmount = member.Troops.totalTroopsCount;
        row.TroopsData = member.Troops.troops;
        row.IsRallied = true;
        if (member.March) SetMarch(row, *member.March);
        row.SendHomeText = Texts::SendReinforcementsHome();
        row.SendHome = SendHome(*rally, member);
    }
    const auto keys = KeysOf(members_, &ExpandableListItemData::Key);
    _members->Fill<UIExpandableTroopsItem>(
        keys, [this](UIExpandableTroopsItem &row, int i) { row.SetData(members_[static_cast<std::size_t>(i)]); });
    _noMembers->setVisible(members_.empty() && rally->IsPreparing());
    _noMembers->setText(rally->Target.IsPlayer() ? Texts::NoReinforcements() : Texts::RallyNobodyJoined());
}

void UIWindowRallyDetails::ShowCommander(const Rally &rally) {
    const auto &defender = rally.Target.Defender;
    const std::uint32_t id = rally.IsOffensive ? rally.CommanderId : defender ? defender->CommanderId : 0;
    const Commander *commander = Game::CommandersHandler.GetCommander(id);
    _rallyCommander->setVisible(commander);
    if (!commander) return;
    const auto level = static_cast<int>(rally.IsOffensive ? rally.CommanderLevel : defender->CommanderLevel);
    const PlayerSide side = rally.IsOffensive ? rally.Owner.PlayerSide : defender->PlayerSide;
    _commanderPopupButton->SetupForceEnabled(*commander, {level, side, false});
    _rallyCommanderName->setText(commander->NameWithSide(side));
    const bool isWonder = rally.Target.Type == ReportTargetType::Wonder; // has no owner's name
    _rallyLeaderlayerName->setText(rally.IsOffensive ? rally.Owner.Name
                                   : isWonder        ? defender->Name
                                                     : rally.Target.Name);
    const QString wanted = rally.IsOffensive ? TroopTypes::names(rally.RecommendedTroops) : QString(); // not an enemy's
    QStringList advice;
    if (!wanted.isEmpty()) advice += Texts::RecommendedTroops() + ": " + wanted;
    if (rally.Target.Type == ReportTargetType::Fort)
        advice += MonsterFortCacheResource::GetFortAdvice(
            MonsterFortCacheResource::GetFortType(rally.Target.TargetSpecificType), rally.Target.TargetLevel);
    _recommendedTroops->setText(advice.join("\n"));
}

#include "moc_UIWindowRallyDetails.cpp"
