// "Commander Talent Upgrade": one talent, what it gives, and the parts needed for its next level.
#pragma once
#include "commanders/gear/UICommanderItemAvatar.h"
#include "items/UIDisplayAmountItem.h"
#include "ui/controls/ProgressBar.h"
#include "ui/controls/ScrollList.h"
#include "ui/framework/BaseScreen.h"
#include "ui/widgets/AmountControl.h"

class UIWindowCommanderTalentUpgrade : public SimpleTweenScreen {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Label, _title)
    SCENE_REF(UICommanderItemAvatar, talentSlot)
    SCENE_REF(Label, levelLabel)
    SCENE_REF(Label, description)
    SCENE_REF(RowRepeater, bonusesArea)
    SCENE_REF(ProgressBar, partsSlider)
    SCENE_REF(Button, upgradeButton)
    SCENE_REF(Button, exchangeButton)
    SCENE_REF(Button, getMorePartsButton)

  public:
    void Setup(std::uint32_t commanderId, int slotIndex); // from 0

  protected:
    void Awake() override;
    void OnEnable() override;

  private:
    const CommanderTalent *Talent() const;
    void Refresh();

    std::uint32_t SelectedCommanderId = 0;
    int SelectedTalentSlot = 0;
};

// "Modal - Convert Commander Talent": converts parts for any commander into parts of this talent.
class UIWindowCommanderTalentConvert : public SimpleTweenScreen {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Label, neededAmount)
    SCENE_REF(UIDisplayAmountItem, universalItem)
    SCENE_REF(UIDisplayAmountItem, talentItem)
    SCENE_REF(AmountControl, _amount)
    SCENE_REF(Button, confirmButton)

  public:
    void Setup(int talentPartId, int required); // for the next level

  protected:
    void Awake() override;
    void OnEnable() override;

  private:
    void Refresh();
    int Missing() const; // parts

    int partId_ = 0, required_ = 0;
    int missing_ = 0; // as last shown
};

// "Modal - Commander Talent How To Get"
class UIWindowCommanderTalentsHowToGet : public SimpleTweenScreen {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Label, _title)
    SCENE_REF(ProgressBar, _partsSlider)
    SCENE_REF(ScrollList, _list)

  public:
    void Setup(int talentPartId, int required, std::function<void()> convert); // required: for the next level

  protected:
    void OnEnable() override;

  private:
    void ShowOwned();

    int partId_ = 0, required_ = 0;
};
