// Shows what the player has just received, 25 rewards at a time. Callers show "Modal - Rewards" and then fill it;
// rewards that arrive while it is open follow on the next pages.
#pragma once
#include "items/ItemModel.h"
#include "ui/celebration/Glory.h"
#include "ui/controls/Button.h"
#include "ui/controls/FilledRows.h"
#include "ui/controls/ProgressBar.h"
#include "ui/controls/ScrollList.h"
#include "ui/framework/BaseScreen.h"

class UIWindowRewards : public SimpleTweenScreen {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(RowRepeater, _rewards)
    SCENE_REF(ProgressBar, _rewardProgress)
    SCENE_REF(Button, _okButton)
    SCENE_REF(Glory, _glory)
    Q_PROPERTY(bool isTimer MEMBER isTimer NOTIFY isTimerChanged)
    Q_PROPERTY(QString title MEMBER title NOTIFY reasonChanged) // empty: the usual one
    Q_PROPERTY(QString reason MEMBER reason NOTIFY reasonChanged)

  public:
    static constexpr std::size_t PAGE = 25;

    bool isTimer = false; // closes by itself after 3 s
    QString title, reason;

    // False if others are still shown, and these follow on the next page.
    bool SetupRewards(const std::vector<ItemModel> &itemModels, bool isTavern, bool isEvent);
    void Explain(const QString &newTitle, const QString &newReason); // the visible page; the next ones have no reason

  signals:
    void isTimerChanged();
    void reasonChanged();

  protected:
    void Awake() override;
    void OnShow() override { _glory->Present(*_rewards); }
    void OnEnable() override;
    void OnHide() override;

  private:
    Routine<> ICloseAfterAWhile();

    void ShowPage();
    void ShowWhatIsNext();

    std::vector<ItemModel> _nextUpItems;
    bool isFilled_ = false, _isTavern = false, isChapter_ = false;
};
