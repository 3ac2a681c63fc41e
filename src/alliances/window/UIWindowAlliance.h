// "Window - Alliance": a menu whose entries lead to panels (AllianceContent.h) or, for players without an alliance, a
// panel to join or found one. The window has the title and the back button; the panel fills the sheet below.
#pragma once
#include "alliances/window/AllianceContent.h"
#include "ui/framework/PanelWindow.h"

class UIWindowAlliance : public PanelWindow {
    Q_OBJECT
    QML_ELEMENT

  public:
    void SetWindowContentType(AllianceWindowType type);

  protected:
    void OnEnable() override;
    int Home() const override;
    QString FileOf(int kind) const override;
    QString TitleOf(int kind) const override;
    void Prepare(Component &panel, int kind) override;
};
