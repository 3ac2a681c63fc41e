// "Commander Promote Result": what a promotion or the upgrade of a talent has brought.
#pragma once
#include "commanders/CommanderPopupButton.h"
#include "commanders/gear/UICommanderItemAvatar.h"
#include "ui/celebration/Glory.h"
#include "ui/controls/Image.h"
#include "ui/controls/ScrollList.h"
#include "ui/framework/BaseScreen.h"

class UIWindowCommanderPromoteResult : public SimpleTweenScreen {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Label, _title)
    SCENE_REF(CommanderPopupButton, commanderButton)
    SCENE_REF(UICommanderItemAvatar, talentSlot)
    SCENE_REF(Label, _from)
    SCENE_REF(Label, _to)
    SCENE_REF(RowRepeater, bonusesArea)
    SCENE_REF(Glory, _glory)
    SCENE_REF(Image, _star) // of the new rank

  public:
    // If the player has left the window that ordered the growth before the reply, a notice leads to the result.
    static void Open(bool isAwaited, const QString &title, const QString &text,
                     std::function<void(UIWindowCommanderPromoteResult &)> prepare);
    void SetForTalent(std::uint32_t commanderId, int slotIndex, int previousLevel);
    void SetForPromotion(std::uint32_t commanderId, int unlockedTalentSlot); // -1 for none

  protected:
    void OnShow() override { StartRoutine(IReveal()); }

  private:
    Routine<> IReveal();
};
