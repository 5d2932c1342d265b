package com.zelvoran.pellmora.phone

import android.content.ComponentName
import android.content.pm.ActivityInfo
import android.content.pm.PackageManager
import expo.modules.kotlin.exception.Exceptions
import expo.modules.kotlin.modules.Module
import expo.modules.kotlin.modules.ModuleDefinition

private const val ALIAS_PREFIX = "MainActivity"

/** Each launcher icon is an activity alias of the manifest; exactly one of them is enabled. */
class LauncherIconModule : Module() {
  override fun definition() = ModuleDefinition {
    Name("PellmoraLauncherIcon")

    AsyncFunction("setIcon") { icon: String -> setIcon(icon) }
  }

  private fun setIcon(icon: String) {
    val context = appContext.reactContext ?: throw Exceptions.ReactContextLost()
    val packages = context.packageManager
    val flags = PackageManager.GET_ACTIVITIES or PackageManager.MATCH_DISABLED_COMPONENTS
    val aliases = packages.getPackageInfo(context.packageName, flags).activities.orEmpty()
      .filter { it.targetActivity != null && it.name.substringAfterLast('.').startsWith(ALIAS_PREFIX) }
    val chosen = aliases.firstOrNull { it.name.endsWith(".$ALIAS_PREFIX$icon", ignoreCase = true) }
      ?: throw IllegalArgumentException("No launcher icon is called $icon")
    // Enable first: launchers remove an app without an entry from the home screen.
    packages.enable(chosen, true)
    for (other in aliases - chosen) packages.enable(other, false)
  }

  /** Skips an unchanged setting: writing it again makes some launchers redraw the icon. */
  private fun PackageManager.enable(alias: ActivityInfo, isEnabled: Boolean) {
    val component = ComponentName(alias.packageName, alias.name)
    val wasEnabled = when (getComponentEnabledSetting(component)) {
      PackageManager.COMPONENT_ENABLED_STATE_DEFAULT -> alias.enabled
      else -> getComponentEnabledSetting(component) == PackageManager.COMPONENT_ENABLED_STATE_ENABLED
    }
    if (wasEnabled == isEnabled) return
    val state = if (isEnabled) {
      PackageManager.COMPONENT_ENABLED_STATE_ENABLED
    } else {
      PackageManager.COMPONENT_ENABLED_STATE_DISABLED
    }
    setComponentEnabledSetting(component, state, PackageManager.DONT_KILL_APP)
  }
}
