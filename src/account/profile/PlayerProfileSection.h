// The leaves of a player's profile. Others than the player see only what is meant for them.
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
    void Set(int userId); // whose it is from now on; 0 for the player's own

    // For the leaves, which are there only as long as the player that they show is known.
    static const PlayerProfileSection &Around(const QQuickItem &leaf);
    PlayerProfile Shown() const;
    bool IsGuest() const { return _userId != 0; } // it is another player's

  protected:
    void Awake() override;
    void OnEnable() override;

  private:
    void ShowTabs();
    void SetActiveTab(int tab);

    int _userId = 0;
    std::optional<PlayerProfile> _guest; // once the servers have told
    Panels _panels;
    std::vector<PlayerProfileTab> _visibleTabs;
};
