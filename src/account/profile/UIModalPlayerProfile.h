// "Modal - Player Profile": short view of another player, and a button to the whole profile.
#pragma once
#include "account/profile/UIPlayerHeader.h"
#include "account/profile/UIPlayerProfilePlayerOptions.h"
#include "ui/controls/ScrollList.h"
#include "ui/framework/BaseScreen.h"
#include "ui/notices/UILoadingNote.h"
#include "ui/widgets/UIComponentModalInfo.h"

class UIModalPlayerProfile : public SimpleTweenScreen {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(UIPlayerHeader, _header)
    SCENE_REF(UIPlayerProfilePlayerOptions, _playerOptions)
    SCENE_REF(UIComponentModalInfo, _alliance)
    SCENE_REF(Button, _inviteToAlliance)
    SCENE_REF(QQuickItem, _titlesContainer)
    SCENE_REF(RowRepeater, _titles)
    SCENE_REF(UILoadingNote, _note)

  public:
    static void Open(const PlayerProfile &profile); // with the data of a list
    static void Open(int userId);                   // requests the player's data
    void Set(const PlayerProfile &profile);
    void Ask(int userId);

  protected:
    void Awake() override;
    void OnEnable() override;

  private:
    void ShowInvitation();

    PlayerProfile playerProfile_;
};
