// "Modal - Player Titles": all titles that a player holds, with their bonuses.
#pragma once
#include "state/PlayerProfile.h"
#include "ui/controls/Image.h"
#include "ui/controls/Label.h"
#include "ui/controls/ScrollList.h"
#include "ui/framework/BaseScreen.h"

// Drawn by TitlesItem.qml.
class UIModalTitlesItem : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Label, _title)
    SCENE_REF(Label, _bonuses)
    SCENE_REF(Label, _kingdom)
    SCENE_REF(Image, _icon)

  public:
    void Set(int realKingdomId, int titleId);
};

class UIModalPlayerTitles : public SimpleTweenScreen {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Label, _title)
    SCENE_REF(ScrollList, _rows)

  public:
    static void Open(const PlayerProfile &profile);

  protected:
    void OnShow() override;

  private:
    void Show();

    PlayerProfile profile_;
};
