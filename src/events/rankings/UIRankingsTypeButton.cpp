#include "events/rankings/UIRankingsTypeButton.h"
#include "localization/ScriptLocalization.h"

void UIRankingsTypeButton::SetButtonAction(std::function<void(RankingsFilterType)> action) {
    _button->SetButtonActions([this, action = std::move(action)] { action(Filter()); });
}

void UIRankingsTypeButton::OnEnable() { _title->setText(Rankings::LabelOf(Filter())); }

void UIRankingsTypeButton::Set(Node leaders, RankingsScopeType scope, bool isPlayerProfile) {
    QString key = isPlayerProfile ? Rankings::NameOf(Filter()) : Rankings::TypeOf(scope, Filter());
    key.front() = key.front().toLower();
    const Node entry = leaders[key.toStdString()];
    _description->setText(!entry            ? ScriptLocalization::EventLeaderboardPlayerNotRanked()
                          : isPlayerProfile ? Rankings::PlayerRank(entry)
                                            : Rankings::RankingLeader(entry));
}

#include "moc_UIRankingsTypeButton.cpp"
