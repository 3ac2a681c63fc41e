// A badge that counts what the player can collect in events: everything, only prizes, or only from the piggy bank.
#pragma once
#include "ui/widgets/UIComponentRedDot.h"

class UINotificationBubble : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(UIComponentRedDot, _badge)
    Q_PROPERTY(Subject subject MEMBER subject_)

  public:
    enum Subject { GameEvents, Prizes, PiggyBank };
    Q_ENUM(Subject)

  protected:
    void OnEnable() override;

  private:
    Subject subject_ = GameEvents;
};
