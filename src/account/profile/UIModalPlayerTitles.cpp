#include "account/profile/UIModalPlayerTitles.h"
#include "core/ChangeEvents.h"
#include "localization/Format.h"
#include "localization/Localization.h"
#include "localization/ScriptLocalization.h"
#include "map/PlayerMap.h"
#include "map/wonders/UIWindowWonderInfo.h"
#include "state/Game.h"
#include "state/Kingdoms.h"
#include "state/User.h"
#include "ui/framework/ScreenManager.h"

static const ScreenAsset asset("Modal - Player Titles", "Client/Account/UIModalPlayerTitles.qml");

void UIModalTitlesItem::Set(int realKingdomId, int titleId) {
    const bool isSuper = realKingdomId == Game::SuperKingdom.RealKingdomID;
    const QString term = Game::GetWonderTitleTerm(titleId, isSuper);
    const WonderTitle *details = Game::GetWonderTitles(isSuper).Find(static_cast<std::uint32_t>(titleId));
    const bool isDisgrace = details && !details->BonusesList.empty() && details->BonusesList.front().second < 0;
    _title->setText(Localization::Text(term));
    _icon->setSprite(QString(term).replace("The", "the"));
    _kingdom->setText(ScriptLocalization::Kingdom() + ": "
                      + Utils::FormatNumber(Game::m_Kingdoms.GetDisplayKingdomId(realKingdomId)));
    _bonuses->setText(details ? UIComponentWonderTitle::BonusesText(*details, "\n") : QString());
    _bonuses->setTone(isDisgrace ? Label::Missing : Label::Ready);
}

void UIModalPlayerTitles::Open(const PlayerProfile &profile) {
    ScreenManager::Instance()->OpenScreen<UIModalPlayerTitles>(
        "Modal - Player Titles", [profile](UIModalPlayerTitles &modal) { modal.profile_ = profile; });
}

void UIModalPlayerTitles::OnShow() {
    KeepFresh([this] { Show(); }, GameManager::OnRefreshUser);
    ReturnToStart(*_rows);
}

void UIModalPlayerTitles::Show() {
    if (profile_.Id == Game::m_User->Id) {
        profile_ = Game::m_User->PlayerProfile();
        if (profile_.Titles.empty()) return Close(); // the last one has been taken away
    }
    _title->setText(profile_.Name);
    _rows->Fill<UIModalTitlesItem>(profile_.Titles.size(), [titles = profile_.Titles](UIModalTitlesItem &row, int i) {
        const auto &[kingdom, title] = titles[static_cast<std::size_t>(i)];
        row.Set(kingdom, title);
    });
}

#include "moc_UIModalPlayerTitles.cpp"
