// A row with a name and one or two values: statistics before and after an upgrade, bonuses, requirements, lines of a
// report. Each Set… function shows only the parts that it needs; ValueRow.qml places them.
#pragma once
#include "platform/Component.h"
#include "ui/controls/Button.h"
#include "ui/controls/Image.h"
#include "ui/controls/Label.h"

struct ResourceRowData {
    int ResourceId = 0;             // of ResourcesTypes
    std::int64_t ResourceValue = 0; // required amount, or remaining seconds
};

struct UpgradeRequirementRowData {
    QString IconName, Text;
    bool Status = false;       // met
    bool IgnoreStatus = false; // counts as met
    std::function<void()> Callback;
    std::optional<ResourceRowData> Resource;
    std::function<void()> StatusChanged; // called when the row has updated Status
};

struct UpgradeStatRowData {
    QString IconName, Text;
    double UpgradeValue = 0; // the increase; for times the current value
    std::uint32_t TotalValue = 0;
    bool ShowPercentage = false, IsTime = false;
};

class UIComponentDynamicValuesRow : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Label, _itemRank)
    SCENE_REF(Label, _itemName)
    SCENE_REF(Label, _normalText)
    SCENE_REF(QQuickItem, _arrowIcon)
    SCENE_REF(Label, _greenText)
    SCENE_REF(Image, _icon)
    SCENE_REF(QQuickItem, _separator)
    SCENE_REF(Button, _actionArea)
    SCENE_REF(Image, _statusIcon)
    SCENE_REF(Button, _button)
    // The row lies on wood, not on paper.
    Q_PROPERTY(bool onDark MEMBER _onDark NOTIFY onDarkChanged)

  public:
    enum RequirementRowType { Default, Research, Building, Item, Resource, Special, TimerInProgress };

    void SetForDarkText(const QString &text, const QString &value);
    void SetForGreenText(const QString &text, const QString &value);
    void SetForDarkTextAndIcon(const QString &text, const QString &value, const QString &icon);
    void SetForTime(const QString &text, double seconds);

    void SetForBonus(int bonusType, float value);
    void SetForBonus(const QString &text, const QString &icon);
    void SetForCommanderItemUpgrade(int bonusType, float value, float upgraded, bool isMaxLevel);
    void SetForSkillPoints(bool isMaxedOut, float currentReward, float nextReward); // not in use
    void SetForCastleBonus(const QString &text, const QString &value, Label::Tone tone);
    void SetForWheelEventChances(const QString &text, const QString &chance); // not in use
    void SetForUpgradeStat(const UpgradeStatRowData &data);

    void SetForUserDisplay(const QString &text, const QString &buttonText, const QString &icon,
                           std::function<void()> action);
    void SetForRankPrivileges(const QString &text, bool isGranted);
    void UpdateRankPrivileges(bool isGranted) { SetStatusImage(isGranted); } // not in use

    // Lines of reports. The last one has no separator.
    void SetForMonsterReport(const QString &key, const QString &value, bool isLast, Label::Tone tone = Label::Ink);
    void SetAsScoutReportBuildingsListing(const QString &building, const QString &level, bool isLast);
    void SetAsScoutReportReinforcingPlayersListing(const QString &player, bool isLast);
    void SetForReportAllianceResearchDonation(int rank, const QString &name, std::int64_t points, bool isLast);

    void SetForAllianceResearchRequirements(const QString &research, int level, std::function<void()> open);

    // The row and its record are kept up to date with the player's resources, or with the remaining time.
    void SetForUpgradeRequirement(RequirementRowType type, std::shared_ptr<UpgradeRequirementRowData> data);
    // The same for the alliance's resources, but without updates. Not in use.
    void SetForExpertiseResource(std::shared_ptr<UpgradeRequirementRowData> data);

  signals:
    void onDarkChanged();

  protected:
    void OnEnable() override;
    void OnDisable() override { _timer.Stop(); }

  private:
    // Shows the name and these parts of the row, and hides the others.
    void Show(const QString &name, std::initializer_list<QQuickItem *> parts);
    Label::Tone NameTone(bool isMet) const;
    void ShowValues(const QString &now, const QString &next);
    void SetStatusImage(bool isMet);
    void SetStatus(bool isMet);
    void Follow(void (UIComponentDynamicValuesRow::*update)());
    void UpdateResource();
    void UpdateTimer();
    bool ShowAmounts(std::uint64_t have);
    void OpenRequiredResourcesWindow();

    std::shared_ptr<UpgradeRequirementRowData> _data;
    void (UIComponentDynamicValuesRow::*update_)() = nullptr;
    FrameLoop::Ticker _timer;
    double timerEnd_ = 0;
    std::int64_t _requiredResourceQuantity = 0;
    bool _onDark = false;
};
