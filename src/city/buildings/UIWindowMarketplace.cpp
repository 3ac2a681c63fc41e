#include "city/buildings/UIWindowMarketplace.h"
#include "alliances/AllianceCommands.h"
#include "alliances/AllianceEvents.h"
#include "bonuses/UIComponentDynamicValuesRow.h"
#include "city/buildings/BuildingContent.h"
#include "localization/ScriptLocalization.h"
#include "marches/MarchDoors.h"
#include "state/Game.h"
#include "state/User.h"

static const BuildingContent content(BuildingContentType::Marketplace, "Client/City/UIWindowMarketplace.qml");

void UIWindowMarketplace::Awake() {
    _openJoinAlliance->SetButtonActions(GameManager::LaunchJoinAllianceOrAllianceWindow);
}

void UIWindowMarketplace::OnEnable() {
    const bool isInAlliance = Game::m_User->IsInAlliance();
    _layoutGroup->setVisible(isInAlliance);
    _noAlliance->setVisible(!isInAlliance);
    PopulateList({});
    if (!isInAlliance) return;
    WhileActive(GameManager::UpdateAllianceMembers.Subscribe(
        [this](const std::vector<AllianceMember> &members) { PopulateList(members); }));
    GameManager::GetAllianceMembers(0, 0);
}

void UIWindowMarketplace::PopulateList(std::vector<AllianceMember> list) {
    std::stable_sort(list.begin(), list.end(), [](const AllianceMember &a, const AllianceMember &b) {
        return std::pair(a.Value, a.Rank) > std::pair(b.Value, b.Rank);
    });
    std::erase_if(list, [](const AllianceMember &member) { return member.UserId == Game::m_User->Id; });
    members_ = std::move(list);
    _layoutGroup->Fill<UIComponentDynamicValuesRow>(members_.size(), [this](UIComponentDynamicValuesRow &row, int i) {
        const AllianceMember &member = members_[static_cast<std::size_t>(i)];
        const QString avatar = User::AvatarSprite(Game::m_User->PlayerSide, member.AvatarId);
        row.SetForUserDisplay(member.Name, ScriptLocalization::SendResources(), avatar,
                              [member] { MarchDoors::SendResources(member); });
    });
}

#include "moc_UIWindowMarketplace.cpp"
