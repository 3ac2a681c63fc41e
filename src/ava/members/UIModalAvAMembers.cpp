#include "ava/members/UIModalAvAMembers.h"
#include "alliances/AllianceCommands.h"
#include "alliances/AllianceEvents.h"
#include "alliances/UIComponentUserDisplay.h"
#include "alliances/membership/Alliance.h"
#include "ava/AvACommands.h"
#include "ava/AvAEvents.h"
#include "ava/AvAGameEvent.h"
#include "ava/details/UIAvAUserAvailabilitySelector.h"
#include "core/ChangeEvents.h"
#include "events/EventChangeEvents.h"
#include "localization/Format.h"
#include "localization/ScriptLocalization.h"
#include "state/Game.h"
#include "state/User.h"
#include "ui/framework/OpenScreens.h"
#include "ui/framework/ScreenManager.h"
#include "ui/notices/Ask.h"
#include "ui/notices/UINotification.h"
#include "ui/notices/UITooltip.h"
#include "ui/notices/UIWindowGeneralPopup.h"
#include "ui/notices/WaitTogether.h"

namespace Texts = ScriptLocalization;

static const ScreenAsset asset("Modal - AvA Members", "Client/Ava/UIModalAvAMembers.qml");

static bool IsLeader() { return Game::m_User->AllianceRank >= Alliance::officerRank; }
// There is no battle while a new session begins, but rows can be shown and tapped.
static bool IsOpen() { return Game::AvAEvent && Game::AvAEvent->IsRegistrationOpen(); }
static bool CanChoose() { return IsLeader() && IsOpen(); }
static std::uint32_t MostMembers() { return Game::AvAEvent ? Game::AvAEvent->RequirementMaxMembers : 0; }
// "8 / 12", or only "8" if alliances may send as many members as they like.
static QString OutOfMost(std::size_t members) {
    const std::uint32_t most = MostMembers();
    return most ? Utils::FormatOutOf(members, most) : Utils::FormatNumber(members);
}
// Leaders see the time that they are about to choose, others only the one that has been chosen.
static bool HasTime() {
    return Game::AvAEvent && !Game::AvAEvent->Slots.empty() && (Game::AvAEvent->AllianceRegistered || CanChoose());
}
static bool IsChosen(const AllianceMember &member) {
    return std::ranges::count(Game::RegisteredUsers, member.UserId) > 0;
}

static void ShowNobodyChosen() {
    UINotification::ShowFailure(Texts::AvaEventRegisterNoMembersErrorTitle(),
                                Texts::AvaEventRegisterNoMembersErrorText());
}

void UIModalAvAMembers::Awake() {
    _infoButton->SetButtonActions(
        [this] { UITooltip::Show(*_infoButton, Texts::Members(), Texts::AvAChooseMembersInfo()); });
    _timeInfoButton->SetButtonActions([this] {
        UITooltip::Show(*_timeInfoButton, Texts::AvAYourBattleTimeslot(), Texts::AvAChooseBattleTimeslotInfo());
    });
    _updateMembersButton->SetButtonActions([this] { Update(); }, ShowNobodyChosen);
    WaitTogether("registration for the battle", {_registerActionButton, _updateMembersButton});
}

void UIModalAvAMembers::OnEnable() {
    using namespace GameManager;
    _members.clear();
    _membersAvailableCountBySlot.clear();
    Game::RegisteredUsers.clear();
    Game::MembersPower = 0;
    if (!Game::AvAEvent) return Close();
    const std::uint32_t lowestRank = Game::AvAEvent->RequirementMinRank; // 0 if all alliances can take part
    _description->setText(
        lowestRank ? Texts::AvaEventRegisterDescription().replace("{ALLIANCE_MIN_RANK}", QString::number(lowestRank))
                   : Texts::AvaEventDescriptionRegistration());
    // Other windows request this list, too, but without the fighters.
    WhileActive(UpdateAllianceMembers.Subscribe([this](const std::vector<AllianceMember> &list) { received_ = list; }));
    WhileActive(OnUpdateAvATimeSlot.Subscribe([this](std::uint32_t slot) {
        // It comes with each change of the members, too, and then mustn't undo the player's choice.
        if (std::exchange(alliancesSlot_, slot) != slot) {
            SelectTimeSlot(slot);
            ShowChosenTime();
        }
        AskForMembers();
    }));
    // Before the registration, leaders close this window to ask in the chat who has time, and then go on.
    const std::pair battle(Game::AvAEvent->EventId, Game::m_User->Id);
    const bool goesOn = std::exchange(chosenFor_, battle) == battle && !Game::AvAEvent->AllianceRegistered;
    goesOn ? AskForMembers() : Load();
    KeepFresh([this] { Show(); }, UpdateEventPoints, OnRefreshUser);
    ShowChosenTime();
}

// Forgets what the player has chosen here.
void UIModalAvAMembers::Load() {
    ownChoices_.clear();
    _selectedSlot = alliancesSlot_ = Game::AvAEvent->AllianceSelectedSlot;
    isRegistered_ = Game::AvAEvent->AllianceRegistered;
    AskForMembers();
}

void UIModalAvAMembers::AskForMembers() {
    _note->Ask(
        [] {
            const GameEvent *event = AvAGameEvent::ListEntry();
            return GameManager::GetAllianceMembers(0, event ? event->Id : 0);
        },
        [this](Node) {
            Set(std::exchange(received_, {}));
            return !_members.empty();
        });
}

// Keeps the player's changes, and takes over those of other leaders.
void UIModalAvAMembers::Set(std::vector<AllianceMember> members) {
    if (members.empty() || !GameManager::AreMembersOf(0, members)) return;
    std::ranges::stable_sort(members, std::greater(), &AllianceMember::Rank);
    std::ranges::stable_sort(members, std::greater(), &AllianceMember::Value);
    _members = std::move(members);
    _membersAvailableCountBySlot.clear();
    Game::RegisteredUsers.clear();
    Game::MembersPower = 0;
    for (const AllianceMember &member : _members) {
        const auto choice = ownChoices_.find(member.UserId);
        if (choice == ownChoices_.end() ? member.AvARegistered : choice->second)
            Game::AddRegisteredMember(member.UserId, member.Value);
        for (const std::uint32_t slot : member.AvASelectedSlots) ++_membersAvailableCountBySlot[slot];
    }
    Show();
}

void UIModalAvAMembers::Show() {
    const GameEvent *event = AvAGameEvent::ListEntry();
    if (!event || event->IsClaimOver() || !Game::m_User->IsInAlliance()) return Close();
    if (isRegistered_ != Game::AvAEvent->AllianceRegistered) Load(); // another leader has chosen the members
    if (!CanChoose() && (!ownChoices_.empty() || _selectedSlot != Game::AvAEvent->AllianceSelectedSlot)) {
        Load(); // it is too late to send what was chosen here
        if (!_members.empty()) return Set(_members);
    }
    SetTimeSlots();
    SetMembersInfo();
    _note->SetEmpty(_members.empty());
    const auto keys = KeysOf(_members, &AllianceMember::UserId);
    _scrollRect->Fill<UIComponentUserDisplay>(keys, [this](UIComponentUserDisplay &row, int i) {
        row.Set(Describe(_members[static_cast<std::size_t>(i)], i + 1));
    });
}

// ---- The members

UserDisplayData UIModalAvAMembers::Describe(const AllianceMember &member, int place) {
    UserDisplayData row = UserDisplayData::Player(member, place);
    const bool isFree = std::ranges::count(member.AvASelectedSlots, _selectedSlot) > 0;
    if (HasTime()) row.Note = isFree ? Texts::AvATimeSlotAvailable() : Texts::AvATimeSlotNotAvailable();
    row.NoteTone = isFree ? Label::Ready : Label::Missing;
    row.IsOnline = member.IsOnline;
    row.Registration = UserDisplayData::Switch{IsChosen(member), CanChoose(),
                                               [this, member](bool isChosen) { Choose(member, isChosen); }};
    return row;
}

void UIModalAvAMembers::Choose(const AllianceMember &member, bool isChosen) {
    if (!Game::AvAEvent) return;
    if (!isChosen)
        Game::UnRegisterUserFromAva(member.UserId, member.Value);
    else if (const std::uint32_t most = MostMembers(); most && Game::RegisteredUsers.size() >= most)
        return UINotification::ShowFailure(Texts::AvaTooManyMembersErrorTitle(), Texts::AvaTooManyMembersErrorText());
    else
        Game::RegisterUserToAvA(member.UserId, member.Value);
    if (isChosen == member.AvARegistered)
        ownChoices_.erase(member.UserId);
    else
        ownChoices_[member.UserId] = isChosen;
    SetMembersInfo();
    _scrollRect->Refresh();
}

void UIModalAvAMembers::SetMembersInfo() {
    const AvAGameEvent &battle = *Game::AvAEvent;
    const bool isAnybodyChosen = !Game::RegisteredUsers.empty();
    _membersCount->setText(Texts::Members() + ": " + OutOfMost(Game::RegisteredUsers.size()));
    _totalPower->setText(Texts::Power() + ": " + Utils::FormatNumber(Game::MembersPower));
    _updateMembersButton->setVisible(battle.AllianceRegistered && CanChoose());
    _updateMembersButton->setEnabled(!ownChoices_.empty() || _selectedSlot != battle.AllianceSelectedSlot);
    _updateMembersButton->setDimmed(!isAnybodyChosen);
    SetRegisterButton();
}

// ---- The time of the battle

void UIModalAvAMembers::SetTimeSlots() {
    _uiAvATimeSlotSelector->Fill<UIAvATimeSlot>(Game::AvAEvent->Slots.size(), [this](UIAvATimeSlot &row, int i) {
        if (!Game::AvAEvent || std::cmp_greater_equal(i, Game::AvAEvent->Slots.size())) return;
        const auto slot = static_cast<std::uint32_t>(i);
        const auto count = _membersAvailableCountBySlot.find(slot);
        const std::size_t available = count == _membersAvailableCountBySlot.end() ? 0 : count->second;
        row.Set(Game::AvAEvent->Slots[slot], Texts::Available() + " " + OutOfMost(available),
                HasTime() && slot == _selectedSlot, CanChoose(), [this, slot] { SelectTimeSlot(slot); });
    });
}

void UIModalAvAMembers::SelectTimeSlot(std::uint32_t slot) {
    _selectedSlot = slot;
    Show();
}

void UIModalAvAMembers::ShowChosenTime() { _uiAvATimeSlotSelector->CenterOnItem(static_cast<int>(_selectedSlot), 0); }

// ---- The registration

// After the registration, officers of a registered alliance still see the button; a tap says that it is too late.
void UIModalAvAMembers::SetRegisterButton() {
    const bool isRegistered = Game::AvAEvent->AllianceRegistered;
    _registerActionButton->setVisible(CanChoose()
                                      || (isRegistered && Game::m_User->AllianceRank == Alliance::officerRank));
    _registerActionButton->setText(isRegistered ? Texts::AvaEventRegisterUnregisterButton()
                                                : Texts::AvaEventRegister());
    _registerActionButton->setKind(isRegistered ? Button::Red : Button::Green);
    _registerActionButton->setDimmed(!isRegistered && Game::RegisteredUsers.empty());
    _registerActionButton->SetButtonActions(
        [this, isRegistered] {
            if (isRegistered) return ConfirmWithdrawal();
            ::StartRoutine(ISend(Game::RegisterToAvA(_selectedSlot, Game::m_User->AllianceId), _registerActionButton));
        },
        ShowNobodyChosen);
}

// Closes the window only after a success, so that a refusal doesn't cost the player's choice.
Routine<> UIModalAvAMembers::ISend(Routine<bool> command, QPointer<Button> button) {
    const QPointer alive = this;
    const OpenScreens own;
    const Waiting waiting(button);
    if (co_await std::move(command) && alive) own.Close(*this);
}

// The button may have offered to register until another leader did so, just before the tap. Therefore it asks.
void UIModalAvAMembers::ConfirmWithdrawal() {
    if (!IsOpen()) return Withdraw(); // says that it is too late
    UIWindowGeneralPopup::Confirm(
        Texts::AvaEventRegisterUnregisterButton(), Texts::AvaEventWithdrawConfirmationText(), [this] { Withdraw(); },
        Premise([] { return Game::AvAEvent && Game::AvAEvent->AllianceRegistered; }, GameManager::UpdateEventPoints));
}

// The registration may have ended while the window was open.
void UIModalAvAMembers::Withdraw() {
    if (!IsOpen()) {
        UINotification::ShowFailure(Texts::AvaEventRegisterUnregisterConfirmationTitle(),
                                    Texts::AvaEventRegisterUnregisterConfirmationText());
        return _registerActionButton->setVisible(false);
    }
    ::StartRoutine(ISend(Game::UnregisterFromAvA(), _registerActionButton));
}

void UIModalAvAMembers::Update() {
    if (!IsOpen()) {
        ShowNotCompleted();
        return Show();
    }
    ::StartRoutine(
        ISend(!ownChoices_.empty() ? Game::RegisterToAvA(_selectedSlot, 0) : Game::SetAvATimeSlot(_selectedSlot),
              _updateMembersButton));
}

#include "moc_UIModalAvAMembers.cpp"
