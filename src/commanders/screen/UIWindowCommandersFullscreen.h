// "Commanders Fullscreen": one commander, large, with all that the player can do for it. A swipe leads to the next one,
// and a tap on the strip below to any other.
#pragma once
#include "commanders/Commander.h"
#include "ui/celebration/Glory.h"
#include "ui/controls/Button.h"
#include "ui/controls/Image.h"
#include "ui/controls/ProgressBar.h"
#include "ui/controls/ScrollList.h"
#include "ui/framework/BaseScreen.h"

struct CommanderExtraItemSlot;

class UIWindowCommandersFullscreen : public BaseScreen {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(ScrollList, _portraits) // one page each
    SCENE_REF(Glory, _glory)          // in front of the portrait
    SCENE_REF(ScrollList, commandersPopup)
    SCENE_REF(Button, _previousButton)
    SCENE_REF(Button, _nextButton)
    SCENE_REF(Label, commanderRarity)
    SCENE_REF(Label, commanderName)
    SCENE_REF(Image, countryFlag)
    SCENE_REF(Label, countryName)
    SCENE_REF(Label, specializationName)
    SCENE_REF(Image, specializationIcon)
    SCENE_REF(RowRepeater, _leftSlots)
    SCENE_REF(RowRepeater, _rightSlots)
    // For a recruited commander, and for the others
    SCENE_REF(QQuickItem, _growth)
    SCENE_REF(QQuickItem, _source)
    SCENE_REF(Label, currentLevelLabel)
    SCENE_REF(ProgressBar, xpSlider)
    SCENE_REF(Button, addXPButton)
    SCENE_REF(Label, rankName)
    SCENE_REF(RowRepeater, rankStars)
    SCENE_REF(Button, rankUpButton)
    SCENE_REF(Image, sourceImage)
    SCENE_REF(Label, sourceText)
    SCENE_REF(ProgressBar, sourceProgress)
    SCENE_REF(RowRepeater, _talents)
    SCENE_REF(Button, recruitSkillsButton)
    SCENE_REF(Button, autoEquipButton)
    SCENE_REF(Button, unequipAllButton)
    SCENE_REF(RowRepeater, _presetSlots)
    SCENE_REF(Button, presetsButton)
    SCENE_REF(Button, bonusesButton)
    SCENE_REF(Button, infoButton)
    Q_PROPERTY(int rarity MEMBER rarity_ NOTIFY rarityChanged)
    Q_PROPERTY(int skillPoints MEMBER skillPoints_ NOTIFY skillPointsChanged)
    Q_PROPERTY(bool canLearn MEMBER canLearn_ NOTIFY skillPointsChanged) // the player has experience to give

  public:
    static bool Shows(std::uint32_t commanderId);          // perhaps behind another window
    void ForceOpenForCommander(std::uint32_t commanderId); // selects it; call while opening
    // Selects a match, recruited if possible: the commander shown last, or else the first one.
    void SelectFor(const std::function<bool(const Commander &)> &isWanted);

  signals:
    void rarityChanged();
    void skillPointsChanged();

  protected:
    void Awake() override;
    void OnEnable() override;
    void OnShow() override;

  private:
    Commander *Selected() const { return Game::CommandersHandler.GetCommander(selectedCommanderId); }
    void Select(std::uint32_t id, bool withAnimation);
    void Step(int direction);
    void Sort(); // after a commander has changed
    void Refresh();
    void FillSlots(RowRepeater &row, std::size_t first, std::size_t count);
    void ShowGrowth(const Commander &commander);
    void ShowSource(const Commander &commander);
    void ShowPresets(const Commander &commander);
    void OpenPreset(int slot, Button *tapped);
    void OpenSlot(const CommanderExtraItemSlot &slot);
    void OnRecruitSkillsButtonPressed();
    // If not, the player is told why.
    bool CanChangeEquipment() const;
    bool CanUsePresets() const;

    std::vector<std::uint32_t> order_; // that of the pages and of the strip
    std::uint32_t selectedCommanderId = 0;
    int rarity_ = 0;
    int skillPoints_ = 0;
    bool canLearn_ = false;
    bool isTurning_ = false; // the code moves the pages, not the player
    qreal pulled_ = 0;       // how far the player has pulled the pages past their end
    FrameLoop::Pending introduction_;
};
