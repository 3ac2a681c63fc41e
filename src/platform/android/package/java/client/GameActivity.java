package client;

import android.content.Intent;
import android.os.Bundle;
import android.view.ViewTreeObserver;
import org.qtproject.qt.android.bindings.QtActivity;

/** The game's window on Android, with what can't be written in C++. */
public class GameActivity extends QtActivity implements ViewTreeObserver.OnGlobalLayoutListener {
    @Override
    public void onCreate(Bundle saved) {
        // If Android has ended the game meanwhile, it brings the intent of the last start again.
        boolean isReturn = (getIntent().getFlags() & Intent.FLAG_ACTIVITY_LAUNCHED_FROM_HISTORY) != 0;
        if (saved != null || isReturn) setIntent(new Intent());
        super.onCreate(saved);
    }

    /** The game begins anew. Some versions of Qt would restore that it runs already, and leave the window black. */
    @Override
    protected void onRestoreInstanceState(Bundle saved) {}

    /** Android calls it when the window, or what covers it, has changed. Device.cpp implements it. */
    @Override
    public native void onGlobalLayout();
}
