// "Modal - Item Received": the equipment or supplies for commanders that the player has just got from a chest.
#pragma once
#include "items/ItemsHandler.h"
#include "ui/celebration/Glory.h"
#include "ui/controls/Label.h"
#include "ui/controls/ScrollList.h"
#include "ui/framework/BaseScreen.h"

class UIModalItemsReceived : public SimpleTweenScreen {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Label, titleLabel)
    SCENE_REF(Label, descriptionLabel)
    SCENE_REF(ScrollGrid, itemsGrid)
    SCENE_REF(Glory, _glory)

  public:
    // They show nothing without pieces: the game may not know those of a new chest.
    static void ShowEquipment(std::vector<Item> pieces);
    static void ShowSupplies(std::vector<Item> pieces);

  protected:
    void OnShow() override;
    void OnHide() override { pieces_.clear(); }

  private:
    void Show(const QString &title, const QString &description, const std::vector<Item> &pieces);

    std::vector<Item> pieces_; // of all chests since the window was opened
};
