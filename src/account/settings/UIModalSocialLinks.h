// The game's pages in social networks. The first visit to each brings gold.
#pragma once
#include "account/AccountDefinitions.h"
#include "net/Response.h"
#include "platform/Component.h"
#include "ui/controls/Button.h"
#include "ui/controls/Image.h"
#include "ui/controls/Label.h"
#include "ui/controls/ScrollList.h"

namespace GameManager {
Routine<Response> ClaimSocialLinkReward(QString key, int goldAmount); // raises UpdateSocialLinks
}

class UIModalSocialLinks : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(ScrollList, _scroller)

  protected:
    void OnEnable() override;
};

// Drawn by SocialLinkRow.qml.
class UISocialLinkListing : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Image, _socialIcon)
    SCENE_REF(Label, _name)
    SCENE_REF(Label, _goldLabel)
    SCENE_REF(QQuickItem, _reward)
    SCENE_REF(Button, _claimButton)
    SCENE_REF(QQuickItem, _redDot)

  public:
    void Set(const SocialLink &link);
};

namespace GameManager {
std::int64_t SocialLinksToCollect(); // links with a reward left; 0 below castle level 5
}
