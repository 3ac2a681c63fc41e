// The offer of an event's pass, which adds a second row of prizes. Drawn by UnlockEvent.qml.
#pragma once
#include "events/GameEvent.h"
#include "platform/Component.h"
#include "ui/controls/Button.h"
#include "ui/controls/Label.h"

class UIUnlockEvent : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Label, _titleLabel)
    SCENE_REF(Label, _descriptionLabel)
    SCENE_REF(Button, _unlockButton)
    SCENE_REF(Label, _priceLabel)
    Q_PROPERTY(bool isForGold MEMBER isForGold_ NOTIFY changed)

  public:
    static bool IsOffered(const GameEvent &event);
    static QString ExplainLock(const GameEvent &event); // for items that need the pass
    void Set(const GameEvent &event);
    void AnimateUnlockButton(); // to draw attention to it

  signals:
    void changed();

  private:
    void UnlockPremiumPrizes();
    void ShowBattlePassModal();
    Routine<> IPulse();

    int eventId_ = 0;
    bool isForGold_ = false;
    routine::Owner pulse_;
};
