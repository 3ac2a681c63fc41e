// "Modal - Resource Center Members": the alliance's resource centre, the members there or on their way, and a button to
// join, speed up or recall.
#pragma once
#include "alliances/centre/AllianceBuilding.h"
#include "map/KingdomTile.h"
#include "ui/controls/Button.h"
#include "ui/controls/Image.h"
#include "ui/controls/ProgressBar.h"
#include "ui/controls/ScrollList.h"
#include "ui/framework/BaseScreen.h"
#include "ui/notices/UILoadingNote.h"
#include "ui/widgets/Countdown.h"
#include "ui/widgets/UIComponentModalInfo.h"

class UIModalResourceCenterMembers : public SimpleTweenScreen {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Label, _title)
    SCENE_REF(Label, _description)
    SCENE_REF(Image, _icon)
    SCENE_REF(UIComponentModalInfo, _quantity)
    SCENE_REF(UIComponentModalInfo, _membersCount)
    SCENE_REF(Countdown, _expiration)
    SCENE_REF(ProgressBar, _progress)
    SCENE_REF(ScrollList, _list)
    SCENE_REF(UILoadingNote, _note)
    SCENE_REF(Button, _actionButton)

  public:
    void SetTile(const WorldTile &centre) { tile_ = centre; } // call before showing it

  protected:
    void OnEnable() override;
    void OnDisable() override { timer_.Stop(); }

  private:
    void ShowExpiration();
    void ShowMembers(std::vector<ResourceCenterMember> members);
    void ShowMember(class UIComponentUserDisplay &row, const ResourceCenterMember &member, int place) const;
    void SetButton();
    void UpdateTimer();

    std::optional<WorldTile> tile_;
    std::vector<ResourceCenterMember> members_;
    FrameLoop::Ticker timer_;
};
