// "User Profile": the player's data and all settings, one view at a time. ProfileContent.h explains how to add one.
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
