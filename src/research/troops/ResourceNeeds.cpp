#include "research/troops/ResourceNeeds.h"
#include "localization/Format.h"
#include "localization/RunningAmount.h"
#include "state/Resource.h"
#include "ui/widgets/ResourcesWindow.h"

void UIResourceHelper::Set(int resource, std::int64_t needed, bool isNarrow) {
    const auto owned = static_cast<std::int64_t>(Game::ResourceAmount(resource));
    setIcon(ResourcesTypes::stringId.at(static_cast<std::size_t>(resource)));
    _resourceLabel->setText(Utils::FormatRunningAmount(static_cast<std::uint64_t>(std::max<std::int64_t>(0, owned)))
                            + (isNarrow ? "\n/" : "/") + Utils::FormatNumberKilo(needed));
    _resourceLabel->setTone(owned < needed ? Label::Missing : Label::Ready);
    const bool isMissing = owned < needed;
    SetButtonActions([resource, isMissing, quantity = isMissing ? needed - owned : needed] {
        ResourcesWindow::Open(resource, quantity, isMissing);
    });
}

void ResourceNeeds::Add(Amounts &sum, const OrderedMap<QString, std::uint32_t> &costs, std::int64_t count) {
    for (const int resource : ResourcesTypes::OrderedResources)
        if (const std::int64_t each = costs.Get(ResourcesTypes::stringId.at(static_cast<std::size_t>(resource))))
            sum[resource] += count * each;
}

void ResourceNeeds::OnEnable() {
    tick_ = FrameLoop::Ticker(1, [this] { Refresh(); }); // resources grow by themselves
}

void ResourceNeeds::SetNeeded(const Amounts &needed) {
    needed_ = {};
    for (const int resource : ResourcesTypes::OrderedResources)
        if (const std::int64_t amount = needed.Get(resource); amount > 0) needed_[resource] = amount;
    _resourceHelpers->Fill<UIResourceHelper>(needed_.size(), [this](UIResourceHelper &plate, int i) {
        const auto &[resource, amount] = *(needed_.begin() + i);
        plate.Set(resource, amount, needed_.size() > 3);
    });
}

void ResourceNeeds::Refresh() {
    _resourceHelpers->Refresh();
    changed();
}

bool ResourceNeeds::HasEnoughResources() const {
    return std::ranges::all_of(needed_, [](const auto &need) {
        return static_cast<std::int64_t>(Game::ResourceAmount(need.first)) >= need.second;
    });
}

#include "moc_ResourceNeeds.cpp"
