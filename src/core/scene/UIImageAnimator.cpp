#include "core/scene/UIImageAnimator.h"

void UIImageAnimator::OnEnable() {
    if (RePlayOnEnable) {
        Rewind();
        canPlay = false;
    }
    if (canPlay) Wait();
}

void UIImageAnimator::OnDisable() { step.Cancel(); }

void UIImageAnimator::SetCanPlay(bool play) {
    if (std::exchange(canPlay, play) == play) return;
    if (play && IsActive())
        Wait();
    else
        step.Cancel();
}

void UIImageAnimator::Restart() {
    Rewind();
    SetCanPlay(false);
    SetCanPlay(true);
}

void UIImageAnimator::Rewind() {
    index = 0;
    ShowSprite(0);
}

void UIImageAnimator::GoToLast() {
    index = static_cast<int>(sprites.size()) - 1;
    ShowSprite(index);
}

void UIImageAnimator::ShowSprite(int at) {
    if (at < 0 || at >= sprites.size() || sprite == sprites[at]) return;
    sprite = sprites[at];
    emit spriteChanged();
}

void UIImageAnimator::Wait(double atLeast) {
    step = FrameLoop::After(std::max(spriteDuration / 60.0, atLeast), [this] { Step(); });
}

void UIImageAnimator::Step() {
    ShowSprite(index);
    if (++index < sprites.size()) return Wait();
    if (loop) {
        index = 0;
        Wait(loopDelay);
    } else {
        emit ended();
    }
}

#include "moc_UIImageAnimator.cpp"
