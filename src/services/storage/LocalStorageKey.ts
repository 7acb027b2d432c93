export const LocalStorageKey = {
  accessToken: "accessToken",
  /** Changes whenever the same token begins to speak for somebody else. */
  impersonationMark: "impersonationMark",
  /** Marks this browser as a known sign-in device; outlives sessions. */
  deviceToken: "deviceToken",
  /** Why the last session ended; the sign-in page shows it once. */
  unauthorizedResponse: "unauthorizedResponse",
  loginRedirectPath: "loginRedirectPath",
} as const;
