// The panel of the marketplace: the allies to whom the player can send resources.
#pragma once
#include "alliances/AllianceMember.h"
#include "platform/Component.h"
#include "ui/controls/Button.h"
#include "ui/controls/ScrollList.h"
#include "ui/notices/UILoadingNote.h"

class UIWindowMarketplace : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(QQuickItem, _noAlliance)
    SCENE_REF(ScrollList, _layoutGroup)
    SCENE_REF(UILoadingNote, _note)
    SCENE_REF(Button, _openJoinAlliance)

  protected:
    void Awake() override;
    void OnEnable() override;

  private:
    void ShowAlliance();
    void PopulateList(std::vector<AllianceMember> list);

    int alliance_ = 0; // whose members are listed
    std::vector<AllianceMember> members_;
};
