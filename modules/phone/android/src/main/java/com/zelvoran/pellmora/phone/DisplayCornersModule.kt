package com.zelvoran.pellmora.phone

import android.os.Build
import android.view.RoundedCorner
import expo.modules.kotlin.functions.Queues
import expo.modules.kotlin.modules.Module
import expo.modules.kotlin.modules.ModuleDefinition

class DisplayCornersModule : Module() {
  override fun definition() = ModuleDefinition {
    Name("PellmoraDisplayCorners")

    AsyncFunction("getCornerRadius") { getCornerRadius() }.runOnQueue(Queues.MAIN)
  }

  /** In dp, 0 for square corners; null if unknown, as before Android 12. */
  private fun getCornerRadius(): Float? {
    if (Build.VERSION.SDK_INT < Build.VERSION_CODES.S) return null
    val activity = appContext.currentActivity ?: return null
    val insets = activity.window.decorView.rootWindowInsets ?: return null
    val radiusPx = insets.getRoundedCorner(RoundedCorner.POSITION_TOP_LEFT)?.radius ?: 0
    return radiusPx / activity.resources.displayMetrics.density
  }
}
