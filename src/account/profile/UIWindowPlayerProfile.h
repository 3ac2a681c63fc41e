// "Window - Player Profile": what a player tells of themselves, in leaves. The player's own has all that "User Profile"
// has, and takes its place where that is switched on; of others there is what is public.
//
//     UIWindowPlayerProfile::Open(userId);
#pragma once
#include "account/profile/UIWindowUserProfile.h"

class UIWindowPlayerProfile : public UIWindowUserProfile {
    Q_OBJECT
    QML_ELEMENT

  public:
    static void Open(int userId);
    void Set(int userId); // of a window that opens; without it the profile is the player's own
    bool IsOwn() const override { return _userId == 0; }

  protected:
    void OnShow() override;
    void OnClosed() override;
    QString FileOf(int kind) const override;
    void Prepare(Component &panel, int kind) override;

  private:
    int _userId = 0;
    bool _isNew = false; // its leaves have not been seen since it opened
};
