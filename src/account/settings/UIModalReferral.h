// Friends who play together: the player's own code to give away, the one of who brought the player here, and all whom
// the player has brought.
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
    Q_PROPERTY(QString invitation MEMBER invitation_ NOTIFY invitationChanged) // for who has brought nobody yet

  signals:
    void invitationChanged();

  protected:
    void Awake() override;
    void OnEnable() override;

  private:
    enum ReferralsTab { Info, Referrals };
    void SetTabs(int tab);
    void SetData();
    void SetReferrer();
    void ShowReferrals(Node referrals);

    QString invitation_;
    std::vector<UserDisplayData> referrals_;
};
