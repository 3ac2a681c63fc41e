// "Commander Items": the items that fit a slot of a commander or preset, each with the bonuses that would improve or
// get worse. Closes once the player has chosen one. Outfit.h describes when changes are sent.
#pragma once
#include "commanders/CommanderSlots.h"
#include "commanders/gear/Outfit.h"
#include "commanders/gear/UICommanderItemAvatar.h"
#include "items/speedups/UIComponentTimerProgress.h"
#include "ui/controls/ScrollList.h"
#include "ui/framework/BaseScreen.h"

// One item. Drawn by CommanderItemRow.qml.
class UICommanderItemListing : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(UICommanderItemAvatar, _commanderItemAvatar)
    SCENE_REF(Label, _titleLabel)
    SCENE_REF(Label, _rarityLabel)
    SCENE_REF(Label, _equippedStatusLabel)
    SCENE_REF(Label, _bonuses)
    SCENE_REF(QQuickItem, _tickImage)
    SCENE_REF(Button, _equipButton)
    SCENE_REF(Button, _upgradeButton)
    SCENE_REF(Button, _setInfoButton)
    SCENE_REF(UIComponentTimerProgress, _upgradeProgress)

  public:
    struct Data {
        QString title, rarity, status, bonuses; // bonuses: markup
        QString description;                    // shown by a tap on the picture
        bool isWorn = false;
        bool canEquip = true; // otherwise a tap explains why not
        QString equipText;
        std::function<void(Button &button)> equip;
        QString equipOrder; // rows with the same one wait for one another's reply
        QString upgradeText;
        std::function<void()> upgrade, openSet; // empty if not available
        std::shared_ptr<QueueTimer> job;        // its running upgrade
    };
    void Set(const Data &data);
};

class UIWindowCommanderItems : public SimpleTweenScreen {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Label, _titleLabel)
    SCENE_REF(Label, _noItemsLabel)
    SCENE_REF(ScrollList, _scroller)
    SCENE_REF(Button, _filterButton)

  public:
    static void Open(const CommanderExtraItemSlot &slot, std::uint32_t commanderId);
    static void OpenForPreset(const CommanderExtraItemSlot &slot, std::uint32_t commanderId, int presetSlot);

  protected:
    void Awake() override;
    void OnEnable() override;

  private:
    void Setup(const CommanderExtraItemSlot &slot, std::uint32_t commanderId, int presetSlot);
    void Refresh();
    // The items that fit this slot; with a purpose, only those that help with it.
    std::vector<int> PiecesFor(const CommanderPurpose *purpose) const;
    std::vector<CommanderSupplyItem> SuppliesFor(const CommanderPurpose *purpose) const;
    void ListEquipment();
    void ListSupplies();
    void ShowPiece(UICommanderItemListing &row, const CommanderEquipmentItem &piece);
    void ShowSupply(UICommanderItemListing &row, const CommanderSupplyItem &supply);
    void EquipSupply(Button &button, const CommanderSupplyItem &supply);

    const CommanderExtraItemSlot *slot_ = nullptr;
    Outfit outfit_;
    std::optional<CommanderPurpose> filter_;
    std::vector<int> pieces_;
    int takenOff_ = 0; // stays on top, so that a second tap doesn't put on another piece
    std::vector<CommanderSupplyItem> supplies_;
};
