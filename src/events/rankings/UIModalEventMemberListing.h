// "Event - Member Listing": what each member of the alliance has done for it in an event. Whoever opens it has read
// them before.
#pragma once
#include "alliances/AllianceMember.h"
#include "ui/controls/ScrollList.h"
#include "ui/framework/BaseScreen.h"

namespace Game {
inline std::vector<AllianceMember> AllianceEventMembers; // of the event that was looked at last
}

class UIModalEventMemberListing : public SimpleTweenScreen {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(ScrollList, _list)

  protected:
    void OnShow() override;
};
