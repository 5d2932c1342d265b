package com.zelvoran.pellmora.phone

import android.Manifest
import android.content.pm.PackageManager
import android.os.Build
import com.google.android.gms.common.ConnectionResult
import com.google.android.gms.common.GoogleApiAvailability
import com.google.android.gms.fitness.FitnessLocal
import com.google.android.gms.fitness.LocalRecordingClient
import com.google.android.gms.fitness.data.LocalDataType
import com.google.android.gms.fitness.data.LocalField
import com.google.android.gms.fitness.request.LocalDataReadRequest
import expo.modules.kotlin.Promise
import expo.modules.kotlin.exception.Exceptions
import expo.modules.kotlin.modules.Module
import expo.modules.kotlin.modules.ModuleDefinition
import java.util.concurrent.TimeUnit

private val STEPS = LocalDataType.TYPE_STEP_COUNT_DELTA

/** Reads the steps that Google Play services record for this app once it has subscribed. */
class StepHistoryModule : Module() {
  private val context by lazy { appContext.reactContext ?: throw Exceptions.ReactContextLost() }
  private val client by lazy { FitnessLocal.getLocalRecordingClient(context) }

  override fun definition() = ModuleDefinition {
    Name("PellmoraStepHistory")

    AsyncFunction("isAvailable") {
      val minVersion = LocalRecordingClient.LOCAL_RECORDING_CLIENT_MIN_VERSION_CODE
      val state = GoogleApiAvailability.getInstance().isGooglePlayServicesAvailable(context, minVersion)
      state == ConnectionResult.SUCCESS &&
        context.packageManager.hasSystemFeature(PackageManager.FEATURE_SENSOR_STEP_COUNTER)
    }

    Function("hasPlayServices") {
      GoogleApiAvailability.getInstance().isGooglePlayServicesAvailable(context) == ConnectionResult.SUCCESS
    }

    Function("playServicesCanRecord") { playServicesCanRecord() }

    AsyncFunction("subscribe") { promise: Promise ->
      client.subscribe(STEPS)
        .addOnSuccessListener { promise.resolve() }
        .addOnFailureListener { error ->
          val isRefused = error is SecurityException || !playServicesCanRecord()
          promise.reject(if (isRefused) "E_PLAY_SERVICES_PERMISSION" else "E_SUBSCRIBE", error.message, error)
        }
    }

    // Sums the raw data points or, if `isAggregate`, the daily totals of Play services.
    AsyncFunction("read") { fromMs: Double, toMs: Double, isAggregate: Boolean, promise: Promise ->
      val request = LocalDataReadRequest.Builder()
        .setTimeRange(fromMs.toLong(), toMs.toLong(), TimeUnit.MILLISECONDS)
      if (isAggregate) request.aggregate(STEPS).bucketByTime(1, TimeUnit.DAYS) else request.read(STEPS)
      client.readData(request.build())
        .addOnSuccessListener { response ->
          val sets = if (isAggregate) response.buckets.flatMap { it.dataSets } else response.dataSets
          val points = sets.flatMap { it.dataPoints }
          val steps = points.sumOf { it.getValue(LocalField.FIELD_STEPS).asInt() }
          promise.resolve(mapOf("steps" to steps, "points" to points.size))
        }
        .addOnFailureListener { error -> promise.reject("E_READ_STEPS", error.message, error) }
    }
  }

  /** Whether Play services have their own permission to count steps, separate from the app's. */
  private fun playServicesCanRecord(): Boolean =
    Build.VERSION.SDK_INT < Build.VERSION_CODES.Q ||
      context.packageManager.checkPermission(
        Manifest.permission.ACTIVITY_RECOGNITION,
        GoogleApiAvailability.GOOGLE_PLAY_SERVICES_PACKAGE
      ) == PackageManager.PERMISSION_GRANTED
}
