// Players who have applied to the alliance, or whom its members have invited.
#pragma once
#include "alliances/AllianceState.h"
#include "alliances/window/AllianceContent.h"
#include "ui/controls/Button.h"
#include "ui/controls/ScrollList.h"
#include "ui/notices/UILoadingNote.h"
#include "ui/widgets/Countdown.h"

// Drawn by RecruitRow.qml.
class UIComponentRecruitmentUser : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Button, _userButton)
    SCENE_REF(Label, _userName)
    SCENE_REF(Label, _invitedBy)
    SCENE_REF(Label, _power)
    SCENE_REF(Label, _kills)
    SCENE_REF(Countdown, _expiresIn)
    SCENE_REF(Button, _coordinatesButton)
    SCENE_REF(Button, _actionButton)
    SCENE_REF(Button, _rejectButton)

  public:
    void Set(const AllianceRecruitmentUser &user);

  private:
    void Enable(bool isOn);
};

class UIModalAllianceRecruitment : public Component, public AllianceViews {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Label, _usersCounter)
    SCENE_REF(ScrollList, _scroller)
    SCENE_REF(UILoadingNote, _note)
    Q_PROPERTY(bool isInvites MEMBER isInvites_ NOTIFY viewChanged)

  public:
    void SetViewType(AllianceWindowType type) override;

  signals:
    void viewChanged();

  protected:
    void OnEnable() override;

  private:
    void Show();

    bool isInvites_ = false;
    std::vector<AllianceRecruitmentUser> _data;
};
