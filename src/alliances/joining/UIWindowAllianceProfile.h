// "Alliance Profile": an alliance's description and figures, and buttons to contact its leader, see its members or
// join. Its own officers edit the description here.
#pragma once
#include "alliances/membership/Alliance.h"
#include "messaging/MessageDrafts.h"
#include "ui/controls/Button.h"
#include "ui/controls/InputField.h"
#include "ui/framework/BaseScreen.h"
#include "ui/notices/UILoadingNote.h"

class UIWindowAllianceProfile : public SimpleTweenScreen {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Label, _allianceName)
    SCENE_REF(Button, _changeFlagButton)
    SCENE_REF(Label, _powerLabel)
    SCENE_REF(QQuickItem, _powerRankContainer)
    SCENE_REF(Label, _powerRankLabel)
    SCENE_REF(Label, _leaderLabel)
    SCENE_REF(Label, _giftLevelLabel)
    SCENE_REF(Label, _membersCountLabel)
    SCENE_REF(QQuickItem, _idleState)
    SCENE_REF(Label, _descriptionLabel)
    SCENE_REF(Label, _idleWordCountLabel) // length of the description and its limit
    SCENE_REF(Button, _editDescriptionButton)
    SCENE_REF(QQuickItem, _editState)
    SCENE_REF(InputField, _inputField)
    SCENE_REF(Button, _saveDescriptionButton)
    SCENE_REF(Button, _joinButton)
    SCENE_REF(Button, _applyButton)
    SCENE_REF(Label, _closedLabel) // instead of these buttons
    SCENE_REF(Button, _contactLeaderButton)
    SCENE_REF(Button, _seeMembersButton)
    SCENE_REF(UILoadingNote, _note)

  public:
    static void Open(int id, bool openMembers = false);

  protected:
    void Awake() override;
    void OnEnable() override;

  private:
    void Load(int id, bool openMembers);
    void OpenMembers();
    void SetAlliance(const Alliance &alliance);
    void SetButtons();
    void Edit(bool isEditing);
    void SaveDescription();

    Alliance _alliance;
    EditedText typed_{"alliance"};
};
