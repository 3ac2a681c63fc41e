// The tabs of a player's profile. Other players see only some of them.
#pragma once
#include "account/profile/ProfileContent.h"
#include "platform/Component.h"
#include "state/PlayerProfile.h"
#include "ui/notices/UILoadingNote.h"
#include "ui/widgets/TabsControl.h"

class PlayerProfileSection : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(TabsControl, _toggleGroup)
    SCENE_REF(QQuickItem, _tabHolder)
    SCENE_REF(UILoadingNote, _note)

  public:
    void Set(int userId); // selects whose profile is shown; 0 for the player's own

    // For the tabs, which are shown only once the player's data is there.
    static const PlayerProfileSection &Containing(const QQuickItem &leaf);
    PlayerProfile Shown() const;
    bool IsGuest() const { return userId_ != 0; } // the profile is another player's

  protected:
    void Awake() override;
    void OnEnable() override;

  private:
    void ShowTabs();
    void SetActiveTab(int tab);

    int userId_ = 0;
    std::optional<PlayerProfile> guest_; // the other player, once the servers have replied
    Panels panels_;
    std::vector<PlayerProfileTab> visibleTabs_;
};
