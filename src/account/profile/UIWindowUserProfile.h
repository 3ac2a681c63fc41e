// "User Profile": who the player is, and all that can be set up. One view at a time; ProfileContent.h tells how to add
// one.
#pragma once
#include "account/profile/ProfileContent.h"
#include "ui/framework/PanelWindow.h"

class UIWindowUserProfile : public PanelWindow {
    Q_OBJECT
    QML_ELEMENT

  public:
    bool IsUninterrupted() const override { return true; }
    virtual bool IsOwn() const { return true; }
    void SetWindowContentType(PlayerProfileModal type) { GoTo(static_cast<int>(type)); }

  protected:
    int Home() const override { return static_cast<int>(PlayerProfileModal::Profile); }
    QString FileOf(int kind) const override;
    QString TitleOf(int kind) const override;
};
