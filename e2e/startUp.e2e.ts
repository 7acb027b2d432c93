/*
 * Starts the application under conditions where it can't run as usual: an entry script that does
 * not parse or does nothing, no network, and an unknown environment. Routes and storage values are
 * set before the page is opened, because what is tested happens during the very first load.
 */
import { expect, test } from "vitest";
import { openBrowser, openSignedIn } from "./browser";

test("a browser that cannot parse the application is told so", async () => {
  const { page, expectComplaint } = await openBrowser();
  expectComplaint(/SyntaxError/);
  // A syntax error keeps the whole entry module from running, so the notice has to come from
  // elsewhere in the page.
  await page.route("**/assets/index-*.js", (route) => route.fulfill({ contentType: "text/javascript", body: "let let = 1" }));
  await page.goto("/");

  await page.getByRole("heading", { name: "Browser Incompatible" }).waitFor();
  expect(await page.locator("#root").isHidden()).toBe(true);
});

// A stored "true" or "false" wins over the system's scheme. Only the exact lower-case "true" is a
// choice for dark.
test.each([
  { stored: "true", system: "light", isDark: true },
  { stored: "false", system: "dark", isDark: false },
  { stored: "TRUE", system: "light", isDark: false },
  { stored: "", system: "dark", isDark: true },
] as const)("before any module has run, choice '$stored' on a $system system is dark: $isDark", async ({ stored, system, isDark }) => {
  const { page } = await openBrowser({ colorScheme: system });
  await page.addInitScript((choice) => localStorage.setItem("darkTheme", choice), stored);
  // With an empty entry module, the colour can't have been set by the application's main code.
  await page.route("**/assets/index-*.js", (route) => route.fulfill({ contentType: "text/javascript", body: "" }));
  await page.goto("/");

  expect(await page.evaluate(() => document.body.style.background)).toBe(isDark ? "rgb(0, 33, 48)" : "");
});

test("a start without network offers the sign-in and keeps the session for the next try", async () => {
  const { page, world, expectComplaint } = await openSignedIn();
  expectComplaint(/net::ERR_/);
  await page.route(/\/(api|outside)\//, (route) => route.abort());
  await page.goto("/");

  await page.getByRole("button", { name: "Log In", exact: true }).waitFor();
  // The token has to be in the browser still and to name a session the service knows.
  expect([...world.sessions.keys()]).toContain(await page.evaluate(() => localStorage.accessToken));
});

test("an environment without a settings file is named", async () => {
  const { page, expectComplaint } = await openBrowser();
  expectComplaint(/No \.env file/);
  await page.addInitScript(() => sessionStorage.setItem("baseEnv", "Moon"));
  // Listening starts before the navigation, as the error may be thrown before goto returns.
  const failure = page.waitForEvent("pageerror");
  await page.goto("/");

  expect((await failure).message).toBe("No .env file found for Moon");
});
