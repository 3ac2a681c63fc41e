// "Battle Pass Modal": what an event's pass brings, and the pack that it is bought with; or what was in a chest.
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
    // For an event's pass: the best that it brings, and the pack that is to be bought.
    void Setup(const std::vector<ItemModel> &rewards, const QString &promoPackId);
    void SetupForVipRewards(const std::vector<ItemModel> &rewards,
                            const QString &promoPackId); // perhaps without a pack

  protected:
    void Awake() override;
    void OnEnable() override;

  private:
    void Show(const QString &title, const QString &description, const std::vector<ItemModel> &rewards);
    void OnUnlockClick();

    QString _packId;
};
