#include "events/rankings/UIRankingsTypeButton.h"
#include "events/EventNews.h"
#include "localization/ScriptLocalization.h"

void UIRankingsTypeButton::SetButtonAction(std::function<void(RankingsFilterType)> action) {
    _button->SetButtonActions([this, action = std::move(action)] { action(Filter()); });
}

void UIRankingsTypeButton::OnEnable() {
    _title->setText(Rankings::WordsOf(Filter()));
    WhileActive(GameManager::OnUpdateRankingsLeaders.Subscribe(
        [this](Node leaders, RankingsScopeType scope, bool isPlayerProfile) { Set(leaders, scope, isPlayerProfile); }));
}

void UIRankingsTypeButton::Set(Node leaders, RankingsScopeType scope, bool isPlayerProfile) {
    QString key = isPlayerProfile ? Rankings::NameOf(Filter()) : Rankings::TypeOf(scope, Filter());
    key.front() = key.front().toLower();
    const Node entry = leaders[key.toStdString()];
    _description->setText(!entry            ? ScriptLocalization::EventLeaderboardPlayerNotRanked()
                          : isPlayerProfile ? Rankings::PlayerRank(entry)
                                            : Rankings::RankingLeader(entry));
}

#include "moc_UIRankingsTypeButton.cpp"
