// Asks whether the player likes the game. Three answers: rate it, send feedback, or maybe later.
#pragma once
#include "account/services/RateApp.h"
#include "ui/controls/Button.h"
#include "ui/controls/Image.h"
#include "ui/framework/BaseScreen.h"

class UIModalRateApp : public SimpleTweenScreen {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Image, _adviser)
    SCENE_REF(Label, _description)
    SCENE_REF(Button, _rateButton)
    SCENE_REF(Button, _criticiseButton)
    SCENE_REF(Button, _maybeLaterButton)
    SCENE_REF(QQuickItem, _giftArea)
    SCENE_REF(Label, _giftDescription)
    SCENE_REF(Label, _giftAmount)

  public:
    static constexpr char name[] = "Rate App Modal";
    // Call before it opens.
    void SetTrigger(GameManager::RateMyAppTrigger trigger, int level, GameManager::RateMyAppVersion version);

  protected:
    void Awake() override;
    void OnShow() override;
    void OnHide() override { GameManager::RateMyAppActive = false; }

  private:
    struct Variant {
        bool isInApp = false, hasGift = false, isGiftOnButton = false;
    };
    static Variant VariantOf(GameManager::RateMyAppVersion version);
    void Answer(const char *event, const char *rated);
    void Rate();
    void Criticise();

    std::string trigger_ = "MoreMenu";
    Variant variant_;
};

// Shows the gift that the player was promised for answering.
class UIModalRateAppClaimReward : public SimpleTweenScreen {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Label, _goldAmount)
    SCENE_REF(Button, _claimButton)

  public:
    static constexpr char name[] = "Rate App Claim Reward Modal";

  protected:
    void Awake() override;
    void OnShow() override;
};
