// The resources that something costs, beside what the player has: a button for each, which opens the window to get
// more. Updated as the resources grow. Drawn by ResourceNeedsRow.qml.
#pragma once
#include "platform/Component.h"
#include "platform/OrderedMap.h"
#include "ui/controls/Button.h"
#include "ui/controls/Label.h"
#include "ui/controls/ScrollList.h"

class UIResourceHelper : public Button {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Label, _resourceLabel)

  public:
    using Button::Button;
    void Set(int resource, std::int64_t needed, bool isNarrow); // a narrow one shows the two numbers in two lines
};

class ResourceNeeds : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(RowRepeater, _resourceHelpers)

  public:
    using Amounts = OrderedMap<int, std::int64_t>; // by resource; 0 is not shown

    void SetNeeded(const Amounts &needed);
    bool HasEnoughResources() const;

    Event<> changed; // the player's resources were updated

    // Adds the costs of one, times the count, to the sum. The keys of the costs are the resources' string ids.
    static void Add(Amounts &sum, const OrderedMap<QString, std::uint32_t> &costs, std::int64_t count);

  protected:
    void OnEnable() override;
    void OnDisable() override { tick_.Stop(); }

  private:
    void Refresh();

    Amounts needed_;
    FrameLoop::Ticker tick_;
};
