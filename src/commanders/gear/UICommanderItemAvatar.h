// The small square tile for a piece of equipment, a supply or a talent of a commander, or for an empty slot. Drawn by
// CommanderItemTile.qml. Each Set function sets everything.
#pragma once
#include "commanders/Commander.h"
#include "commanders/CommanderSlots.h"
#include "ui/controls/Button.h"
#include "ui/widgets/Countdown.h"

class UICommanderItemAvatar : public Button {
    Q_OBJECT
    QML_NAMED_ELEMENT(CommanderItemTileControl)
    Q_PROPERTY(QString caption READ Caption NOTIFY contentChanged) // its level
    Q_PROPERTY(QString count READ Count NOTIFY contentChanged)     // owned, and needed for the next level
    Q_PROPERTY(bool canUpgrade READ CanUpgrade NOTIFY contentChanged)
    Q_PROPERTY(bool locked READ IsLocked NOTIFY contentChanged)
    Q_PROPERTY(bool empty READ IsEmpty NOTIFY contentChanged)
    Q_PROPERTY(int badge READ Badge NOTIFY contentChanged)
    Q_PROPERTY(QString medal READ Medal NOTIFY contentChanged) // the background of a talent's icon
    Q_PROPERTY(bool ofSet READ IsOfSet NOTIFY contentChanged)  // another piece of its set is worn, too
    Q_PROPERTY(bool supplySlot READ IsSupplySlot NOTIFY contentChanged)
    Q_PROPERTY(Countdown *timer MEMBER timer_)

  public:
    explicit UICommanderItemAvatar(QQuickItem *parent = nullptr) : Button(parent) { setShape("tile-"); }

    void Set(const CommanderEquipmentItem &piece);       // with the copies for its upgrade
    void SetToWear(const CommanderEquipmentItem &piece); // where it can only be put on
    void Set(const CommanderSupplyItem &supply, bool isInSlot = false);
    void SetDefinition(const EquipmentItem &item); // not owned by the player
    void SetDefinition(const SupplyItem &item, int level = 0);
    // A slot of the commander, with its contents.
    void SetAsEquipmentSlot(const CommanderExtraItemSlot &place, const Commander &commander);
    void SetAsPresetSlot(const CommanderExtraItemSlot &place, const Commander::Preset *preset);
    // A tap shows what the talent gives. The tile is hidden if the commander has fewer talents.
    void SetAsTalent(const Commander &commander, int slotIndex, bool withArrow = true);
    // A talent of any player's commander. Levels by slot, from 1; empty if unknown.
    void SetAsSeenTalent(const Commander &commander, PlayerSide side, int slotIndex,
                         const OrderedMap<int, int> &levels);

    const QString &Caption() const { return content_.caption; }
    const QString &Count() const { return content_.count; }
    bool CanUpgrade() const { return content_.canUpgrade; }
    bool IsLocked() const { return content_.isLocked; }
    bool IsEmpty() const { return content_.isEmpty; }
    int Badge() const { return content_.badge; }
    const QString &Medal() const { return content_.medal; }
    bool IsOfSet() const { return content_.isOfSet; }
    bool IsSupplySlot() const { return content_.isSupplySlot; }

  signals:
    void contentChanged();
    void upgraded(); // the piece of equipment that the player sees

  private:
    struct Content {
        QString icon;
        ItemRarity rarity = ItemRarity::Unset;
        QString caption = {}, count = {};
        int badge = 0;
        bool canUpgrade = false, isLocked = false, isEmpty = false;
        std::int64_t finishAt = 0; // of a running supply
        QString medal = {};
        bool isOfSet = false, isSupplySlot = false;
        int piece = 0, level = 0; // of equipment
    };
    void Show(Content content);
    void ExplainOnTap(const CommanderTalent &talent, int level, const Commander &commander, PlayerSide side);
    static Content Of(const CommanderEquipmentItem &piece);
    static Content OfEmpty(const CommanderExtraItemSlot &place);

    Content content_;
    Countdown *timer_ = nullptr;
};
