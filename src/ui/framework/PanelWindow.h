// A window with one panel in sight at a time (Panels.h), and the way back through those that the player came by. Its
// frame is a PanelFrame.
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

    // The kinds of panels are an enumeration of the window's own.
    virtual int Home() const = 0; // what the window begins with
    virtual QString FileOf(int kind) const = 0;
    virtual QString TitleOf(int kind) const = 0;
    virtual void Prepare(Component &, int /*kind*/) {} // a panel that will be in sight

    void GoTo(int kind); // of an open window at once, of one that opens from its beginning
    void KeepHome();     // begins anew when it is another by now

  private:
    void ShowPanel();

    Panels panels_;
    std::vector<int> way_; // to the one in sight, which is the last
};
