#include "marches/garrison/UIReinforcementsStatusHelper.h"
#include "city/Embassy.h"
#include "core/ServerClock.h"
#include "localization/ScriptLocalization.h"
#include "map/PlayerMap.h"
#include "marches/MarchCommands.h"
#include "marches/MarchEvents.h"
#include "marches/MilitaryManager.h"
#include "marches/garrison/UIWindowReinforcementsList.h"
#include "platform/Numbers.h"
#include "state/Game.h"
#include "state/Kingdoms.h"
#include "state/User.h"
#include "ui/notices/UINotification.h"
#include "ui/notices/UIWindowGeneralPopup.h"

namespace Texts = ScriptLocalization;

bool Garrison::IsHolder() const {
    const auto player = static_cast<std::uint32_t>(Game::m_User->Id);
    return !IsWonder() || Game::WonderDetails.TargetOwner == player || Game::WonderDetails.TargetDefender == player;
}

const std::vector<Reinforcements> &Garrison::Groups() const {
    return IsWonder() ? Game::Reinforcements.WonderReinforcements : Game::Reinforcements.ReinforcementsReceived;
}

// An own army may have turned round, or arrived, without news about it as an incoming march.
static bool IsOnItsWay(const IncomingMarch &march) {
    return march.Timer->MarchType == march.Type && (march.Timer->IsRunning() || !march.Timer->IsKnown());
}

std::vector<IncomingMarch> Garrison::IncomingMarches() const {
    const bool areOwn = !IsWonder() || IsHolder(); // all others lead to a wonder, even if the servers don't say so
    std::vector<IncomingMarch> marches =
        areOwn ? GameManager::m_PlayerIncomingMarches : GameManager::WonderIncomingMarches;
    // The battlefield has several buildings of the same type.
    const auto leadsHere = [this,
                            place = KingdomsHandler::GetGridPostionAsVector2(WonderId)](const IncomingMarch &march) {
        return march.TargetOwnType == WonderType && (march.Way.To().IsNull() || march.Way.To() == place);
    };
    std::erase_if(marches, [&](const IncomingMarch &march) {
        return march.Type != March::Type::Reinforce || !IsOnItsWay(march)
               || (areOwn && march.IsWonderMarch != IsWonder()) || (IsWonder() && !leadsHere(march));
    });
    return marches;
}

void SetMarch(ExpandableListItemData &row, const MarchingArmy &march) {
    if (march.TimeLeft() <= 0) return;
    row.ArrivesAt = Game::ServerNow() + std::chrono::seconds(march.TimeLeft());
    row.March = march.Timer;
}

std::function<void()> AskToSendHome(int playerId, const QString &name, std::function<bool()> isPossible,
                                    std::function<void()> send) {
    return [=] {
        const bool isOwn = playerId == Game::m_User->Id;
        UIWindowGeneralPopup::Confirm(
            isOwn ? Texts::MarchRecall() : Texts::Notice(),
            isOwn ? Texts::AreYouSureMarchRecallPopUp()
                  : Texts::SendUserReinforcementsHomePopUpMessage().replace("{PLAYER_NAME}", name),
            send,
            Premise(isPossible, GameManager::OnUpdateReinforcements, GameManager::UpdateRally,
                    GameManager::OnRemoveRallyMember));
    };
}

static QString NeedsNone(const Garrison &garrison) {
    return Texts::ErrorWonderReinforceProtected().replace("{BUILDING_NAME}", Game::GetWonderName(garrison.WonderType));
}

void UIReinforcementsStatusHelper::Awake() {
    _viewDetailsButton->SetButtonActions([this] { UIWindowReinforcementsList::Open(garrison_); });
    _sendReinforcementsHomeButton->SetButtonActions(
        [this] { GameManager::SendReinforcementsHome(garrison_.WonderId); });
    _reinforceButton->SetButtonActions(
        [this] {
            const EmbassyBuildingDetails &wonder = Game::WonderDetails;
            const std::uint32_t room =
                wonder.TroopCapacity - std::min(wonder.TroopCapacity, wonder.TotalReinforcementsReceived);
            MilitaryManager::ShowReinforceWindow(KingdomsHandler::GetGridPostionAsVector2(garrison_.WonderId), room);
        },
        [this] {
            if (garrison_.IsProtected)
                UINotification::ShowFailure(Texts::Error(), NeedsNone(garrison_));
            else
                UINotification::ShowFailure(Texts::ActionNotCompleted(), Texts::OneReinforceMarchMessage());
        });
}

void UIReinforcementsStatusHelper::LoadView(const Garrison &garrison) {
    garrison_ = garrison;
    Game::Reinforcements.WonderId = garrison.WonderId;
    const ReinforcementsManager &known = Game::Reinforcements;
    data_.clear();
    const auto add = [this](const QString &title, std::int64_t count, const TroopsData &troops) {
        ExpandableListItemData &row = data_.emplace_back();
        row.Title = title;
        row.TroopAmount = Truncate<int>(static_cast<double>(count));
        row.TroopsData = troops.troops;
        row.OpenExpanded = true;
    };
    std::int64_t stationed = 0, coming = 0;
    for (const Reinforcements &group : garrison.Groups()) stationed += group.TroopsCount;
    const std::vector<IncomingMarch> marches = garrison.IncomingMarches();
    for (const IncomingMarch &march : marches) coming += march.AttackingTroopsNumber;
    if (stationed > 0)
        add(Texts::GarrisonedTroops(), stationed,
            garrison.IsWonder() ? known.AggregatedWonderReinforcements : known.AggregatedPlayerReinforcements);
    if (!marches.empty())
        add(Texts::EnRouteTroops(), coming, ReinforcementsManager::GetAggregatedIncomingReinforcements(marches));
    _rows->Fill<UIExpandableTroopsItem>(
        KeysOf(data_, &ExpandableListItemData::Key),
        [this](UIExpandableTroopsItem &row, int i) { row.SetData(data_[static_cast<std::size_t>(i)]); });
    _emptyScreenText->setVisible(data_.empty());
    _emptyScreenText->setText(garrison.IsProtected           ? NeedsNone(garrison)
                              : Game::m_User->IsInAlliance() ? Texts::NoReinforcements()
                                                             : Texts::NoAlliance());
    _viewDetailsButton->setVisible(!data_.empty());
    _sendReinforcementsHomeButton->setVisible(stationed > 0 && garrison.IsHolder());
    _reinforceButton->setVisible(garrison.IsWonder());
    _reinforceButton->setDimmed(garrison.IsProtected
                                || Game::IsReinforcing(KingdomsHandler::GetGridPostionAsVector2(garrison.WonderId)));
}

#include "moc_UIReinforcementsStatusHelper.cpp"
