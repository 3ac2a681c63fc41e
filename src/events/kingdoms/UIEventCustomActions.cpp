#include "events/kingdoms/UIEventCustomActions.h"
#include "alliances/UIComponentUserDisplay.h"
#include "events/EventRequests.h"
#include "events/KingdomEvents.h"
#include "events/kingdoms/KingdomChoice.h"
#include "localization/Format.h"
#include "localization/ScriptLocalization.h"
#include "map/KingdomTerrain.h"
#include "map/MapCommands.h"
#include "state/Kingdoms.h"
#include "ui/controls/ScrollList.h"
#include "ui/framework/ScreenManager.h"
#include "ui/framework/UIWindow.h"
#include "ui/notices/Ask.h"

using Scope = GameEvent::EventScope;
static constexpr char file[] = "Client/Events/UIEventCustomActions.qml";
static const EventScopeContent alliance(Scope::AllianceEvent, file), kingdoms(Scope::KVKEvent, file),
    superWonder(Scope::SuperWonder, file);

namespace Texts = ScriptLocalization;

void UIEventCustomActions::Awake() {
    _viewAllMembersButton->SetButtonActions([] { ScreenManager::Instance()->OpenScreen("Event - Member Listing"); });
    _superWonderButton->SetButtonActions([] {
        UIWindow::ShowClean();
        ScreenManager::Instance()->HideAll();
        const QPoint center = WarZone::GetCenterDisplayCoordinates();
        GameManager::GoToMapCoordinates(center.x(), center.y(), Game::SuperKingdom.DisplayKingdomID);
    });
}

void UIEventCustomActions::Set(const GameEvent &event) {
    SetKingdoms(event);
    _superWonderButton->setVisible(event.GameEventScope == Scope::SuperWonder);
    _superWonderButton->setEnabled(SuperWonderGameEvent::IsActive()
                                   && event.State() != GameEvent::EventState::Finished);
    GetEventsMembers(event);
}

void UIEventCustomActions::SetKingdoms(const GameEvent &event) {
    const bool isWar = event.GameEventScope == Scope::KVKEvent;
    _kvkCustomActions->setVisible(isWar);
    if (!isWar) return;
    _kvkTitle->setText(DescribeCombatants(event));
    _kvkDescription->setText(event.IsKillEvent() ? Texts::KvkDescriptionKill() : Texts::KvkDescription());
    FillKingdoms(*_kvkKingdomsHolder, event.IsKillEvent() ? &event : nullptr, GoToKingdom);
    const auto &own = event.AllianceDetails;
    _kvkAllianceStatus->setVisible(own.has_value());
    if (own)
        _kvkAllianceStatus->setText(QString("%1: %2   %3: %4")
                                        .arg(Texts::Points(), Utils::FormatNumber(own->Points), Texts::Rank(),
                                             own->Rank < 1 ? QString("-") : Utils::FormatNumber(own->Rank)));
}

// Again each time that the alliance has got points.
void UIEventCustomActions::GetEventsMembers(const GameEvent &event) {
    const std::pair wanted(event.Id, event.AllianceDetails ? event.AllianceDetails->Points : 0);
    if (std::exchange(askedFor_, wanted) == wanted) return;
    if (members_.empty()) _allianceCustomActions->setVisible(false);
    Ask(this, nullptr,
        event.GameEventScope == Scope::SuperWonder ? RequestManager::GetAllianceSuperWonderEventMembers()
                                                   : RequestManager::GetAllianceEventMembers(event.Id),
        [this, wanted](Node message) {
            if (wanted != askedFor_) return;
            Fields{message}("members", members_);
            _allianceCustomActions->setVisible(!members_.empty());
            _members->Fill<UIComponentUserDisplay>(
                std::min(members_.size(), best), [this](UIComponentUserDisplay &row, int i) {
                    const AllianceMember &member = members_[static_cast<std::size_t>(i)];
                    row.Set(UserDisplayData::Player(member, i + 1, member.Points));
                });
        });
}

#include "moc_UIEventCustomActions.cpp"
