package com.zelvoran.pellmora.phone

import expo.modules.kotlin.modules.Module
import expo.modules.kotlin.modules.ModuleDefinition
import java.util.concurrent.atomic.AtomicReference

/** Id of the launcher shortcut that the user chose last; null once JavaScript has taken it. */
internal val chosenShortcut = AtomicReference<String?>()

/** Hands over the launcher shortcuts that [ShortcutPackage] receives. */
class ShortcutModule : Module() {
  override fun definition() = ModuleDefinition {
    Name("PellmoraShortcut")

    Events("onShortcut")

    Function("takeShortcut") { chosenShortcut.getAndSet(null) }

    OnNewIntent { if (chosenShortcut.get() != null) sendEvent("onShortcut") }
  }
}
