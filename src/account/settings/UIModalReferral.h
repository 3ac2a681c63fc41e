// Referrals: the player's own code to share, the code of the friend who invited the player, and the list of friends
// whom the player has invited.
#pragma once
#include "alliances/UIComponentUserDisplay.h"
#include "net/Response.h"
#include "ui/controls/InputField.h"
#include "ui/controls/ScrollList.h"
#include "ui/notices/UILoadingNote.h"
#include "ui/widgets/TabsControl.h"

class UIModalReferral : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(TabsControl, _tabs)
    SCENE_REF(QQuickFlickable, _infoContent)
    SCENE_REF(Label, _personalReferralId)
    SCENE_REF(Button, _copyButton)
    SCENE_REF(Button, _shareButton)
    SCENE_REF(QQuickItem, _verifyFriendReferIdObject)
    SCENE_REF(Label, _verifyDescription)
    SCENE_REF(InputField, _verifyReferralId)
    SCENE_REF(Button, _verifyButton)
    SCENE_REF(UIComponentUserDisplay, _referrerListing)
    SCENE_REF(Button, _rewardsButton)
    SCENE_REF(QQuickItem, _referralsContent)
    SCENE_REF(ScrollList, _referralsContentListing)
    SCENE_REF(UILoadingNote, _note)
    Q_PROPERTY(QString invitation MEMBER invitation_ NOTIFY invitationChanged) // if there are no referrals yet

  signals:
    void invitationChanged();

  protected:
    void Awake() override;
    void OnEnable() override;

  private:
    enum ReferralsTab { Info, Referrals };
    void SetTabs(int tab);
    void SetData();
    void ShowReward(); // grows with the castle
    void SetReferrer();
    void ShowReferrals(Node referrals);

    QString invitation_;
    std::vector<UserDisplayData> referrals_;
};
