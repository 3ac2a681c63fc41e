// "Modal - AvA Event Details": the state of the battle of two alliances, what to do now, and the prizes.
#pragma once
#include "ava/details/UIAvAEventTabContent.h"
#include "ava/details/UIAvARewardsTabContent.h"
#include "ava/details/UIComponentAvAStatus.h"
#include "ui/framework/BaseScreen.h"
#include "ui/widgets/TabsControl.h"
#include "ui/widgets/UIComponentRedDot.h"

class UIModalAvAEventDetails : public SimpleTweenScreen {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Button, _infoButton)
    SCENE_REF(Button, _rankings)
    SCENE_REF(QQuickItem, _avaAnnouncedStatus)
    SCENE_REF(Countdown, _startsInTimer)
    SCENE_REF(Label, _allianceRegisteredText)
    SCENE_REF(UIComponentAvAStatus, _avaStatus)
    SCENE_REF(Label, _description)
    SCENE_REF(UIComponentRedDot, _leaderboardNotificationDot)
    SCENE_REF(TabsControl, _toggleGroup)
    SCENE_REF(UIAvAEventTabContent, _eventView)
    SCENE_REF(UIAvARewardsTabContent, _rewardsView)

  public:
    void Set(int eventId);

  protected:
    void Awake() override;
    void OnEnable() override;

  private:
    void Refresh();
    void SetStatus(const AvAGameEvent &battle);
    enum Tab { EventTab, RewardsTab };
    void OpenTab(int tab);

    int battleId_ = 0;
    bool isOver_ = false; // the battle, when the tab was last chosen for the player
};
