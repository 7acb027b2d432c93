/*
 * Drives one SSH terminal session in a real page from the form to the closed socket. The console,
 * the requests and finally the browser's storage, address and history state feed one list, `told`,
 * which is searched for the password at the end. The listeners are attached before the first
 * navigation, so that nothing from loading the page is missed.
 */
import { expect, test } from "vitest";
import { openSignedIn } from "./browser";

const PASSWORD = "hunter2,&#%";

test("a terminal survives 5 MB, keeps its password to the socket, and closes it at the end", async () => {
  const { page } = await openSignedIn();
  const told: string[] = [];
  page.on("console", (message) => told.push(message.text()));
  page.on("request", (request) => told.push(request.url(), request.postData() ?? ""));

  await page.goto("/#/customers/harbour/pier-7/categories/remote-management/pro-tools");
  await page.getByRole("radio", { name: "SSH" }).check();
  await page.getByLabel("IP Address or URL").last().fill("10.0.0.5");
  await page.getByRole("spinbutton", { name: "Port" }).fill("22");
  await page.getByLabel("Username").fill("root");
  await page.locator("input[name=password]").fill(PASSWORD);
  // The wait starts before the click, because a socket that opened in between would go unnoticed.
  const opening = page.waitForEvent("websocket", (socket) => socket.url().includes("/relay/ssh"));
  await page.getByRole("button", { name: "Start session" }).click();
  const socket = await opening;
  // Encoding turns the password into `hunter2%2C%26%23%25`, so its comma and ampersand cannot pass
  // for separators in the address.
  expect(socket.url()).toContain(`,10.0.0.5,22,plain,root,${encodeURIComponent(PASSWORD)}&velmora-session=`);

  await page.getByText("Hub SSH").first().waitFor();
  // As a keyboard's suggestion comes, or what is dictated.
  await page.keyboard.insertText("dump");
  await page.keyboard.press("Enter");
  // As a screen reader finds it.
  await page.getByRole("listitem").filter({ hasText: "end of dump" }).waitFor();

  const focused = page.locator(":focus");
  await page.keyboard.press("Tab");
  expect(await focused.getAttribute("aria-description")).toBe("Shift+Tab leaves the terminal.");
  await page.keyboard.press("Shift+Tab");
  expect(await focused.innerText()).toBe("END SESSION");
  told.push(await page.evaluate(() => JSON.stringify([localStorage, sessionStorage, location.href, history.state])));
  // `hunter2` has no character that encoding changes, so this finds the password in plain and in
  // encoded text.
  expect(told.join()).not.toContain("hunter2");

  await page.getByRole("button", { name: "End session" }).click();
  await expect.poll(() => socket.isClosed()).toBe(true);
});
