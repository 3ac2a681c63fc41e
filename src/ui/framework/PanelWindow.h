// A window that shows one panel at a time (Panels.h), with a way back through the previous ones. Its frame is a
// PanelFrame.
#pragma once
#include "ui/controls/Button.h"
#include "ui/framework/BaseScreen.h"
#include "ui/framework/Panels.h"

class PanelWindow : public SimpleTweenScreen {
    Q_OBJECT
    QML_ANONYMOUS
    SCENE_REF(Label, _windowName)
    SCENE_REF(QQuickItem, _windowHolder)
    SCENE_REF(Button, _backButton)

  protected:
    void Awake() override;
    void OnShow() override;
    void OnClosed() override;

    // Each window has its own enumeration of panel kinds.
    virtual int Home() const = 0; // the first panel
    virtual QString FileOf(int kind) const = 0;
    virtual QString TitleOf(int kind) const = 0;
    virtual void Prepare(Component &, int /*kind*/) {} // called before a panel is shown

    void GoTo(int kind); // at once, or when the window opens
    void KeepHome();     // starts over if Home() has changed

  private:
    void ShowPanel();

    Panels panels_;
    std::vector<int> way_; // panels on the way back; the last one is visible
};
