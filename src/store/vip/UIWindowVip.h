// The player's VIP: level, today's points, remaining time, and the benefits of each level. Opens at the player's own
// level, or at a given one:
//
//     OpenScreen<UIWindowVip>("VIP", [](UIWindowVip &window) { window.SetSpecificLevel(1); });
#pragma once
#include "store/StoreDefinitions.h"
#include "store/vip/UIVipMyLevelHelper.h"
#include "ui/celebration/Glory.h"
#include "ui/controls/ScrollList.h"
#include "ui/framework/BaseScreen.h"
#include "ui/widgets/Countdown.h"
#include "ui/widgets/UIComponentRedDot.h"

struct VipLevelBenefit {
    QString BenefitDescription, BenefitValue;
    bool IsNew = false; // not available at the level before

    // The benefits of a level, the new ones first.
    static std::vector<VipLevelBenefit> Of(const VipLevel &level, const VipLevel &before);
    static QString GainsOf(std::uint32_t before, std::uint32_t level); // the two best that are new, in a line each
    bool operator==(const VipLevelBenefit &) const = default;
};

// Drawn by VipBenefitRow.qml.
class UIVipBonusRowListing : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Label, _bonusName)
    SCENE_REF(Label, _bonusValue)
    SCENE_REF(QQuickItem, _newBadge)

  public:
    void Set(const VipLevelBenefit &benefit);
};

// A level's chest: the free daily one, or the one on sale. Drawn by VipChest.qml.
class UIVipLevelChest : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Label, _title)
    SCENE_REF(Button, _tooltipChestButton)
    SCENE_REF(UIComponentRedDot, _notification)
    SCENE_REF(Label, _label) // says that the chest needs a higher level
    SCENE_REF(Button, _collectButton)
    SCENE_REF(Countdown, _priceLabel)
    Q_PROPERTY(ChestType type MEMBER _chestType NOTIFY typeChanged)

  public:
    enum ChestType { Daily, Vip };
    Q_ENUM(ChestType)

    void SetVipChests(std::uint32_t level);
    void MarkAsSeen(); // marks the chest on sale for this level as seen

  signals:
    void typeChanged();
    void collected();

  protected:
    void Awake() override;
    void OnDisable() override { MarkAsSeen(); }

  private:
    void SetDaily();
    void SetSold();
    void ShowTooltip();
    void Collect();
    QString GetChestName() const;

    ChestType _chestType = Daily;
    std::uint32_t _level = 0;
    VipLevel _selectedVipLevel;
};

// Explains the points of today and tomorrow. Drawn by VipTodaysPoints.qml.
class UIVipTodaysPoints : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Label, _todayPoints)
    SCENE_REF(Label, _tomorrowPoints)
    SCENE_REF(Label, _daysInaRow)
    SCENE_REF(Glory, _glory)

  public:
    void OpenWindow();
};

class UIWindowVip : public SimpleTweenScreen {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Label, _todayPoints)
    SCENE_REF(Button, _claimButton)
    SCENE_REF(Countdown, _claimLabel)
    SCENE_REF(UIComponentRedDot, _notification)
    SCENE_REF(Button, _infoButton)
    SCENE_REF(UIVipTodaysPoints, _todaysPointsModal)
    SCENE_REF(Countdown, _activeVipLabel)
    SCENE_REF(Button, _activateVipButton)
    SCENE_REF(Label, _selectedVipTitle)
    SCENE_REF(Button, _nextVipButton)
    SCENE_REF(Button, _prevVipButton)
    SCENE_REF(UIVipLevelChest, _dailyChest)
    SCENE_REF(UIVipLevelChest, _vipChest)
    SCENE_REF(ScrollList, _scroller)

  public:
    void SetSpecificLevel(std::uint32_t level); // and points at its chest on sale
    std::uint32_t CurrentVipLevelNo() const;

  protected:
    void Awake() override;
    void OnEnable() override;
    void OnHide() override;

  private:
    void SetData();
    void UpdateClaimButton();
    void UpdateActivateVipButton();
    void SetLevel(std::uint32_t level);
    void SetLevelBenefits();
    void OnClaimTodaysPoints();

    std::optional<std::uint32_t> _currentVipLevelNo; // if empty, follows the player's own level
    std::vector<VipLevelBenefit> _data;
};
