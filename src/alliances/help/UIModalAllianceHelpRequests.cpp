#include "alliances/help/UIModalAllianceHelpRequests.h"
#include "alliances/AllianceHelp.h"
#include "alliances/AllianceState.h"
#include "alliances/window/UIWindowAlliance.h"
#include "city/City.h"
#include "city/JobCommands.h"
#include "commanders/PlayerItems.h"
#include "core/ChangeEvents.h"
#include "localization/Format.h"
#include "localization/ScriptLocalization.h"
#include "research/ResearchTypes.h"
#include "state/Game.h"
#include "state/User.h"
#include "ui/notices/UINotification.h"

namespace Texts = ScriptLocalization;

static const AllianceContent content(AllianceWindowType::HelpRequests,
                                     "Client/Alliances/UIModalAllianceHelpRequests.qml");

namespace {

struct Look {
    QString icon, description;
};

Look LookOf(Node request) {
    const QString type = ConvertJson::ToString(request["type"]);
    const int what = ConvertJson::ToInt32(request["what"]), level = ConvertJson::ToInt32(request["level"]);
    if (type == "research") {
        const bool isKnown = what > 0 && what < ResearchTypes::count;
        return {isKnown ? ResearchTypes::entries[what].icon : "research_icon",
                Texts::HelpRequestResearch().replace("{Research}", ResearchTypes::names(what))};
    }
    if (type == "healTroops" || type == "battlefieldHealTroops") return {"heal_icon", Texts::HelpRequestHeal()};
    if (type == "upgradeEquipment") {
        const EquipmentItem *piece = Game::GetEquipmentItemDefinition(what);
        return {
            piece ? piece->GetIconSpriteName() : "construction_icon",
            Texts::HelpRequestEquipmentUpgrade().replace("{Equipment}", piece ? piece->GetName() : Texts::EquipmentItemReceived())};
    }
    if (type == "upgradeSupply") {
        const SupplyItem *supply = Game::GetSupplyItemDefinition(what);
        return {
            supply ? supply->GetIconSpriteName() : "construction_icon",
            Texts::HelpRequestSuppliesUpgrade().replace("{Supply}", supply ? supply->GetName() : Texts::Supplies())};
    }
    // "upgrade", or with the number of a further builder
    return {BuildingsTypes::Exists(what) ? GameManager::GetBuildingSpriteName({what, level}) : "construction_icon",
            Texts::HelpRequestBuilding().replace("{Building}", BuildingsTypes::names(what))};
}

} // namespace

void UIComponentAllianceHelp::Set(const json::value &request) {
    const Node data(request);
    const Look look = LookOf(data);
    int requested = 5, received = 0;
    Fields{data}("helps_requested", requested)("helps_received", received);
    _icon->setSprite(look.icon);
    _playerName->setText(ConvertJson::ToString(data["playerName"]));
    _description->setText(
        QString(look.description).replace("{Level}", QString::number(ConvertJson::ToInt32(data["level"]))));
    _helpCount->setText(QString("%1: %2/%3").arg(Texts::HelpReceived()).arg(received).arg(requested));
    _helpCount->setFillAmount(requested > 0 ? double(received) / requested : 0);
    _helpButton->setVisible(ConvertJson::ToInt32(data["userId"]) != Game::m_User->Id);
    _helpButton->SetButtonActions([this, request] { HelpUser(request); });
}

void UIComponentAllianceHelp::HelpUser(const json::value &request) {
    GameManager::HelpUsers({request});
    Game::RemoveAllianceHelpRequest(request);
}

void UIModalAllianceHelpRequests::Awake() {
    _helpAllButton->SetButtonActions([this] { HelpAllUsers(); });
}

void UIModalAllianceHelpRequests::OnEnable() {
    ReturnToStart(*_scroller);
    KeepFresh([this] { Set(); }, GameManager::UpdateHelpRequestsView, Game::HelpRequests);
    KeepFresh([this] { SetAlliancePoints(); }, GameManager::UpdateAlliancePoints);
}

void UIModalAllianceHelpRequests::Set() {
    _requests = Game::m_UserHelpRequests;
    _requests.insert(_requests.end(), Game::AllianceHelpRequests.begin(), Game::AllianceHelpRequests.end());
    _helpAllButton->setVisible(Game::CanHelpAlliance());
    _nobodyToHelp->setVisible(!Game::CanHelpAlliance());
    _scroller->Fill<UIComponentAllianceHelp>(_requests.size(), [this](UIComponentAllianceHelp &row, int i) {
        row.Set(_requests[static_cast<std::size_t>(i)]);
    });
}

void UIModalAllianceHelpRequests::SetAlliancePoints() {
    const auto points = std::min(Game::m_HelpAlliancePoints, alliancePointsLimit); // the servers count on
    _pointsSlider->setText(Utils::FormatNumber(points) + "/" + Utils::FormatNumber(alliancePointsLimit));
    _pointsSlider->setFillAmount(double(points) / alliancePointsLimit);
}

void UIModalAllianceHelpRequests::HelpAllUsers() {
    GameManager::HelpUsers(Game::AllianceHelpRequests);
    Game::SetAllianceHelpsRequested({});
}

#include "moc_UIModalAllianceHelpRequests.cpp"
