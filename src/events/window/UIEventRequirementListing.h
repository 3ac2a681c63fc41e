// A prize of an event: its requirement, its items, and the button that claims it. Drawn by EventPrizeRow.qml.
#pragma once
#include "events/GameEvent.h"
#include "items/UIDisplayAmountItem.h"
#include "ui/controls/ScrollList.h"
#include "ui/widgets/Countdown.h"
#include "ui/widgets/Rows.h"

class UIEventRequirementListing : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(UIComponentListHeader, _header)
    SCENE_REF(Label, _title)
    SCENE_REF(Countdown, _progress)
    SCENE_REF(RowRepeater, _prizeHolder)
    SCENE_REF(RowRepeater, _passPrizeHolder) // items that the pass adds
    SCENE_REF(Button, _button)
    SCENE_REF(Button, _unlockPassButton)
    Q_PROPERTY(bool isHeader MEMBER isHeader_ NOTIFY changed)
    Q_PROPERTY(bool isClaimed MEMBER isClaimed_ NOTIFY changed)
    Q_PROPERTY(bool isReady MEMBER isReady_ NOTIFY changed)
    Q_PROPERTY(bool isRich MEMBER isRich_ NOTIFY changed)    // for WelcomeBack days with more items than usual
    Q_PROPERTY(qreal reached MEMBER reached_ NOTIFY changed) // progress from the previous prize, 0 to 1

  public:
    struct Step {
        const GameEvent &event;
        const GameEventComponent &progress; // the player's or the alliance's
        const GameEventPrize &prize;
        int number;      // from 1
        QString kvkType; // see ClaimEventReward()
        qreal reached;
    };

    void SetHeaderText(const QString &text);
    void Set(const Step &step, std::function<void()> onLockedPass);

  signals:
    void changed();
    void jumped(); // when the prize shown becomes ready, gets the pass items, or is claimed

  private:
    void SetProgress(const Step &step);

    bool isHeader_ = false, isClaimed_ = false, isReady_ = false, isRich_ = false, hasPass_ = false;
    qreal reached_ = 0;
    std::tuple<int, int, QString> shown_; // event, prize and kvkType
};
