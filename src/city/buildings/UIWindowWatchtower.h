// The panel of the watchtower: incoming marches, and rallies being prepared against the player.
#pragma once
#include "marches/IncomingMarch.h"
#include "marches/Rally.h"
#include "platform/Component.h"
#include "ui/controls/Button.h"
#include "ui/controls/Image.h"
#include "ui/controls/Label.h"
#include "ui/controls/ScrollList.h"
#include "ui/widgets/Countdown.h"

// One march or rally: its sender, type and arrival, as far as the tower's level reveals them. Or what the player can do
// about them: raise a Peace Shield over the city, or call gatherers home. Drawn by IncomingRow.qml.
class UIIncomingMarchListing : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Image, _icon)
    SCENE_REF(Label, _title)
    SCENE_REF(Countdown, _date)
    SCENE_REF(Button, _button)

  public:
    void Set(const IncomingMarch &march);
    void SetRallyPreparation(const Rally &rally);
    void OfferShield();
    void OfferRecall();

  private:
    void Show(const char *icon, const QString &title, std::optional<DateTime> arrival, std::function<void()> open);
};

class UIWindowWatchtower : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(ScrollList, _scrollerContainer)
    SCENE_REF(QQuickItem, _noIncomingMarches)

  protected:
    void OnEnable() override;
    void OnDisable() override { nextArrival_.Cancel(); }

  private:
    void Set();

    std::vector<IncomingMarch> marches_;
    std::vector<Rally> rallies_;
    FrameLoop::Pending nextArrival_;
};
