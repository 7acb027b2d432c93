import { openSession } from "~service/world";
import { openBrowser } from "../browser";

export const PIER = "/customers/harbour/pier-7";

/** A fresh site, with the dealer signed in at `address`. */
export async function openSignedIn(address: string) {
  const browser = await openBrowser();
  await browser.page.addInitScript((token) => localStorage.setItem("accessToken", token), openSession(browser.world, "dealer"));
  await browser.page.goto(`/#${address}`);
  return browser;
}
