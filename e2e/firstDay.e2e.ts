/*
 * Walks a new installer's first day: sign up, log in, add a customer, claim a device, see it come
 * online, and delete both again. The test runs once for each entry of `ways`, whose hand presses
 * and writes, while `installerAt` keeps the steps the same for all of them. Beside the page it
 * holds the service's `world`, from which it reads the activation letter and counts records, and
 * whose clock it moves. Each step starts on the screen where the one before it ended, so their
 * order is fixed.
 */
import type { Page } from "playwright-core";
import { expect, onTestFinished, test, vi } from "vitest";
import { openBrowser } from "./browser";
import { controlsOf } from "./controls";
import { type Hand, ways } from "./hands";

const EMAIL = "noor@hale.example";
const PASSWORD = "Ladder-and-7-cables";

test.each(ways)("the first day's road $way", async ({ hand, screen, colorScheme }) => {
  const { page, world } = await openBrowser({ ...screen, colorScheme, timezoneId: "America/New_York" });
  const installer = installerAt(page, hand);
  const records = () => [world.customers.size, world.locations.size, world.devices.size];
  // Counts are compared with this start, so it does not matter what the fresh service already
  // holds.
  const recordsBefore = records();
  const offlineMark = page.getByRole("img", { name: "Offline" });
  // The service's clock stands still, or on a busy machine the device would boot before it is seen offline.
  vi.setSystemTime(Date.now());
  // Without fake timers, setting the system time replaces just `Date` in this process, and real
  // timers go on. It is undone even when the test fails.
  onTestFinished(() => void vi.useRealTimers());
  // Installed before the first load, so that the application's timers are made on the clock that
  // is moved forward later.
  await page.clock.install();
  await page.goto("/");

  await installer.signUp();
  // `signUp` has waited for the activation dialog, so the letter is looked up without polling.
  // With no letter the address would be `/#undefined`, and the next wait would fail.
  await page.goto(`/#${world.outbox.find((letter) => letter.to === EMAIL)?.link}`);
  await page.getByText("Your Velmora signup is complete").waitFor();
  await installer.logIn();

  await page.getByText("No customers yet.").waitFor();
  await installer.addCustomer();
  await installer.claimDevice();
  await page.getByRole("img", { name: "Critical" }).waitFor();
  await offlineMark.waitFor();
  // Customer, location and device have each grown by one: the location is made in the customer's
  // form.
  expect(records()).toEqual(recordsBefore.map((count) => count + 1));

  // The service goes first, so that whatever the page's timers ask for after their own jump of 20
  // seconds meets a device that has had that time to boot.
  world.clock.advance(20_000);
  await page.clock.fastForward(20_000);
  await page.getByRole("img", { name: "Healthy" }).waitFor();
  await offlineMark.waitFor({ state: "detached" });

  await installer.deleteDevice();
  await page.getByRole("heading", { name: "No Devices Yet" }).waitFor();
  await installer.deleteCustomer();
  await page.getByText("No customers yet.").waitFor();
  expect(records()).toEqual(recordsBefore);
});

function installerAt(page: Page, { press, write }: Hand) {
  const { button, link, field } = controlsOf(page);

  async function fillIn(texts: Record<string, string>) {
    for (const [name, text] of Object.entries(texts)) await write(field(name), text);
  }

  async function agreeToAll() {
    // `all()` takes the checkboxes that are there at this moment and does not wait for more. Both
    // callers fill in fields of the form first, so it is already drawn.
    for (const consent of await page.getByRole("checkbox", { name: /^I / }).all()) await press(consent);
  }

  async function confirmDeletion(words: string, action: string) {
    await press(button("Yes, Continue"));
    await write(page.getByRole("dialog").getByRole("textbox"), words);
    await press(button(action));
  }

  /** Each step of a claim takes the caret by itself, so the keys go wherever it is. */
  async function typeOn(name: string, text: string) {
    // Matches the field only while it has the focus. Typing earlier would send the keys to another
    // element.
    await field(name).and(page.locator(":focus")).waitFor();
    // Selects what the field may already hold, so that the typed text replaces it.
    await page.keyboard.press("ControlOrMeta+A");
    await page.keyboard.type(text);
  }

  return {
    async signUp() {
      await press(link("Create an Account"));
      await fillIn({ "First Name": "Noor", "Last Name": "Hale", "Company Name": "Hale AV" });
      await fillIn({ Email: EMAIL, "Confirm Email": EMAIL, Password: PASSWORD });
      await agreeToAll();
      await press(button("Save"));
      await press(page.getByRole("dialog", { name: "Activation Needed" }).getByRole("button", { name: "Log In" }));
      // This link stands on the login page, so its return shows that `logIn` can begin.
      await link("Create an Account").waitFor();
    },
    async logIn() {
      await fillIn({ Email: EMAIL, Password: PASSWORD });
      await press(button("Log In"));
    },
    async addCustomer() {
      await press(link("Add Customer"));
      await fillIn({ "First Name": "Ada", "Last Name": "Lane", "Location Name": "Home" });
      await write(page.getByRole("combobox", { name: "Address Finder" }), "120 Main");
      await press(page.getByRole("option", { name: "120 Main Street" }));
      // The address chosen from the finder has to be marked as verified before the form is saved.
      await page.getByRole("img", { name: "Verified" }).waitFor();
      await agreeToAll();
      await press(button("Save"));
    },
    async claimDevice() {
      await press(link("Devices"));
      await press(link("Add Device"));
      await typeOn("Enter MAC Address", "025a00000002");
      await press(button("Find Device"));
      await typeOn("Serial Number", "SN02");
      await press(button("Verify"));
      await typeOn("Device Name", "Rack power");
      await press(button("Add Device"));
    },
    async deleteDevice() {
      await press(link("Rack power"));
      await press(button("more"));
      await press(page.getByRole("menuitem", { name: "Delete" }));
      await confirmDeletion("DELETE", "Delete device");
    },
    /** The customer goes with its only location. */
    async deleteCustomer() {
      await press(button("More Actions"));
      await press(page.getByRole("menuitem", { name: "Delete Location" }));
      await confirmDeletion("DELETE CUSTOMER", "Delete Customer");
    },
  };
}
