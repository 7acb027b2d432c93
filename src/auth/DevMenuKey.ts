/** The developer menu's settings in local storage, each a JSON boolean. */
export const DevMenuKey = {
  newUnauthenticated: "devMenu_newUnauthenticated",
  enableBiometric: "devMenu_enableBiometric",
} as const;
