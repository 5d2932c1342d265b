package com.zelvoran.pellmora.phone

import com.google.android.gms.wearable.Asset
import com.google.android.gms.wearable.PutDataRequest
import com.google.android.gms.wearable.Wearable
import expo.modules.kotlin.Promise
import expo.modules.kotlin.exception.Exceptions
import expo.modules.kotlin.modules.Module
import expo.modules.kotlin.modules.ModuleDefinition

private const val PATH = "/pellmora/state"

/** Publishes the app's state to the watches that are paired with the phone. */
class WearableModule : Module() {
  override fun definition() = ModuleDefinition {
    Name("PellmoraWearable")

    AsyncFunction("publishState") { json: String, promise: Promise ->
      val context = appContext.reactContext ?: throw Exceptions.ReactContextLost()
      // An asset, because an item itself may hold at most 100 kB.
      val request = PutDataRequest.create(PATH).putAsset("state", Asset.createFromBytes(json.toByteArray()))
      Wearable.getDataClient(context).putDataItem(request)
        .addOnSuccessListener { promise.resolve() }
        .addOnFailureListener { error -> promise.reject("E_PUBLISH_STATE", error.message, error) }
    }
  }
}
