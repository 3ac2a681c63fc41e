#include "alliances/help/UIModalAllianceHelpRequests.h"
#include "alliances/AllianceEvents.h"
#include "alliances/AllianceState.h"
#include "alliances/window/AllianceContent.h"
#include "city/City.h"
#include "city/JobCommands.h"
#include "commanders/PlayerItems.h"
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

Look LookOf(const HelpRequest &request) {
    const QString &type = request.Type;
    const int what = request.What, level = request.Level;
    if (type == "research") {
        const bool isKnown = what > 0 && what < ResearchTypes::count;
        return {isKnown ? ResearchTypes::entries[what].icon : "research_icon",
                Texts::HelpRequestResearch().replace("{Research}", ResearchTypes::names(what))};
    }
    if (type == "healTroops" || type == "battlefieldHealTroops") return {"heal_icon", Texts::HelpRequestHeal()};
    if (type == "upgradeEquipment") {
        const EquipmentItem *piece = Game::GetEquipmentItemDefinition(what);
        return {piece ? piece->GetIconSpriteName() : "construction_icon",
                Texts::HelpRequestEquipmentUpgrade().replace("{Equipment}", piece ? piece->GetName()
                                                                                  : Texts::EquipmentItemReceived())};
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

void UIComponentAllianceHelp::Set(const HelpRequest &request) {
    const Look look = LookOf(request);
    _icon->setSprite(look.icon);
    _playerName->setText(request.PlayerName);
    _description->setText(QString(look.description).replace("{Level}", QString::number(request.Level)));
    _helpCount->setText(QString("%1: %2/%3").arg(Texts::HelpReceived()).arg(request.Received).arg(request.Requested));
    _helpCount->setFillAmount(request.Requested > 0 ? double(request.Received) / request.Requested : 0);
    _helpButton->setVisible(!request.IsOwn());
    _helpButton->SetButtonActions([request] {
        GameManager::HelpUsers({request});
        Game::RemoveAllianceHelpRequest(request);
    });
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
    const auto points = std::min(Game::OwnAlliance.m_HelpAlliancePoints, alliancePointsLimit); // the servers count on
    _pointsSlider->setText(Utils::FormatNumber(points) + "/" + Utils::FormatNumber(alliancePointsLimit));
    _pointsSlider->setFillAmount(double(points) / alliancePointsLimit);
}

void UIModalAllianceHelpRequests::HelpAllUsers() {
    GameManager::HelpUsers(Game::AllianceHelpRequests);
    Game::SetAllianceHelpsRequested({});
}

#include "moc_UIModalAllianceHelpRequests.cpp"
