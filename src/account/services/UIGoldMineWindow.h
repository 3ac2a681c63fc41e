// The panel of the gold mine: Facebook friends who play the game send one another gold, once a day each. A gift can be
// collected for a day.
#pragma once
#include "platform/SignInService.h"
#include "ui/controls/Button.h"
#include "ui/controls/Image.h"
#include "ui/controls/ScrollList.h"
#include "ui/notices/UILoadingNote.h"
#include "ui/widgets/Countdown.h"
#include "ui/widgets/TabsControl.h"

class UIGoldMineWindow : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(TabsControl, _tabs)
    SCENE_REF(Label, _description)
    SCENE_REF(Label, _collectLimit)
    SCENE_REF(ScrollList, _list)
    SCENE_REF(UILoadingNote, _note)
    SCENE_REF(Button, _collectAllButton)
    SCENE_REF(Button, _giftAllButton)
    SCENE_REF(Button, _connectButton)

  public:
    enum Tab { Collect, Gift };

    struct Friend {
        QString UserId, Name, Face; // Face is the portrait's URL
        DateTime GiftAgainAt;       // earliest time for another gift
        bool CanReceive() const;
    };

  protected:
    void Awake() override;
    void OnEnable() override;

  private:
    void Refresh();
    void Show();
    void ShowGifts();
    void ShowFriends();
    static Routine<Response> ILoadFriends(QPointer<UIGoldMineWindow> window);
    void SetFriends(const std::vector<SignInService::Person> &people, Node goldSent);
    void Send(Button *button, std::vector<QString> ids);
    void CollectAll();
    Friend Find(const QString &userId) const; // without a name if unknown

    std::vector<Friend> friends_;
    bool areFriendsKnown_ = false;
};

// A row for a friend who can be sent gold, or for a gift from a friend.
class UIGoldMineRow : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Label, _title)
    SCENE_REF(Countdown, _status)
    SCENE_REF(Button, _giftButton)
    Q_PROPERTY(QString face MEMBER face_ NOTIFY faceChanged) // URL; empty for a built-in picture

  public:
    void SetFriend(const UIGoldMineWindow::Friend &receiver, std::function<void(Button *)> send,
                   std::function<void()> atEnd);
    void SetGift(const UIGoldMineWindow::Friend &sender, DateTime expireTime, std::function<void()> atEnd);

  signals:
    void faceChanged();

  private:
    void SetFace(const QString &face);

    QString face_;
};
