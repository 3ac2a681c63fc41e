#include "events/UIModalHowItWorks.h"
#include "localization/Localization.h"
#include "ui/framework/ScreenManager.h"

static const ScreenAsset asset("Modal - How It Works", "Client/Events/UIModalHowItWorks.qml");

using Type = UIModalHowItWorks::ModalType;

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

void OpenModalHowItWorks(Type type, const QString &name) {
    const auto page = std::ranges::find(pages, type, &Page::type);
    if (page == std::end(pages)) return;
    QStringList paragraphs;
    for (const char *term : page->paragraphs) paragraphs += Localization::Text(term).replace("{WonderName}", name);
    ScreenManager::Instance()->OpenScreen<UIModalHowItWorks>(
        "Modal - How It Works",
        [title = Localization::Text(page->title), paragraphs](UIModalHowItWorks &window) {
            window.Set(title, paragraphs);
        },
        false);
}

#include "moc_UIModalHowItWorks.cpp"
