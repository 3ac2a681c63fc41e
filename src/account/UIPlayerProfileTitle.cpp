#include "account/UIPlayerProfileTitle.h"
#include "localization/Localization.h"
#include "map/PlayerMap.h"
#include "state/Kingdoms.h"

void UIPlayerProfileTitle::Set(int realKingdomId, int titleId) {
    constexpr int firstOfDisgrace = 10;
    const QString term = Game::GetWonderTitleTerm(titleId, realKingdomId == Game::SuperKingdom.RealKingdomID);
    _name->setText(QString("%1 [%2]")
                       .arg(Localization::InCapitals(Localization::Text(term)))
                       .arg(Game::m_Kingdoms.GetDisplayKingdomId(realKingdomId)));
    _name->setTone(titleId < firstOfDisgrace ? Label::Ready : Label::Missing);
    _icon->setSprite(QString(term).replace("The", "the"));
}

#include "moc_UIPlayerProfileTitle.cpp"
