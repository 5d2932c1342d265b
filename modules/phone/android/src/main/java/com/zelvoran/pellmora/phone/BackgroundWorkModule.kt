package com.zelvoran.pellmora.phone

import android.app.ActivityManager
import android.content.Context
import android.content.Intent
import android.content.IntentFilter
import android.os.BatteryManager
import android.os.Build
import android.os.PowerManager
import expo.modules.kotlin.exception.Exceptions
import expo.modules.kotlin.modules.Module
import expo.modules.kotlin.modules.ModuleDefinition

/** Reports the system's restrictions on the app's background work. */
class BackgroundWorkModule : Module() {
  private val context by lazy { appContext.reactContext ?: throw Exceptions.ReactContextLost() }
  private val activities by lazy { context.getSystemService(Context.ACTIVITY_SERVICE) as ActivityManager }
  private val power by lazy { context.getSystemService(Context.POWER_SERVICE) as PowerManager }

  override fun definition() = ModuleDefinition {
    Name("PellmoraBackgroundWork")

    Function("isBackgroundRestricted") {
      Build.VERSION.SDK_INT >= Build.VERSION_CODES.P && activities.isBackgroundRestricted
    }

    Function("isIgnoringBatteryOptimizations") {
      power.isIgnoringBatteryOptimizations(context.packageName)
    }

    // In these modes of the battery saver, foreground services get no positions either. While it is
    // off, the mode is LOCATION_MODE_NO_CHANGE.
    Function("isLocationOffWithScreen") {
      Build.VERSION.SDK_INT >= Build.VERSION_CODES.P && power.locationPowerSaveMode in setOf(
        PowerManager.LOCATION_MODE_GPS_DISABLED_WHEN_SCREEN_OFF,
        PowerManager.LOCATION_MODE_ALL_DISABLED_WHEN_SCREEN_OFF,
        PowerManager.LOCATION_MODE_THROTTLE_REQUESTS_WHEN_SCREEN_OFF,
      )
    }

    Function("isPluggedIn") {
      val state = context.registerReceiver(null, IntentFilter(Intent.ACTION_BATTERY_CHANGED))
      state?.let { it.getIntExtra(BatteryManager.EXTRA_PLUGGED, 0) != 0 }
    }

    // Since Android 8 this lists the services of the app itself only.
    Function("getForegroundServices") {
      @Suppress("DEPRECATION")
      activities.getRunningServices(Int.MAX_VALUE).filter { it.foreground }.map { it.service.className }
    }
  }
}
