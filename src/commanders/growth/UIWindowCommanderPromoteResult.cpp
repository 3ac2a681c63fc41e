#include "commanders/growth/UIWindowCommanderPromoteResult.h"
#include "commanders/growth/TalentBonuses.h"
#include "core/device/SoundManager.h"
#include "items/ItemsHandler.h"
#include "localization/ScriptLocalization.h"
#include "ui/framework/ScreenManager.h"
#include "ui/notices/UINotification.h"
#include "ui/widgets/Rows.h"

static const ScreenAsset asset("Commander Promote Result", "Client/Commanders/UIWindowCommanderPromoteResult.qml");

void UIWindowCommanderPromoteResult::Open(bool isAwaited, const QString &title, const QString &text,
                                          std::function<void(UIWindowCommanderPromoteResult &)> prepare) {
    const auto open = [prepare = std::move(prepare)] {
        ScreenManager::Instance()->OpenScreen<UIWindowCommanderPromoteResult>("Commander Promote Result", prepare);
    };
    if (isAwaited) return open();
    UINotification::Show({.title = title, .description = text, .iconName = "commanders", .open = open});
}

// What is new lands in its place, and the light bursts out.
Routine<> UIWindowCommanderPromoteResult::IReveal() {
    _star->isVisible() ? SoundManager::PlayTriumphSound() : SoundManager::PlayRewardSound();
    co_await Tween(0.5, QEasingCurve::InQuad, [this](double t) {
        _star->setScale(2 - 1.875 * t);
        talentSlot->setScale(2 - t);
        talentSlot->setOpacity(t);
    });
    _glory->Shine();
}

void UIWindowCommanderPromoteResult::SetForTalent(std::uint32_t commanderId, int slotIndex, int previousLevel) {
    const Commander *commander = Game::CommandersHandler.GetCommander(commanderId);
    if (!commander || slotIndex < 0 || slotIndex >= std::ssize(commander->staticData.Talents)) return;
    const CommanderTalent &talent = commander->staticData.Talents[static_cast<std::size_t>(slotIndex)];
    const auto part = Game::m_Items.GetItem(static_cast<int>(talent.TalentPartGameItemID));
    _title->setText(part ? part->GetTitle() : commander->Name());
    commanderButton->Setup(*commander);
    talentSlot->SetAsTalent(*commander, slotIndex, false);
    talentSlot->setVisible(true);
    _star->setVisible(false);
    _from->setText(ScriptLocalization::Level() + " " + QString::number(previousLevel));
    _to->setText(ScriptLocalization::Level() + " " + QString::number(previousLevel + 1));
    FillTalentBonuses(*bonusesArea, talent.GetLevelData(previousLevel), talent.GetLevelData(previousLevel + 1));
}

void UIWindowCommanderPromoteResult::SetForPromotion(std::uint32_t commanderId, int unlockedTalentSlot) {
    const Commander *commander = Game::CommandersHandler.GetCommander(commanderId);
    if (!commander) return;
    const int rank = commander->playerData.Rank;
    _title->setText(commander->Name());
    commanderButton->Setup(*commander);
    talentSlot->setVisible(unlockedTalentSlot >= 0);
    _star->setVisible(true);
    if (unlockedTalentSlot >= 0) talentSlot->SetAsTalent(*commander, unlockedTalentSlot, false);
    _from->setText(Commander::RankName(rank - 1));
    _to->setText(Commander::RankName(rank));
    const int cap = commander->GetMaxLevelForRank(rank), before = commander->GetMaxLevelForRank(rank - 1);
    const bool canGrow = std::cmp_less(commander->playerData.Level, commander->staticData.MaxLevel);
    bonusesArea->Fill<BonusItem>(canGrow ? 1 : 0, [cap, before](BonusItem &row, int) {
        row.Setup(ScriptLocalization::LevelCapText(), before, cap - before);
    });
}

#include "moc_UIWindowCommanderPromoteResult.cpp"
