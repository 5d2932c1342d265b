package com.zelvoran.pellmora.phone

import android.content.Context
import android.hardware.Sensor
import android.hardware.SensorEvent
import android.hardware.SensorEventListener
import android.hardware.SensorManager
import android.hardware.display.DisplayManager
import android.view.Display
import expo.modules.kotlin.exception.Exceptions
import expo.modules.kotlin.modules.Module
import expo.modules.kotlin.modules.ModuleDefinition

private const val DEG_PER_SCREEN_ROTATION = 90

/** Reports the phone's orientation relative to magnetic north, and the accuracy of its compass. */
class RotationVectorModule : Module() {
  private val context by lazy { appContext.reactContext ?: throw Exceptions.ReactContextLost() }
  private val sensors by lazy { context.getSystemService(Context.SENSOR_SERVICE) as SensorManager }
  private val display by lazy {
    (context.getSystemService(Context.DISPLAY_SERVICE) as DisplayManager).getDisplay(Display.DEFAULT_DISPLAY)
  }
  private val magnetometer: Sensor? by lazy { sensors.getDefaultSensor(Sensor.TYPE_MAGNETIC_FIELD) }

  /** Falls back to the geomagnetic sensor, which needs no gyroscope. */
  private val rotationVector: Sensor? by lazy {
    sensors.getDefaultSensor(Sensor.TYPE_ROTATION_VECTOR)
      ?: sensors.getDefaultSensor(Sensor.TYPE_GEOMAGNETIC_ROTATION_VECTOR)
  }

  private var isObserved = false
  private var isInForeground = true
  private var intervalMs = 200
  private var reader: Reader? = null
  private var accuracy: Int? = null

  override fun definition() = ModuleDefinition {
    Name("PellmoraRotationVector")

    Events("onRotationVector")

    // Some phones without a magnetometer report a rotation vector with an arbitrary north.
    Function("isAvailable") { rotationVector != null && magnetometer != null }

    Function("setUpdateInterval") { intervalMs: Int -> update { this@RotationVectorModule.intervalMs = intervalMs } }

    OnStartObserving { update { isObserved = true } }
    OnStopObserving { update { isObserved = false } }
    OnActivityEntersForeground { update { isInForeground = true } }
    OnActivityEntersBackground { update { isInForeground = false } }
    OnDestroy { update { isObserved = false } }
  }

  /** The new reader starts before the old one stops, so that the sensor keeps running. */
  @Synchronized
  private fun update(change: () -> Unit) {
    change()
    val previous = reader
    reader = if (isObserved && isInForeground) Reader(intervalMs).apply { start() } else null
    previous?.stop()
  }

  private inner class Reader(private val intervalMs: Int) : SensorEventListener {
    private var lastSentNs = 0L

    fun start() {
      rotationVector?.let { sensors.registerListener(this, it, intervalMs * 1000) }
      magnetometer?.let { sensors.registerListener(this, it, SensorManager.SENSOR_DELAY_NORMAL) }
    }

    fun stop() = sensors.unregisterListener(this)

    override fun onSensorChanged(event: SensorEvent) {
      if (event.sensor.type == Sensor.TYPE_MAGNETIC_FIELD) accuracy = event.accuracy else send(event)
    }

    private fun send(event: SensorEvent) {
      // Android reports every rotation vector as accurate, so use the magnetometer's accuracy.
      val accuracy = accuracy ?: return
      // Throttle: the sensor runs at the rate of its fastest listener in any app.
      if (event.timestamp - lastSentNs < intervalMs * 500_000L) return
      lastSentNs = event.timestamp
      val quaternion = FloatArray(4)
      SensorManager.getQuaternionFromVector(quaternion, event.values)
      val (qw, qx, qy, qz) = quaternion.map { it.toDouble() }
      sendEvent(
        "onRotationVector",
        mapOf(
          "qx" to qx,
          "qy" to qy,
          "qz" to qz,
          "qw" to qw,
          "accuracy" to accuracy,
          "screenAngleDeg" to display.rotation * DEG_PER_SCREEN_ROTATION
        )
      )
    }

    override fun onAccuracyChanged(sensor: Sensor, accuracy: Int) = Unit
  }
}
