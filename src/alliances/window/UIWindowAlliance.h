// "Window - Alliance": all that the members of an alliance have in common, and for players without one the way into it.
// It opens with a menu; each entry leads to a panel (AllianceContent.h). The window has the title and the way back; the
// panel fills the sheet below them.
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
