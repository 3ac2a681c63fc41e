#include "marches/garrison/UIWindowReinforcementsList.h"
#include "localization/ScriptLocalization.h"
#include "marches/MarchCommands.h"
#include "marches/MarchEvents.h"
#include "marches/MilitaryManager.h"
#include "marches/OwnMarches.h"
#include "state/Game.h"
#include "state/PlayerNames.h"
#include "state/User.h"
#include "ui/framework/ScreenManager.h"

namespace Texts = ScriptLocalization;

static const ScreenAsset asset("Reinforcements List", "Client/Marches/UIWindowReinforcementsList.qml");

void UIWindowReinforcementsList::Open(const Garrison &garrison) {
    ScreenManager::Instance()->OpenScreen<UIWindowReinforcementsList>(
        "Reinforcements List", [garrison](UIWindowReinforcementsList &list) { list.garrison_ = garrison; });
}

namespace {

// The holder can send anybody's troops home; everybody can recall their own.
ExpandableListItemData RowOf(const Reinforcements &group, const Garrison &garrison) {
    ExpandableListItemData row;
    const ReinforcementPlayerDetails &player = group.PlayerDetails;
    row.Title = player.Name.isEmpty() ? Texts::AllianceMember() : WithAcronym(player.AllianceAcronym, player.Name);
    row.UserId = player.Id;
    row.TroopAmount = group.TroopsCount;
    row.TroopsData = group.Troops.troops;
    const bool isOwn = player.Id == Game::m_User->Id;
    row.SendHomeText = isOwn ? Texts::MarchMenuRecall() : Texts::SendReinforcementsHome();
    if (!isOwn && !garrison.IsHolder()) return row;
    const auto isThere = [garrison, id = player.Id] {
        return std::ranges::any_of(garrison.Groups(),
                                   [id](const Reinforcements &known) { return known.PlayerDetails.Id == id; });
    };
    row.SendHome = AskToSendHome(player.Id, row.Title, isThere, [id = player.Id, wonder = garrison.WonderId] {
        GameManager::ReleaseReinforcingMember(id, wonder);
    });
    return row;
}

ExpandableListItemData RowOf(const IncomingMarch &march, const Garrison &garrison) {
    ExpandableListItemData row;
    row.Title =
        march.PlayerName.isEmpty() ? Texts::AllianceMember() : WithAcronym(march.AllianceAcronym, march.PlayerName);
    row.TroopAmount = march.AttackingTroopsNumber;
    row.TroopsData = march.Troops.troops;
    SetMarch(row, march);
    const bool isOwn = Game::Marches.FindArmy(march.Id);
    row.SendHomeText = isOwn ? Texts::MarchMenuRecall() : Texts::SendReinforcementsHome();
    if (isOwn || garrison.IsHolder()) row.SendHome = [march] { MilitaryManager::HandleMarchRecallModal(march, true); };
    return row;
}

} // namespace

void UIWindowReinforcementsList::OnShow() {
    using namespace GameManager;
    KeepFresh([this] { LoadView(); }, OnUpdateReinforcements, OnUpdateIncomingReinforcements, UpdateIncomingMarches,
              UpdateMarchMenu);
}

void UIWindowReinforcementsList::LoadView() {
    data_.clear();
    for (const Reinforcements &group : garrison_.Groups()) data_.push_back(RowOf(group, garrison_));
    for (const IncomingMarch &march : garrison_.IncomingMarches()) data_.push_back(RowOf(march, garrison_));
    _rows->Fill<UIExpandableTroopsItem>(
        KeysOf(data_, &ExpandableListItemData::Key),
        [this](UIExpandableTroopsItem &row, int i) { row.SetData(data_[static_cast<std::size_t>(i)]); });
    // On the arrival of the only ones, the servers end their march before they report them inside.
    closing_ = data_.empty() ? FrameLoop::After(1, [this] { Close(); }) : FrameLoop::Pending();
}

#include "moc_UIWindowReinforcementsList.cpp"
