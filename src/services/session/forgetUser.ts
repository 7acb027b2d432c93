import { FeatureFlag } from "../flags/FeatureFlag";

/** All that may outlast its user: it tells of no customer and of no person. Whatever has no line here goes. */
const LASTING = [
  // Of this browser, and of the way through the sign-in.
  /^(deviceToken|unauthorizedResponse|loginRedirectPath|darkTheme|velmoraStatusCache)$|^reloadedFor /,
  // The environment with its settings, and developers' switches, which have one for each flag.
  new RegExp(`^(${Object.values(FeatureFlag).join("|")})$`),
  /^(baseEnv|baseURL|betaToggle|splitDebugEnabled|showSplitMenu|lastFlags-unauthenticated)$|^[A-Z]\w*_\w+$|^(forceOn|devMenu)_/,
  // How somebody likes the tables. Their filters and open rows are no layout.
  /^RDG-(cardView|gridData|gridDensity|gridColumnSettings|gridGroupBy)|^(sortModel|datagrid-view-state)-|-(sortingBy|sortOrder)$/,
  // Until when a device is busy: ids and times. It is so for the next user too.
  /^(cooldown|rebuild-location|SkylaneNetworksWizard|SkylaneNetworksOptimization|useConfigureBackupRestore-waitEndTime)-/,
  /^(deviceIdsInConfigBulkRestore|ip-settings-job|ConfigureUPSSettingsForm-Delay)$/,
  /-(isScanning|busyTimeEnd|lastWirelessActivity|portsScanned-lastPush)$/,
];

// What an expired session kept from being saved waits for the same user, who is part of the key, and so do the flags.
const UNSAVED = /^(unsavedNotes|lastFlags)-/;

/** Clears away what the last user's screens have stored. One whose session has merely expired `mayReturn`. */
export function forgetUser(stores: Storage[], { mayReturn }: { mayReturn: boolean }) {
  const kept = mayReturn ? [...LASTING, UNSAVED] : LASTING;
  for (const store of stores) {
    for (const key of Object.keys(store)) if (!kept.some((pattern) => pattern.test(key))) store.removeItem(key);
  }
}
