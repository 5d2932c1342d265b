package com.zelvoran.pellmora.phone

import android.app.Activity
import android.content.Context
import android.content.Intent
import android.os.BaseBundle
import android.os.Bundle
import expo.modules.core.interfaces.Package
import expo.modules.core.interfaces.ReactActivityLifecycleListener

/** Action and extra of the intents that expo-quick-actions gives to the launcher. */
private const val SHORTCUT_ACTION = "expo.modules.quickactions.SHORTCUT"
private const val SHORTCUT_EXTRA = "shortcut_data"
private const val LAST_TASK = "last task opened by a shortcut"

/** Reads the chosen launcher shortcut from the activity's intents, also before JavaScript runs. */
class ShortcutPackage : Package {
  override fun createReactActivityLifecycleListeners(activityContext: Context): List<ReactActivityLifecycleListener> =
    listOf(ShortcutListener())
}

private class ShortcutListener : ReactActivityLifecycleListener {
  override fun onCreate(activity: Activity, savedInstanceState: Bundle?) {
    val shortcut = shortcutOf(activity.intent) ?: return
    // An activity that the system restores, even in a new process, has its first intent again.
    val preferences = activity.getPreferences(Context.MODE_PRIVATE)
    if (preferences.getInt(LAST_TASK, -1) == activity.taskId) return
    preferences.edit().putInt(LAST_TASK, activity.taskId).apply()
    chosenShortcut.set(shortcut)
  }

  override fun onNewIntent(intent: Intent?): Boolean {
    shortcutOf(intent)?.let { chosenShortcut.set(it) }
    return false
  }

  private fun shortcutOf(intent: Intent?): String? {
    if (intent?.action != SHORTCUT_ACTION) return null
    @Suppress("DEPRECATION")
    return (intent.extras?.get(SHORTCUT_EXTRA) as? BaseBundle)?.getString("id")
  }
}
