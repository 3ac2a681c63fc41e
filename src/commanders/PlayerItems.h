// The equipment and the supplies that the player owns, worn or not.
#pragma once
#include "commanders/CommanderItem.h"
#include "state/QueueTimer.h"

class CommanderOwnedItem {
  public:
    int ItemId = 0;
    int CurrentLevel = 0;
    int ItemsOwned = 0; // further copies
    int SlotId = 0;     // among the commander's slots of this kind; 0 for none
    std::uint32_t CommanderId = 0;

    void Read(Node json);
    bool IsEquippedOnCommander(std::uint32_t commanderId) const { return CommanderId == commanderId; }
};

class CommanderEquipmentItem : public CommanderOwnedItem {
  public:
    bool IsEquipped = false;

    void Read(Node json);
    const EquipmentItem *GetItemDefinition() const; // none when the document does not know it
};

class CommanderSupplyItem : public CommanderOwnedItem {
  public:
    int FinishAt = -1; // Unix seconds on the servers' clock; -1 before it is used

    void Read(Node json);
    const SupplyItem *GetItemDefinition() const;
};

class UpgradeHeroEquipmentTimer : public HelpableTimer {
  public:
    explicit UpgradeHeroEquipmentTimer(Node json);

    std::uint8_t EquipmentId = 0, Level = 0; // the level that it leads to

    QString GetStringType() const override { return "upgradeEquipment"; }
    QString GetVideoAdStringType() const override { return "equipment"; }
};

namespace Game {

extern std::vector<CommanderEquipmentItem> CommanderEquipmentItems;
extern std::vector<CommanderSupplyItem> CommanderSupplyItems;
extern std::shared_ptr<::UpgradeHeroEquipmentTimer> UpgradeEquipmentTimer;

} // namespace Game
