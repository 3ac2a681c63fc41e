// The token to sign in to the web shop. It is valid for half an hour and renewed while shown. Drawn by
// WebShopTokenPanel.qml.
#pragma once
#include "platform/Component.h"
#include "ui/controls/Button.h"
#include "ui/controls/ProgressBar.h"
#include "ui/widgets/Countdown.h"

class UIComponentWebShopAuthToken : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Label, _token)
    SCENE_REF(ProgressBar, _tokenProgressBar)
    SCENE_REF(Countdown, _timeLeft)
    SCENE_REF(Button, _refreshButton)
    SCENE_REF(Button, _copyButton)

  protected:
    void Awake() override;
    void OnEnable() override { CheckWebShopTokenStatus(); }

  private:
    void CheckWebShopTokenStatus();
    void RefreshToken();
    void GetWebshopToken();
    void Show(const QString &token, DateTime end);
};
