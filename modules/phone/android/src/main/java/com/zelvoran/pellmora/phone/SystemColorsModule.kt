package com.zelvoran.pellmora.phone

import android.R.color
import android.os.Build
import expo.modules.kotlin.exception.Exceptions
import expo.modules.kotlin.modules.Module
import expo.modules.kotlin.modules.ModuleDefinition

/** Resources of the Material 3 roles, for the light and for the dark scheme. */
private val ROLES = mapOf(
  "primary" to Pair(color.system_accent1_600, color.system_accent1_200),
  "onPrimary" to Pair(color.system_accent1_0, color.system_accent1_800),
  "primaryContainer" to Pair(color.system_accent1_100, color.system_accent1_700),
  "onPrimaryContainer" to Pair(color.system_accent1_900, color.system_accent1_100),
  "secondary" to Pair(color.system_accent2_600, color.system_accent2_200),
  "onSecondary" to Pair(color.system_accent2_0, color.system_accent2_800),
  "secondaryContainer" to Pair(color.system_accent2_100, color.system_accent2_700),
  "onSecondaryContainer" to Pair(color.system_accent2_900, color.system_accent2_100),
  "tertiary" to Pair(color.system_accent3_600, color.system_accent3_200),
  "onTertiary" to Pair(color.system_accent3_0, color.system_accent3_800),
  "tertiaryContainer" to Pair(color.system_accent3_100, color.system_accent3_700),
  "onTertiaryContainer" to Pair(color.system_accent3_900, color.system_accent3_100),
  "background" to Pair(color.system_neutral1_10, color.system_neutral1_900),
  "onBackground" to Pair(color.system_neutral1_900, color.system_neutral1_100),
  "surface" to Pair(color.system_neutral1_10, color.system_neutral1_900),
  "onSurface" to Pair(color.system_neutral1_900, color.system_neutral1_100),
  "surfaceVariant" to Pair(color.system_neutral2_100, color.system_neutral2_700),
  "onSurfaceVariant" to Pair(color.system_neutral2_700, color.system_neutral2_200),
  "outline" to Pair(color.system_neutral2_500, color.system_neutral2_400),
  "outlineVariant" to Pair(color.system_neutral2_200, color.system_neutral2_700),
  "inverseSurface" to Pair(color.system_neutral1_800, color.system_neutral1_100),
  "inverseOnSurface" to Pair(color.system_neutral1_50, color.system_neutral1_800),
  "inversePrimary" to Pair(color.system_accent1_200, color.system_accent1_600)
)

/** Reads the dynamic colours that the system derives from the wallpaper. */
class SystemColorsModule : Module() {
  override fun definition() = ModuleDefinition {
    Name("PellmoraSystemColors")

    Function("getPalettes") { getPalettes() }
  }

  /** ARGB colours by scheme and role; null before Android 12. */
  private fun getPalettes(): Map<String, Map<String, Int>>? {
    if (Build.VERSION.SDK_INT < Build.VERSION_CODES.S) return null
    val context = appContext.reactContext ?: throw Exceptions.ReactContextLost()
    return mapOf(
      "light" to ROLES.mapValues { (_, resources) -> context.getColor(resources.first) },
      "dark" to ROLES.mapValues { (_, resources) -> context.getColor(resources.second) }
    )
  }
}
