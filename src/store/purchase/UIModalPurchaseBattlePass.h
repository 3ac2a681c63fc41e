// "Battle Pass Modal": the prizes of an event's pass, with a button to buy it; or the contents of a chest.
#pragma once
#include "items/ItemModel.h"
#include "ui/controls/Button.h"
#include "ui/controls/Image.h"
#include "ui/controls/ScrollList.h"
#include "ui/framework/BaseScreen.h"

struct IAPStoreProduct;

class UIModalPurchaseBattlePass : public SimpleTweenScreen {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Label, _windowTitle)
    SCENE_REF(Label, _windowDescription)
    SCENE_REF(Image, _commanderImage)
    SCENE_REF(Image, _chestImage)
    SCENE_REF(ScrollList, _rewardsScrollRect)
    SCENE_REF(Button, _unlockButton)
    SCENE_REF(Label, _price)
    SCENE_REF(Button, _collectButton)

  public:
    // For an event's pass: its best prizes, and the pack to buy.
    void Setup(const std::vector<ItemModel> &rewards, const QString &promoPackId);
    void SetupForVipRewards(const std::vector<ItemModel> &rewards,
                            const QString &promoPackId); // may be empty

  protected:
    void Awake() override;
    void OnEnable() override;

  private:
    void Show(const QString &title, const QString &description, const std::vector<ItemModel> &rewards);
    void ShowPrice();
    void OnUnlockClick();
    void CloseIfUseless();

    QString packId_;
    bool isForEvent_ = false; // or for a chest
};
