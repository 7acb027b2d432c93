import { externalAddress, openExternal } from "./openExternal";
import { getPlatform } from "./platform";

/**
 * Opens a web page whose address is still being asked for. Call it in the click itself: browsers block a window that is opened
 * later, so an empty one is opened at once and filled when the address arrives.
 * Answers false when no address came. Fails when the request does, or when the address is not http or https.
 */
export async function openWhenKnown(request: Promise<string | undefined>): Promise<boolean> {
  const tab = getPlatform().isNative ? null : window.open("", "_blank");
  if (tab) tab.opener = null;
  try {
    const url = await request;
    if (!url) {
      tab?.close();
      return false;
    }
    const address = externalAddress(url);
    if (!address?.protocol.startsWith("http")) throw new Error("The answer names no web page.");
    if (tab) lead(tab, address.href);
    else if (!(await openExternal(address.href))) throw new Error("The page could not be opened.");
    return true;
  } catch (failure) {
    tab?.close();
    throw failure;
  }
}

/** By a link, since setting the location would tell the page where the user came from. */
function lead(tab: Window, href: string) {
  if (!tab.closed) Object.assign(tab.document.createElement("a"), { href, rel: "noreferrer" }).click();
}
