// "Window - Player Profile": a player's profile in tabs. For the player's own, it contains all of "User Profile" and
// replaces it if profiles are enabled; for others, it shows what is public.
//
//     UIWindowPlayerProfile::Open(userId);
#pragma once
#include "account/profile/UIWindowUserProfile.h"

class UIWindowPlayerProfile : public UIWindowUserProfile {
    Q_OBJECT
    QML_ELEMENT

  public:
    static void Open(int userId);
    void Set(int userId); // call while the window opens; by default the profile is the player's own
    bool IsOwn() const override { return userId_ == 0; }

  protected:
    void OnShow() override;
    void OnClosed() override;
    QString FileOf(int kind) const override;
    void Prepare(Component &panel, int kind) override;

  private:
    int userId_ = 0;
    bool isNew_ = false; // the tabs have not been shown since the window opened
};
