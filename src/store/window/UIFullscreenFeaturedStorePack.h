// "Promo Pack": a single offer above everything else. If it is shown only once, closing it needs a confirmation.
#pragma once
#include "store/window/UIStorePackSection.h"
#include "ui/framework/BaseScreen.h"

class UIFullscreenFeaturedStorePack : public SimpleTweenScreen {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(UIStoreCard, _storePack)
    SCENE_REF(Button, _closeButton)

  public:
    bool IsUninterrupted() const override { return true; }
    static void ShowPack(const IAPStoreProductAssetBundle &product); // replaces the open one
    static inline Event<const IAPStoreProductAssetBundle &> Shown;

  protected:
    void Awake() override;
    void OnEnable() override;

  private:
    void SetProduct(IAPStoreProductAssetBundle product);
    void Refresh();
    void CloseAction();
    void LogPurchase();

    IAPStoreProductAssetBundle _currentProduct;
};

namespace GameManager {
void ShowOneTimeOffer(); // shown with the store until the player has closed or bought it
}
