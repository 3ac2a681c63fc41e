// "Commander Skills": the skill tree of a commander, or of one of its presets. In a preset, points only change its
// draft.
#pragma once
#include "commanders/Commander.h"
#include "ui/controls/ScrollList.h"
#include "ui/framework/BaseScreen.h"
#include "ui/widgets/AmountControl.h"
#include "ui/widgets/TreeControl.h"

// Whose skills the two windows show.
struct SkillOwner {
    std::uint32_t commanderId = 0;
    int presetSlot = 0; // 0: the commander itself

    const Commander *Get() const { return Game::CommandersHandler.GetCommander(commanderId); }
    Commander::Levels Levels() const;
    int AvailableSkillPoints() const;
    // Raises skills to these levels. Unless they are for a preset, sends them to the servers; until the reply, no
    // button can raise others.
    void Raise(Commander::Levels levels, Button *tapped) const;
};

class UIWindowCommanderSkills : public SimpleTweenScreen {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Label, _title)
    SCENE_REF(Label, _pointsLeft)
    SCENE_REF(TreeControl, _tree)
    SCENE_REF(Button, _resetButton)
    SCENE_REF(Button, _autoAssignButton)

  public:
    static void Open(std::uint32_t commanderId, int presetSlot = 0);

  protected:
    void Awake() override;
    void OnEnable() override;

  private:
    void Set(SkillOwner owner);
    void Refresh();
    void ResetSkillPoints();

    SkillOwner owner_;
};

// "Modal - Commander Assign Skills": one skill, and how far to raise it.
class UIWindowCommanderAssignSkills : public SimpleTweenScreen {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Label, _title)
    SCENE_REF(Image, _icon)
    SCENE_REF(Label, _levelLabel)
    SCENE_REF(Label, _description)
    SCENE_REF(Label, _reward)
    SCENE_REF(AmountControl, _amount)
    SCENE_REF(RowRepeater, _requirements)
    SCENE_REF(Button, _confirmButton)
    SCENE_REF(Button, _toHereButton)    // raises the skills before it until it unlocks
    SCENE_REF(Button, _maxToHereButton) // raises these and itself to their highest levels

  public:
    void Set(int skillId, SkillOwner owner);

  protected:
    void Awake() override;
    void OnEnable() override;

  private:
    void Refresh();
    void ShowReward();
    void AskToRaise(const Commander::Levels &levels, const QString &question);

    int skillId_ = 0, level_ = 0; // now
    bool canRaise_ = false;
    SkillOwner owner_;
};
