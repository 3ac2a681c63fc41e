// What something takes of the city's resources, beside what there is: one tappable plate each, which leads to more of
// it. Follows the resources as they grow. Drawn by ResourceNeedsRow.qml.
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
    void Set(int resource, std::int64_t needed);
};

class ResourceNeeds : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(RowRepeater, _resourceHelpers)

  public:
    using Amounts = OrderedMap<int, std::int64_t>; // by resource; what is 0 is not shown

    void SetNeeded(const Amounts &needed);
    bool HasEnoughResources() const;

    Event<> changed; // of what there is

    // So many times the costs of one, which name the resources by their texts. Adds to the sum.
    static void Add(Amounts &sum, const OrderedMap<QString, std::uint32_t> &costs, std::int64_t count);

  protected:
    void OnEnable() override;
    void OnDisable() override { tick_.Stop(); }

  private:
    void Refresh();

    Amounts needed_;
    FrameLoop::Ticker tick_;
};
