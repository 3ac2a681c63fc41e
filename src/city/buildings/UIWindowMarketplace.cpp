#include "city/buildings/UIWindowMarketplace.h"
#include "alliances/AllianceCommands.h"
#include "alliances/AllianceEvents.h"
#include "alliances/UIComponentUserDisplay.h"
#include "city/buildings/BuildingContent.h"
#include "core/ChangeEvents.h"
#include "localization/ScriptLocalization.h"
#include "marches/MarchDoors.h"
#include "state/Game.h"
#include "state/User.h"

static const BuildingContent content(BuildingContentType::Marketplace, "Client/City/UIWindowMarketplace.qml");

void UIWindowMarketplace::Awake() {
    _openJoinAlliance->SetButtonActions(GameManager::LaunchJoinAllianceOrAllianceWindow);
}

void UIWindowMarketplace::OnEnable() {
    WhileActive(GameManager::UpdateAllianceMembers.Subscribe(
        [this](const std::vector<AllianceMember> &members) { PopulateList(members); }));
    WhileActive(GameManager::OnRefreshUser.Subscribe([this] {
        if (alliance_ != Game::m_User->AllianceId) ShowAlliance();
    }));
    ShowAlliance();
}

void UIWindowMarketplace::ShowAlliance() {
    alliance_ = Game::m_User->AllianceId;
    const bool isInAlliance = Game::m_User->IsInAlliance();
    _layoutGroup->setVisible(isInAlliance);
    _noAlliance->setVisible(!isInAlliance);
    PopulateList({});
    if (!isInAlliance) return;
    _note->Ask([] { return GameManager::GetAllianceMembers(); }, [this](Node) { return !members_.empty(); });
}

void UIWindowMarketplace::PopulateList(std::vector<AllianceMember> list) {
    if (!GameManager::AreMembersOf(0, list)) return;
    std::stable_sort(list.begin(), list.end(), [](const AllianceMember &a, const AllianceMember &b) {
        return std::pair(a.Value, a.Rank) > std::pair(b.Value, b.Rank);
    });
    std::erase_if(list, [](const AllianceMember &member) { return member.UserId == Game::m_User->Id; });
    members_ = std::move(list);
    _note->SetEmpty(members_.empty());
    const auto keys = KeysOf(members_, &AllianceMember::UserId);
    _layoutGroup->Fill<UIComponentUserDisplay>(keys, [this](UIComponentUserDisplay &row, int i) {
        const AllianceMember &member = members_[static_cast<std::size_t>(i)];
        UserDisplayData data;
        data.Name = member.Name;
        data.Face = UserDisplayData::FaceOf(member);
        data.ActionText = ScriptLocalization::SendResources();
        data.Action = [member] { MarchDoors::SendResources(member); };
        row.Set(data);
    });
}

#include "moc_UIWindowMarketplace.cpp"
