#include "events/UIModalHowItWorks.h"
#include "events/EventDoors.h"
#include "items/ItemRewards.h"
#include "localization/Localization.h"
#include "localization/ScriptLocalization.h"
#include "ui/framework/ScreenManager.h"

static const ScreenAsset asset("Modal - How It Works", "Client/Events/UIModalHowItWorks.qml");

using Type = EventDoors::HowItWorks;

void UIModalHowItWorks::Set(const EventRules &rules) {
    _title->setText(rules.Title);
    _content->setText(Label::Marked(rules.Paragraphs.join("\n\n")));
    _moreButton->setVisible(!rules.MoreText.isEmpty());
    _moreButton->setText(rules.MoreText);
    _moreButton->SetButtonActions(rules.ShowMore);
}

struct Page {
    Type type;
    const char *title;
    std::vector<const char *> paragraphs;
};
static const Page pages[] = {
    {Type::MonumentGather, "KvkHowItWorksButton", {"MonumentInfoPopupText1", "MonumentInfoPopupText2"}},
    {Type::Monster, "KvkHowItWorksButton", {"GuardianInfoPopupText1", "GuardianInfoPopupText2"}},
    {Type::NormalMiniWonder,
     "RegularMiniWondersInfoPopupTitle",
     {"RegularMiniWondersInfoPopupText1", "RegularMiniWondersInfoPopupText2", "RegularMiniWondersInfoPopupText3"}},
    {Type::AvABuilding,
     "AvaMiniWondersInfoPopupTitle",
     {"AvaMiniWondersInfoPopupText1", "AvaMiniWondersInfoPopupText2", "AvaMiniWondersInfoPopupText3"}},
    {Type::SuperMiniWonder, "KvkHowItWorksButton", {"MiniWondersInfoPopupText1", "MiniWondersInfoPopupText2"}},
    {Type::AllianceExpertise, "KvkHowItWorksButton", {"AllianceExpertiseDescription"}},
    {Type::ConversionPath, "KvkHowItWorksButton", {"ConversionPathInfo1", "ConversionPathInfo2"}},
    {Type::GoldRush,
     "KvkHowItWorksButton",
     {"RechargeRewardsInfo1", "RechargeRewardsInfo2", "RechargeRewardsInfo3", "RechargeRewardsInfo4"}},
};

static void Open(const EventRules &rules) {
    ScreenManager::Instance()->OpenScreen<UIModalHowItWorks>("Modal - How It Works",
                                                             [rules](UIModalHowItWorks &window) { window.Set(rules); });
}

void EventDoors::OpenHowItWorks(Type type, const QString &name) {
    const auto page = std::ranges::find(pages, type, &Page::type);
    if (page == std::end(pages)) return;
    EventRules rules{Localization::Text(page->title), {}};
    for (const char *term : page->paragraphs)
        rules.Paragraphs += Localization::Text(term).replace("{WonderName}", name);
    Open(rules);
}

// The prizes on the wheel and their chances. The servers don't send the chances with every new wheel.
static QString Chances(const WheelOfFortuneData &wheel) {
    QStringList lines{"<b>" + ScriptLocalization::WheelOfFortuneChances() + "</b>"};
    for (const WheelOfFortuneItem &prize : wheel.WheelOfFortuneItems) {
        const int *percent = wheel.WheelOfFortuneChances.Find(prize.SlotId);
        const ItemModel item{QString::number(prize.Id), static_cast<std::uint64_t>(prize.Amount)};
        lines += ItemRewards::Name({item}).front().second + (percent ? QString(": %1%").arg(*percent) : QString());
    }
    return lines.join('\n');
}

void EventDoors::OpenHowItWorks(const GameEvent &event) {
    EventRules rules = RulesOf(event);
    if (event.WheelOfFortuneData) rules.Paragraphs += Chances(*event.WheelOfFortuneData);
    Open(rules);
}

void EventDoors::OpenHowItWorks(const ShopEvent &shop) { Open(RulesOf(shop)); }

#include "moc_UIModalHowItWorks.cpp"
