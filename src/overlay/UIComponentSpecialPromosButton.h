// Shows the special offers one after the other, with the time that each has left, and opens the store there.
#pragma once
#include "ui/controls/Label.h"
#include "ui/widgets/SideButton.h"

struct IAPStoreProductAssetBundle;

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

    QString _promoPack; // the servers' id of the one on display
    DateTime _shownSince;
};
