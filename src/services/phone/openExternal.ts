import { getPlatform } from "./platform";

const WEB_PROTOCOLS = ["http:", "https:"];
const CONTACT_PROTOCOLS = ["mailto:", "tel:"];

/** The address, when it is a whole http, https, mailto or tel address. Any other could run a script or start an app. */
export function externalAddress(url: string): URL | undefined {
  try {
    const address = new URL(url);
    return [...WEB_PROTOCOLS, ...CONTACT_PROTOCOLS].includes(address.protocol) ? address : undefined;
  } catch {
    return undefined;
  }
}

/**
 * Opens an address outside the application: in a new tab, or in the phone's own browser, mail or dialler.
 * Answers false when the address or the phone refuses. Whether a browser blocked the tab can't be told.
 */
export async function openExternal(url: string): Promise<boolean> {
  const address = externalAddress(url);
  if (!address) return false;
  try {
    if (!getPlatform().isNative) {
      window.open(address.href, "_blank", "noopener,noreferrer");
      return true;
    }
    if (CONTACT_PROTOCOLS.includes(address.protocol)) {
      const { AppLauncher } = await import("@capacitor/app-launcher");
      return (await AppLauncher.openUrl({ url: address.href })).completed;
    }
    const { Browser } = await import("@capacitor/browser");
    await Browser.open({ url: address.href });
    return true;
  } catch {
    return false;
  }
}
