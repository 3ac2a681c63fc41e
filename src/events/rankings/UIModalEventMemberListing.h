// "Event - Member Listing": what each member of the alliance has done for it in an event. Whoever opens it has read
// them before.
#pragma once
#include "platform/Json.h"
#include "ui/controls/ScrollList.h"
#include "ui/framework/BaseScreen.h"

struct EventMember {
    int Id = 0;
    QString Name;
    std::int64_t Points = 0;
    void Read(Node json) { Fields{json}("id", Id)("name", Name)("points", Points); }
};

namespace Game {
inline std::vector<EventMember> AllianceEventMembers; // of the event that was looked at last
}

class UIModalEventMemberListing : public SimpleTweenScreen {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(ScrollList, _list)

  protected:
    void OnShow() override;
};
