import type { Page } from "playwright-core";

/** Answers the way to show an address as the holder of a token, either loaded anew with empty storage or within the running application. */
export async function createLoader(page: Page) {
  await page.addInitScript(() => {
    if (window !== top) return;
    localStorage.clear();
    sessionStorage.clear();
    const token = new URLSearchParams(location.search).get("as");
    if (token) localStorage.setItem("accessToken", token);
  });
  let loads = 0;
  return async function load(address: string, accessToken: string, isAnew: boolean) {
    // Only an address that differs before its "#" loads the page anew.
    if (isAnew) loads++;
    await page.goto(`/?load=${loads}&as=${accessToken}#${address}`, { waitUntil: "commit" });
  };
}
