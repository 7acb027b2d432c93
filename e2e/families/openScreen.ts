import { openSignedIn } from "../browser";

export const PIER = "/customers/harbour/pier-7";

/** A fresh site, with the dealer signed in at `address`. */
export async function openScreen(address: string) {
  const browser = await openSignedIn();
  await browser.page.goto(`/#${address}`);
  return browser;
}
