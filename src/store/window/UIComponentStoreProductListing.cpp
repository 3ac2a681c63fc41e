#include "store/window/UIComponentStoreProductListing.h"

void UIComponentStoreProductListing::SetData(const StoreProductDisplay &product) {
    product.ShowOn(*_itemDisplay);
    _name->setText(product.displayText);
}

#include "moc_UIComponentStoreProductListing.cpp"
