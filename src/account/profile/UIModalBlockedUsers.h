// The players whom this player has blocked, each with a button to unblock them.
#pragma once
#include "account/PlayerAccount.h"
#include "platform/Component.h"
#include "ui/controls/ScrollList.h"

class UIModalBlockedUsers : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(ScrollList, _scrollView)
    SCENE_REF(QQuickItem, _noUsers)

  protected:
    void OnEnable() override;

  private:
    void ShowUsers();

    std::vector<BlockedUser> users_;
};
