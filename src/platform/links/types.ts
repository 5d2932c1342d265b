/** Where the user can allow location access after denying it. */
export type LocationSettings = "app" | "addressBar" | "pageMenu" | "ownBrowser" | "secureAddress";
