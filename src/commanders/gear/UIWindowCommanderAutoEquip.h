// "Commander AutoEquip": the player picks a purpose, for which the game then chooses equipment or skills, or filters a
// list.
#pragma once
#include "commanders/Commander.h"
#include "commanders/CommanderItem.h"
#include "ui/controls/Button.h"
#include "ui/controls/ScrollList.h"
#include "ui/controls/Toggle.h"
#include "ui/framework/BaseScreen.h"

class UIWindowCommanderAutoEquip : public SimpleTweenScreen {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Label, _windowTitle)
    SCENE_REF(Label, _description)
    SCENE_REF(RowRepeater, _purposes)
    SCENE_REF(QQuickItem, _checkmarkArea)
    SCENE_REF(Toggle, _checkmark)
    SCENE_REF(Button, _infoButton) // explains the checkmark
    SCENE_REF(Button, _autoEquipButton)

  public:
    using Choose = std::function<void(const CommanderPurpose &purpose, bool fromOthers)>;
    using Count = std::function<std::size_t(const CommanderPurpose &purpose)>;

    // The tapped button shows that the commander is being equipped.
    static void OpenForEquipment(std::uint32_t commanderId, Button *tapped = nullptr);
    static void OpenForPreset(std::uint32_t commanderId, Choose choose);
    static void ShowNothingBetter(); // tells the player that there is no equipment to choose
    static void OpenForSkills(std::uint32_t commanderId, Choose choose);
    static void OpenForFilter(Count count, Choose choose); // shows the count before the player confirms

  protected:
    void Awake() override;

  private:
    static void Open(CommanderPurpose::Type type, std::uint32_t commanderId, bool canTakeFromOthers, Choose choose,
                     Count count = {});
    const std::vector<CommanderPurpose> &Purposes() const;
    void Refresh();
    void ShowCount();

    CommanderPurpose::Type type_ = CommanderPurpose::Type::Equipment;
    Choose choose_;
    Count count_;
    std::size_t chosen_ = 0;
};
