// Greets a player who returns after a long time, and leads to the letter about what has happened since.
#pragma once
#include "messaging/mail/SystemMessages.h"
#include "ui/controls/Button.h"
#include "ui/controls/Image.h"
#include "ui/controls/Label.h"
#include "ui/framework/BaseScreen.h"

class UIModalWelcomeBack : public TweenedScreen {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Label, welcomeBackLabel)
    SCENE_REF(Image, avatarImage)
    SCENE_REF(Button, catchUpLaterButton)
    SCENE_REF(Button, showMeButton)
    SCENE_REF(Button, closeButton)

  public:
    void Set(const std::shared_ptr<MailThreadSystemMessage> &letter);

  protected:
    void Awake() override;

  private:
    void Dismiss();
    void OpenMailWindow();

    std::uint32_t message_ = 0;
};

namespace GameManager {
// Opens it for the letter that was received with the login, if any. Waits until the player has chosen a side, the store
// has loaded, and no tutorial or window is open.
void ShowWelcomeBackModal();
} // namespace GameManager
