// The members of an alliance, by rank or by power, or to choose whom to reinforce. It is a panel of the alliance window
// and, for any alliance, the content of a window of its own, "Modal - Alliance Members".
#pragma once
#include "alliances/AllianceMember.h"
#include "alliances/UIComponentUserDisplay.h"
#include "alliances/window/AllianceContent.h"
#include "ui/controls/ScrollList.h"
#include "ui/framework/BaseScreen.h"
#include "ui/notices/UILoadingNote.h"
#include "ui/widgets/TabsControl.h"

// Drawn by MembersPanel.qml.
class UIAllianceMembers : public Component, public AllianceViews {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(ScrollList, _scroller)
    SCENE_REF(TabsControl, _sortSelector)
    SCENE_REF(UILoadingNote, _note)

  public:
    void SetViewType(AllianceWindowType view) override { SetViewType(view, 0); }
    void SetViewType(AllianceWindowType view, int allianceId); // 0 for the player's own

    void SetData(std::vector<AllianceMember> members);

  protected:
    void Awake() override;
    void OnEnable() override;

  private:
    bool IsVisitor() const; // of another alliance
    void Load();
    void Show();
    void AddByRank();
    void AddByPower();
    UserDisplayData Describe(const AllianceMember &member, std::int64_t place) const;
    void KickUser(int userId);

    AllianceWindowType _viewType = AllianceWindowType::Members;
    int _allianceId = 0;
    std::vector<AllianceMember> _allianceMembers;
    std::vector<UserDisplayData> _data;
    std::set<int> kicked_;
};

class UIModalAllianceMembers : public SimpleTweenScreen {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(UIAllianceMembers, _members)

  public:
    static void Open(AllianceWindowType view, int allianceId);
};
