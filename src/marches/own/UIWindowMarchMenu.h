// "March Menu": all armies that the player has outside the city.
#pragma once
#include "marches/own/UIMarchMenuEntry.h"
#include "ui/framework/BaseScreen.h"

class UIWindowMarchMenu : public SimpleTweenScreen {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(ScrollList, scrollView)

  protected:
    void OnShow() override;
    void OnHide() override { ticker_.Stop(); }

  private:
    void UpdateView();

    std::vector<MarchMenuEntry> entries_;
    FrameLoop::Ticker ticker_;
};
