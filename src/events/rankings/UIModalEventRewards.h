// "Modal - Event Rewards": the prizes for the top places of an event, and a button to claim those won by the player.
// Also the rewards for inviting friends, by the level of their castles.
//
//     UIModalEventRewards::OpenEvent(event);
#pragma once
#include "events/GameEvent.h"
#include "items/ItemModel.h"
#include "ui/controls/ScrollList.h"
#include "ui/framework/BaseScreen.h"
#include "ui/widgets/Rows.h"

struct EventRewardData {
    QString Title;
    std::vector<ItemModel> Items; // empty for a heading
    bool IsOwn = false;           // won by the player
};

class UIEventRewardListing : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(UIComponentListHeader, _header)
    SCENE_REF(QQuickItem, _reward)
    SCENE_REF(QQuickItem, _highlight)
    SCENE_REF(Label, _title)
    SCENE_REF(RowRepeater, _items)

  public:
    void Set(const EventRewardData &data);
};

class UIModalEventRewards : public SimpleTweenScreen {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Label, _title)
    SCENE_REF(Label, _information)
    SCENE_REF(ScrollList, _list)
    SCENE_REF(Button, _claimButton)

  public:
    static void OpenEvent(const GameEvent &event);
    void SetAsEvent(const GameEvent &event);
    void SetAsReferral();

    static std::vector<EventRewardData> RowsOf(const GameEvent &event);

  protected:
    void OnEnable() override;

  private:
    void Show(std::vector<EventRewardData> rows);
    void ShowEvent();

    int event_ = 0;
    std::vector<EventRewardData> rows_;
};
