/** Where a person who has refused the location allows it after all. */
export type LocationSettings = "app" | "addressBar" | "pageMenu" | "secureAddress";
