// "Modal - AvA Members": the alliance's fighters and the time of the battle. Leaders choose them, and register or
// withdraw the alliance; others can only look.
#pragma once
#include "alliances/AllianceMember.h"
#include "ui/controls/Button.h"
#include "ui/controls/Label.h"
#include "ui/controls/ScrollList.h"
#include "ui/framework/BaseScreen.h"
#include "ui/notices/UILoadingNote.h"

struct UserDisplayData;

class UIModalAvAMembers : public SimpleTweenScreen {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(ScrollList, _scrollRect)
    SCENE_REF(UILoadingNote, _note)
    SCENE_REF(ScrollList, _uiAvATimeSlotSelector)
    SCENE_REF(Button, _registerActionButton)
    SCENE_REF(Button, _updateMembersButton)
    SCENE_REF(Label, _totalPower)
    SCENE_REF(Label, _membersCount)
    SCENE_REF(Label, _description)
    SCENE_REF(Button, _infoButton)
    SCENE_REF(Button, _timeInfoButton)

  public:
    void Set(std::vector<AllianceMember> members);
    bool IsUninterrupted() const override { return true; }

  protected:
    void Awake() override;
    void OnEnable() override;

  private:
    void Load();
    void AskForMembers();
    void Show();
    void SetTimeSlots();
    void SetMembersInfo();
    void SetRegisterButton();
    UserDisplayData Describe(const AllianceMember &member, int place);
    void Choose(const AllianceMember &member, bool isChosen);
    void SelectTimeSlot(std::uint32_t slot);
    void ShowChosenTime();
    void ConfirmWithdrawal();
    void Withdraw();
    void Update();
    Routine<> ISend(Routine<bool> command, QPointer<Button> button);

    std::vector<AllianceMember> _members, received_;
    std::map<std::uint32_t, std::size_t> _membersAvailableCountBySlot;
    std::uint32_t _selectedSlot = 0, alliancesSlot_ = 0; // chosen here; known to the servers
    std::map<int, bool> ownChoices_; // by user id; whom the player has added or removed, but not sent yet
    bool isRegistered_ = false;
    std::pair<int, int> chosenFor_; // the battle, and the player who has chosen
};
