// One of the things in a pack or reward, with its name. Drawn by ProductListing.qml.
#pragma once
#include "items/UIDisplayAmountItem.h"
#include "platform/Component.h"
#include "store/catalog/StoreProductDisplay.h"
#include "ui/controls/Label.h"

class FilledRows;

class UIComponentStoreProductListing : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(UIDisplayAmountItem, _itemDisplay)
    SCENE_REF(Label, _name)

  public:
    static void Show(FilledRows &rows, const IAPStoreProductFormatter::Rows &products);
    void SetData(const StoreProductDisplay &product);
};
