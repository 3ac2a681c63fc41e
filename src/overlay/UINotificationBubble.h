// A badge that counts all that the player can do or collect in events, or only their prizes, or only the piggy bank's.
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
