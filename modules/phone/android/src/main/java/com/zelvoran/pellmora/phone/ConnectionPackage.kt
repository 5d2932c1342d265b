package com.zelvoran.pellmora.phone

import android.app.Application
import android.content.Context
import com.facebook.react.modules.network.OkHttpClientFactory
import com.facebook.react.modules.network.OkHttpClientProvider
import expo.modules.core.interfaces.ApplicationLifecycleListener
import expo.modules.core.interfaces.Package
import java.net.Inet6Address
import java.net.InetAddress
import java.util.concurrent.TimeUnit
import okhttp3.ConnectionPool
import okhttp3.Dns

private const val MAX_IDLE_CONNECTIONS = 5
private const val IDLE_SECONDS = 2L

/** Gives React Native and Expo an HTTP client for phones that sleep and change networks. */
class ConnectionPackage : Package {
  override fun createApplicationLifecycleListeners(context: Context): List<ApplicationLifecycleListener> =
    listOf(ConnectionListener())
}

private class ConnectionListener : ApplicationLifecycleListener {
  override fun onCreate(application: Application) {
    val client = OkHttpClientProvider.createClientBuilder(application)
      // A connection that died while the phone slept would be used again, and requests on it time out.
      .connectionPool(ConnectionPool(MAX_IDLE_CONNECTIONS, IDLE_SECONDS, TimeUnit.SECONDS))
      .dns(Ipv4First)
      .build()
    OkHttpClientProvider.setOkHttpClientFactory(OkHttpClientFactory { client })
  }
}

/** Some networks have IPv6 addresses that lead nowhere, and the client has no time limit for each address. */
private object Ipv4First : Dns {
  override fun lookup(hostname: String): List<InetAddress> =
    Dns.SYSTEM.lookup(hostname).sortedBy { it is Inet6Address }
}
