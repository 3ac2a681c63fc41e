// "Modal - Manage Alliance Member": the actions that the player's rank allows on a member of the same alliance.
#pragma once
#include "alliances/AllianceMember.h"
#include "ui/controls/ScrollList.h"
#include "ui/controls/Toggle.h"
#include "ui/framework/BaseScreen.h"

class UIModalManageAllianceMember : public SimpleTweenScreen {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Label, _userName)
    SCENE_REF(QQuickItem, _manageView)
    SCENE_REF(Button, _goToButton)
    SCENE_REF(Button, _messageButton)
    SCENE_REF(Button, _modifyRankButton)
    SCENE_REF(Button, _transferLeadershipButton)
    SCENE_REF(Button, _kickButton)
    SCENE_REF(QQuickItem, _changeRankView)
    SCENE_REF(Label, _changeRankTitle)
    SCENE_REF(RowRepeater, _rankSelectors)
    SCENE_REF(Button, _changeRankButton)
    SCENE_REF(Button, _backButton)

  public:
    static void Open(const AllianceMember &member);
    void SetUser(const AllianceMember &member);

  protected:
    void Awake() override;
    void OnEnable() override;

  private:
    void ShowActions();
    void HandleActiveView(bool showChangeRank);
    void ShowRanks();
    void ChangeRank();
    void TransferLeadership();
    Routine<> IKick();

    AllianceMember _allianceMember;
    int _selectedRank = 0; // 0: none
};
