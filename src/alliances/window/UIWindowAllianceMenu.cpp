#include "alliances/window/UIWindowAllianceMenu.h"
#include "account/AccountDoors.h"
#include "alliances/AllianceCommands.h"
#include "alliances/AllianceDoors.h"
#include "alliances/AllianceEvents.h"
#include "alliances/AllianceHelp.h"
#include "alliances/AllianceState.h"
#include "alliances/joining/UIWindowAllianceProfile.h"
#include "alliances/store/UIWindowAllianceStore.h"
#include "alliances/window/AllianceContent.h"
#include "bonuses/BonusEvents.h"
#include "city/City.h"
#include "city/CityDoors.h"
#include "city/scene/CityGuides.h"
#include "core/ChangeEvents.h"
#include "localization/Format.h"
#include "localization/ScriptLocalization.h"
#include "marches/MarchEvents.h"
#include "marches/OwnMarches.h"
#include "marches/rallies/UIWindowRally.h"
#include "messaging/mail/MailCommands.h"
#include "state/Game.h"
#include "state/PlayerNames.h"
#include "state/User.h"
#include "ui/notices/Ask.h"
#include "ui/widgets/MenuDoor.h"

namespace Texts = ScriptLocalization;

static const AllianceContent content(AllianceWindowType::Menu, "Client/Alliances/UIWindowAllianceMenu.qml");

namespace {

template<AllianceWindowType type> void Open() { AllianceDoors::OpenAlliance(type); }

template<UIWindowRally::Tab tab> void OpenRallies() {
    const auto tile = GameManager::GetBuildingTileId(BuildingsTypes::HALL_OF_WAR);
    if (!tile) return;
    CityDoors::OpenPanel<UIWindowRally>(*tile, [](UIWindowRally &rallies) { rallies.ShowTab(tab); });
}

void OpenProfile() { UIWindowAllianceProfile::Open(Game::m_User->AllianceId); }

void SendResources() {
    GameManager::OpenBuilding(BuildingsTypes::MARKETPLACE, Texts::NoTradeHouseTitle(), Texts::NoTradeHouseMessage());
}

void WriteToAll() { GameManager::ComposeMessage(DestinationUser::Alliance()); }

std::int64_t CountOf(const auto &list) { return std::ssize(list); }
std::int64_t OffensiveRallies() { return CountOf(Game::Marches.OffensiveRallies); }
std::int64_t DefensiveRallies() { return CountOf(Game::Marches.DefensiveRallies); }
std::int64_t AllRallies() { return OffensiveRallies() + DefensiveRallies(); }
std::int64_t Donations() { return Game::OpenDonations(); }
std::int64_t Applications() { // others don't see them
    return Game::m_User->AllianceRank >= Alliance::officerRank ? CountOf(Game::OwnAlliance.AllianceApplications) : 0;
}
std::int64_t Requests() { return CountOf(Game::AllianceHelpRequests); }
std::int64_t ClosedGifts() {
    return std::ranges::count_if(Game::OwnAlliance.PlayerAllianceGifts, &AllianceGift::IsAvailable);
}

bool HasHallOfWar() { return Game::HasBuilding(BuildingsTypes::HALL_OF_WAR); }

using enum AllianceWindowType;
const MenuDoor doors[] = {
    {"alliance_menu_members", Texts::Members, Open<Members>},
    {"alliance_menu_research", Texts::AllianceResearch, AllianceDoors::OpenResearch, Donations},
    {"alliance_menu_help", Texts::HelpAllTitleWindow, Open<HelpRequests>, Requests},
    {"alliance_menu_gifts", Texts::Gifts, Open<AllianceGifts>, ClosedGifts},
    {"alliance_menu_store", Texts::Store, [] { UIWindowAllianceStore::Open(); }},
    {"alliance_menu_warehouse", Texts::AllianceWarehouseTooltipTitle, Open<Warehouse>},
    {"alliance_menu_rallies", Texts::CommanderSpecRally, OpenRallies<UIWindowRally::Offensive>, AllRallies,
     HasHallOfWar},
    {"alliance_menu_attack", Texts::CommanderSpecAttack, OpenRallies<UIWindowRally::Offensive>, OffensiveRallies,
     [] { return HasHallOfWar() && OffensiveRallies() > 0; }},
    {"alliance_menu_defence", Texts::CommanderSpecDefense, OpenRallies<UIWindowRally::Defensive>, DefensiveRallies,
     [] { return HasHallOfWar() && DefensiveRallies() > 0; }},
    {"alliance_menu_reinforce", Texts::ReinforceWindowTitle, Open<Reinforce>},
    {"alliance_menu_resources", Texts::SendResourcesToAllies, SendResources},
    {"alliance_menu_buildings", Texts::AllianceBuildingsMenuTitle, Open<AllianceBuildings>},
    {"alliance_menu_message", Texts::PrivateMessaging, WriteToAll},
    {"alliance_menu_profile", Texts::UserProfile, OpenProfile},
    {"alliance_menu_manage", Texts::ManageAlliance, Open<ManageAlliance>, Applications},
};

} // namespace

void UIWindowAllianceMenu::Awake() {
    _allianceFlagButton->SetButtonActions([] { AccountDoors::ChooseCountry(true); });
}

void UIWindowAllianceMenu::OnEnable() {
    using namespace GameManager;
    ReturnToStart(*_scroller);
    KeepFresh([this] { SetAlliance(); }, UpdateAlliance, UpdateAllianceGiftLevel, OnRefreshUser, UpdateBonuses);
    KeepFresh([this] { ShowDoors(*_doors, doors); }, UpdateAlliance, UpdateRally, UpdateAllianceGifts,
              UpdateAllianceApplications, UpdateHelpRequestsView, Game::HelpRequests, UpdateAllianceResearchDonations,
              OnRefreshAllianceResearch, OnRefreshCity);
    _note->Ask(GetAlliance, [](Node) { return Game::OwnAlliance.SelectedAlliance.has_value(); });
}

void UIWindowAllianceMenu::SetAlliance() {
    const auto &user = *Game::m_User;
    const auto &alliance = Game::OwnAlliance.SelectedAlliance;
    _note->SetEmpty(!alliance); // a push may bring it after a failed request
    // Until the alliance is loaded, name and flag come from the player's own record.
    _nameLabel->setText(alliance ? alliance->FullName() : WithAcronym(user.AllianceAcronym, user.AllianceName));
    _allianceFlagButton->setIcon(FlagOf(alliance ? alliance->CountryCode : user.AllianceCountryCode));
    _allianceFlagButton->setEnabled(alliance && alliance->IsMyAlliance() && user.AllianceRank == Alliance::leaderRank);
    _powerLabel->setText(alliance ? Utils::FormatNumber(alliance->Power) : QString());
    _leaderLabel->setText(alliance ? alliance->Leader : QString());
    _membersLabel->setText(alliance ? Utils::FormatOutOf(alliance->Members, Game::AllianceCapacity()) : QString());
    _giftsLevelLabel->setText(Utils::FormatNumber(Game::OwnAlliance.AllianceGiftLevel));
}

#include "moc_UIWindowAllianceMenu.cpp"
