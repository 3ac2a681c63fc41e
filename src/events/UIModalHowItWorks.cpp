#include "events/UIModalHowItWorks.h"
#include "events/EventDoors.h"
#include "events/EventRules.h"
#include "items/ItemsHandler.h"
#include "localization/Format.h"
#include "localization/Localization.h"
#include "localization/ScriptLocalization.h"
#include "ui/framework/ScreenManager.h"

static const ScreenAsset asset("Modal - How It Works", "Client/Events/UIModalHowItWorks.qml");

using Type = EventDoors::HowItWorks;

void UIModalHowItWorks::Set(const QString &title, const QStringList &paragraphs) {
    _title->setText(title);
    _content->setText(Label::Marked(paragraphs.join("\n\n")));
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
};

static void Open(const QString &title, const QStringList &paragraphs) {
    ScreenManager::Instance()->OpenScreen<UIModalHowItWorks>(
        "Modal - How It Works", [=](UIModalHowItWorks &window) { window.Set(title, paragraphs); }, false);
}

void EventDoors::OpenHowItWorks(Type type, const QString &name) {
    const auto page = std::ranges::find(pages, type, &Page::type);
    if (page == std::end(pages)) return;
    QStringList paragraphs;
    for (const char *term : page->paragraphs) paragraphs += Localization::Text(term).replace("{WonderName}", name);
    Open(Localization::Text(page->title), paragraphs);
}

// What lies on the wheel, and how likely it is.
static QString Chances(const WheelOfFortuneData &wheel) {
    QStringList lines{"<b>" + ScriptLocalization::WheelOfFortuneChances() + "</b>"};
    for (const WheelOfFortuneItem &prize : wheel.WheelOfFortuneItems)
        if (const auto item = Game::m_Items.GetItem(prize.Id))
            lines += QString("%1 x %2: %3%")
                         .arg(item->GetTitle(), Utils::FormatNumber(prize.Amount))
                         .arg(wheel.WheelOfFortuneChances.Get(prize.SlotId));
    return lines.join('\n');
}

void EventDoors::OpenHowItWorks(const GameEvent &event) {
    EventRules rules = RulesOf(event);
    if (event.WheelOfFortuneData) rules.Paragraphs += Chances(*event.WheelOfFortuneData);
    Open(rules.Title, rules.Paragraphs);
}

void EventDoors::OpenHowItWorks(const ShopEvent &shop) {
    const EventRules rules = RulesOf(shop);
    Open(rules.Title, rules.Paragraphs);
}

#include "moc_UIModalHowItWorks.cpp"
