// The prizes of an event as chests on a progress bar, for events that have a panel of their own.
#pragma once
#include "events/GameEvent.h"
#include "platform/Component.h"
#include "ui/controls/Label.h"
#include "ui/controls/ProgressBar.h"
#include "ui/controls/ScrollList.h"
#include "ui/widgets/ChestButton.h"

class UIEventPrizeChests : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(ProgressBar, _slider)
    SCENE_REF(Label, _sliderDescription)
    SCENE_REF(RowRepeater, _prizeItemsHolder)

  public:
    // `metric` is logged when the player claims a chest.
    void Set(const GameEvent &event, const char *metric);

  private:
    void SetPrize(ChestButton &chest, int number);
    void Claim(int prizeId, ChestButton &chest);
    double PlaceOf(std::int64_t points) const; // on the bar, from 0 to 1

    int eventId_ = 0;
    const char *metric_ = "";
    std::vector<GameEventPrize> prizes_;
    std::vector<double> places_; // of the chests on the bar
    std::int64_t points_ = 0;
};
