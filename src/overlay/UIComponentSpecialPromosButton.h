// Shows the special offers one after the other, with their remaining time. A tap opens the offer in the store.
#pragma once
#include "store/StorePack.h"
#include "ui/controls/Label.h"
#include "ui/widgets/SideButton.h"

class UIComponentSpecialPromosButton : public SideButton {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Label, _label)

  protected:
    void Awake() override;
    void OnEnable() override;

  private:
    void CheckForPromos();
    void Tick();
    void Show(const IAPStoreProductAssetBundle &pack);

    std::vector<IAPStoreProductAssetBundle> promos_;
    QString _promoPack; // the servers' id of the offer that is shown
    DateTime shownSince_;
};
