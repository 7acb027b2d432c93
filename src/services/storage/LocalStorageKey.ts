export const LocalStorageKey = {
  accessToken: "accessToken",
  /** Marks this browser as a known sign-in device; outlives sessions. */
  deviceToken: "deviceToken",
  /** Why the last session ended; the sign-in page shows it once. */
  unauthorizedResponse: "unauthorizedResponse",
  loginRedirectPath: "loginRedirectPath",
} as const;
