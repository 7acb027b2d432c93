import { openExternal } from "./openExternal";

/** Opens another app by its deep link. Where the phone can't say whether it has the app, its store page opens. */
export async function launchApp(deepLink: string, storePage: string, opensStoreWhenMissing = false) {
  try {
    const { AppLauncher } = await import("@capacitor/app-launcher");
    const { value: canOpen } = await AppLauncher.canOpenUrl({ url: deepLink });
    if (canOpen) await AppLauncher.openUrl({ url: deepLink });
    else if (opensStoreWhenMissing) await openExternal(storePage);
  } catch {
    await openExternal(storePage);
  }
}
