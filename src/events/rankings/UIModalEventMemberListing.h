// "Event - Member Listing": the points of each alliance member in an event. Fill Game::AllianceEventMembers before
// opening it.
#pragma once
#include "alliances/AllianceMember.h"
#include "platform/Event.h"
#include "ui/controls/ScrollList.h"
#include "ui/framework/BaseScreen.h"

namespace Game {
inline std::vector<AllianceMember> AllianceEventMembers; // of the event viewed last
}
namespace GameManager {
inline Event<> OnUpdateAllianceEventMembers;
}

class UIModalEventMemberListing : public SimpleTweenScreen {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(ScrollList, _list)

  protected:
    void OnShow() override;
};
