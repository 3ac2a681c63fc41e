// "Modal - Incoming March": what the watchtower knows of an approaching army, or of a rally prepared against the
// player.
#pragma once
#include "bonuses/UIComponentDynamicValuesRow.h"
#include "marches/IncomingMarch.h"
#include "marches/Rally.h"
#include "ui/controls/ProgressBar.h"
#include "ui/controls/ScrollList.h"
#include "ui/framework/BaseScreen.h"
#include "ui/widgets/Rows.h"

class UIModalIncomingMarchDetails : public SimpleTweenScreen {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Label, _title)
    SCENE_REF(Image, _typeIcon)
    SCENE_REF(Image, _avatar)
    SCENE_REF(Label, _banner)
    SCENE_REF(Label, _date)
    SCENE_REF(Label, _senderName)
    SCENE_REF(Label, _senderCoordinates)
    SCENE_REF(Button, _goToSender)
    SCENE_REF(ProgressBar, _progress)
    SCENE_REF(QQuickItem, _noDetailsAvailable)
    SCENE_REF(QQuickItem, _details)
    SCENE_REF(RowRepeater, _commander)
    SCENE_REF(UIComponentListHeader, _troopsHeader)
    SCENE_REF(RowRepeater, _troops)
    SCENE_REF(UIComponentListHeader, _researchesHeader)
    SCENE_REF(RowRepeater, _researches)

  public:
    void Set(const IncomingMarch &march);
    void SetPreparingRally(const Rally &rally);

  protected:
    void OnShow() override;
    void OnHide() override { ticker_.Stop(); }

  private:
    struct Line {
        QString name, value, icon;
    };
    static void Fill(RowRepeater &rows, std::vector<Line> lines);
    void ShowSender(const QString &name, GridPosition place);
    void ShowDetails(const IncomingMarch &march);
    void UpdateTime();

    std::uint64_t march_ = 0; // the shown march, or 0
    std::uint64_t rally_ = 0; // the shown rally, or 0
    FrameLoop::Ticker ticker_;
};
