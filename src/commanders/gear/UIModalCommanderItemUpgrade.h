// "Commander Item Upgrade": raises a piece of equipment by one or more levels, for copies of it, silver and time, or
// makes a supply from those of lower levels.
#pragma once
#include "bonuses/UIComponentDynamicValuesRow.h"
#include "commanders/gear/UICommanderItemAvatar.h"
#include "ui/controls/ScrollList.h"
#include "ui/controls/Toggle.h"
#include "ui/framework/BaseScreen.h"

class UIModalCommanderItemUpgrade : public SimpleTweenScreen {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Label, _titleLabel)
    SCENE_REF(UICommanderItemAvatar, _commanderItemAvatar)
    SCENE_REF(Label, _rarityLabel)
    SCENE_REF(Label, _descriptionLabel)
    SCENE_REF(Label, _modalScopeLabel)
    SCENE_REF(RowRepeater, _levelSelectors)
    SCENE_REF(RowRepeater, _bonusesGroup)
    SCENE_REF(RowRepeater, _requirements)
    SCENE_REF(Button, _upgradeButton)
    SCENE_REF(Label, _upgradeButtonLabel) // the duration
    SCENE_REF(Button, _instantUpgradeButton)
    SCENE_REF(Label, _instantUpgradeButtonLabel)

  public:
    static void OpenForEquipment(int itemId);
    // The level of the player's supply, with which the better ones are compared.
    static void OpenForSupply(int itemId, int level);
    static void ShowUpgraded(int equipmentId, int level); // a notice

  protected:
    void Awake() override;
    void OnEnable() override;

  private:
    void Setup(int itemId, bool isSupply, int level);
    const CommanderItem *Definition() const;
    int CurrentLevel() const; // 1 for a supply, as 2 is the lowest level that can be made
    bool IsReachable(int level) const;
    void Refresh();
    void ShowLevels(int now, int last); // to choose from
    void ShowBonuses(const CommanderItem &definition, bool isDone);
    int ShowNeeds(const CommanderItem &definition, bool isDone); // returns the duration in seconds
    bool HasSilver();                                            // if not, opens the window to get more
    void Upgrade();
    void InstantUpgrade();

    int itemId_ = 0, _selectedLevel = 0;
    int comparedLevel_ = 0; // of a supply
    bool isSupply_ = false, canUpgrade_ = false;
    std::int64_t _silverCost = 0;
    int goldCost_ = 0;
};
