#include "store/window/UIComponentStoreProductListing.h"
#include "ui/controls/FilledRows.h"

void UIComponentStoreProductListing::Show(FilledRows &rows, const IAPStoreProductFormatter::Rows &products) {
    rows.Fill<UIComponentStoreProductListing>(products.size(), [products](UIComponentStoreProductListing &row, int i) {
        row.SetData(products[static_cast<std::size_t>(i)]);
    });
}

void UIComponentStoreProductListing::SetData(const StoreProductDisplay &product) {
    product.ShowOn(*_itemDisplay);
    _name->setText(product.displayText);
}

#include "moc_UIComponentStoreProductListing.cpp"
