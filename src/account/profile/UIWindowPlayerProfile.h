// "Window - Player Profile": what a player tells of themselves, in leaves. The player's own has all that "User Profile"
// has, and takes its place where that is switched on; of others there is what is public.
//
//     UIWindowPlayerProfile::Open(userId);
#pragma once
#include "account/profile/UIWindowUserProfile.h"
#include "net/Response.h"
#include "state/PlayerProfile.h"

class UIWindowPlayerProfile : public UIWindowUserProfile {
    Q_OBJECT
    QML_ELEMENT

  public:
    static void Open(int userId);
    void Set(int userId); // 0 for the player's own

    // Whose profile the window shows; none until the servers have told of another player.
    static const PlayerProfile *Shown();
    static inline bool IsGuest = false; // it is another player's
    static inline Event<> OnShown;      // another profile is shown

  protected:
    void OnShow() override;
    void OnClosed() override;
    QString FileOf(int kind) const override;

  private:
    void Load();
    static Routine<Response> IGetPublicProfile(QPointer<UIWindowPlayerProfile> window, int userId);

    int _userId = 0;
};
