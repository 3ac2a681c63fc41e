#include "events/kingdoms/UIEventCustomActions.h"
#include "alliances/UIComponentUserDisplay.h"
#include "events/EventDoors.h"
#include "events/EventRequests.h"
#include "events/KingdomEvents.h"
#include "events/kingdoms/KingdomChoice.h"
#include "events/rankings/UIModalEventMemberListing.h"
#include "localization/ScriptLocalization.h"
#include "map/KingdomTerrain.h"
#include "map/MapCommands.h"
#include "state/Game.h"
#include "state/Kingdoms.h"
#include "state/User.h"
#include "ui/controls/ScrollList.h"
#include "ui/framework/ScreenManager.h"
#include "ui/framework/UIWindow.h"

using Scope = GameEvent::EventScope;
static constexpr char file[] = "Client/Events/UIEventCustomActions.qml";
static const EventScopeContent player(Scope::UserEvent, file), alliance(Scope::AllianceEvent, file),
    kingdoms(Scope::KVKEvent, file), superWonder(Scope::SuperWonder, file);

namespace Texts = ScriptLocalization;

void UIEventCustomActions::Awake() {
    _viewAllMembersButton->SetButtonActions([] { ScreenManager::Instance()->OpenScreen("Event - Member Listing"); });
    _superWonderButton->SetButtonActions([] {
        UIWindow::ShowClean();
        ScreenManager::Instance()->HideAll();
        GameManager::GoToMapCoordinates(WarZone::GetCenterDisplayCoordinates(), Game::SuperKingdom.DisplayKingdomID);
    });
}

void UIEventCustomActions::Set(const GameEvent &event) {
    const bool isAllies = event.GameEventScope != Scope::UserEvent && Game::m_User->IsInAlliance();
    SetKingdoms(event);
    _howItWorksButton->setVisible(event.GameEventScope == Scope::KVKEvent || event.GameEventScope == Scope::SuperWonder
                                  || event.Is(EventType::MiniWonders));
    _howItWorksButton->SetButtonActions([id = event.Id] {
        if (const GameEvent *shown = Game::FindEvent(id)) EventDoors::OpenHowItWorks(*shown);
    });
    _superWonderButton->setVisible(event.GameEventScope == Scope::SuperWonder);
    _superWonderButton->setEnabled(SuperWonderGameEvent::IsActiveAndRunning());
    _allianceCustomActions->setVisible(isAllies);
    if (isAllies) GetEventsMembers(event);
}

void UIEventCustomActions::SetKingdoms(const GameEvent &event) {
    const bool isWar = event.GameEventScope == Scope::KVKEvent;
    _kvkCustomActions->setVisible(isWar);
    if (!isWar) return;
    _kvkTitle->setText(DescribeCombatants(event));
    const bool isOver = event.State() == GameEvent::EventState::Finished;
    _kvkDescription->setText(event.IsKillEvent() ? Texts::KvkDescriptionKill() : Texts::KvkDescription());
    _kvkDescription->setVisible(!isOver);
    FillKingdoms(*_kvkKingdomsHolder, event.IsKillEvent() && !isOver ? &event : nullptr, GoToKingdom);
}

// Loads them again whenever the alliance's points have changed.
void UIEventCustomActions::GetEventsMembers(const GameEvent &event) {
    const std::pair wanted(event.Id, event.AllianceDetails ? event.AllianceDetails->Points : 0);
    const auto before = std::exchange(lastRequest_, wanted);
    if (before == wanted) return;
    if (before.first == wanted.first) return _note->AskAgainSoon();
    ShowMembers({});
    _note->Ask(
        [scope = event.GameEventScope, id = event.Id] {
            return scope == Scope::SuperWonder ? RequestManager::GetAllianceSuperWonderEventMembers()
                                               : RequestManager::GetAllianceEventMembers(id);
        },
        [this](Node message) {
            std::vector<AllianceMember> members;
            Fields{message}("members", members);
            ShowMembers(std::move(members));
            return !Game::AllianceEventMembers.empty();
        });
}

// Shows the best here; the button opens a window with all of them.
void UIEventCustomActions::ShowMembers(std::vector<AllianceMember> members) {
    _note->SetEmpty(members.empty());
    // Free places are shown, too, or the prizes below would move up when the reply comes.
    _members->Fill<UIComponentUserDisplay>(members.empty() ? 0 : best, [members](UIComponentUserDisplay &row, int i) {
        if (i >= std::ssize(members)) return row.Set(UserDisplayData::Group(i + 1, {}, "–", 0));
        const AllianceMember &member = members[static_cast<std::size_t>(i)];
        row.Set(UserDisplayData::Player(member, i + 1, member.Points));
    });
    Game::AllianceEventMembers = std::move(members);
    GameManager::OnUpdateAllianceEventMembers();
}

#include "moc_UIEventCustomActions.cpp"
