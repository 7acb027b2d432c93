/*
 * Checks the older navigation through the whole app against a fake service, then two of its parts,
 * the entry and the scroll box, on their own. The app tests compare the visible link texts in
 * order, so a moved or renamed entry fails them as well as a missing one. Each test starts with
 * the flag for the newer navigation off.
 */
import { Capacitor } from "@capacitor/core";
import { fireEvent, screen, waitFor, within } from "@testing-library/react";
import { beforeEach, expect, it, vi } from "vitest";
import { dealerMappingsOf } from "~service/automation/partnerAccounts";
import { setFlags } from "~test/flags";
import { openApp } from "~test/openApp";
import { renderInApp } from "~test/render";
import { service } from "~test/service";
import { DrawerItem } from "./DrawerItem";
import { ScrollBox } from "./ScrollBox";

/**
 * One constant for the faked answer and for counting the requests, so the two cannot drift apart.
 */
const COUNT = "GET /v2/users/notifications/count";

/**
 * Waits for the landmark, since the app shows its navigation only after it has loaded.
 */
const navigation = async () => within(await screen.findByLabelText("Main"));
/**
 * Reads the texts at once without waiting, so a caller must first wait for the navigation. A count
 * belongs to its link's text: "Notifications7" is the label followed by 7.
 */
const labels = () => [...screen.getByLabelText("Main").querySelectorAll("a")].map((link) => link.textContent);

// With this flag on, the app would show the newer navigation, not the one tested here.
beforeEach(() => setFlags({ leftNavigationChanges: false }));

it("swaps the flyout for the icon bar and back, both with one count", async () => {
  service.answer(COUNT, { unackedNotificationCount: 7 });
  const { user } = openApp("/feedback");
  // Retried until it holds, because the count and the reports entry depend on answers that arrive
  // after the first render.
  await waitFor(() => expect(labels()).toEqual(["List", "Map", "Notifications7", "Reports", "Inventory", "Templates", "Account", "User"]));

  await user.click(screen.getByLabelText("Close menu"));
  // The icon bar names its entries by title, not by visible text.
  expect((await navigation()).getByTitle("Notifications")).toHaveTextContent("7");
  expect(screen.queryByText("List")).toBeNull();

  await user.click(screen.getByText("Menu"));
  expect(screen.getByText("List")).toBeVisible();
  // Flyout and bar share one cached count, so swapping them twice must not ask the service again.
  expect(service.requests(COUNT)).toHaveLength(1);
});

it("shows no count with notifications off, and no reports without a dealer mapping", async () => {
  service.answer(COUNT, { unackedNotificationCount: 7 });
  service.answer("GET /v1/users/preferences", { notificationsEnabled: false });
  // Removes the mappings from the fake service's own data, so that the app receives an empty list.
  dealerMappingsOf(service.world, "brightwire").clear();
  const { user } = openApp("/feedback");
  await navigation();
  // Without this wait the missing reports entry would prove nothing, as it is also missing before
  // the mappings are asked for.
  await waitFor(() => expect(service.requests("GET /v1/accounts/dealermappings")).not.toEqual([]));
  await user.click(screen.getByLabelText("Close menu"));
  await user.click(screen.getByText("Menu"));
  expect(labels()).toEqual(["List", "Map", "Notifications", "Inventory", "Templates", "Account", "User"]);
});

it("offers the logs without the second-phase tools", async () => {
  setFlags({ opsToolPhaseTwo: false });
  openApp("/ops/user-settings", { as: "ops" });
  await navigation();
  // The dev tools would stand between these two, so finding them adjacent at the end shows that
  // the whole group is gone.
  expect(labels().slice(-2)).toEqual(["Firmware Updates", "Download Logs"]);
});

it("offers manual entry in the icon bar only, and revoking only with the right", async () => {
  // Replaces the whole list of rights, so this user has no right but this one.
  Object.assign(service.world.users.get("ops") ?? {}, { rights: ["canPrepopulateCvm"] });
  const { user } = openApp("/ops/user-settings", { as: "ops" });
  await navigation();
  // The group's other entries each need a right this user lacks, which leaves only the cache
  // buster before the logs.
  expect(labels().slice(-2)).toEqual(["Device Settings Cache Buster", "Download Logs"]);

  await user.click(screen.getByLabelText("Close menu"));
  expect(screen.getByTestId("manual-entry-drawer-item")).toHaveAttribute("href", "#/ops/manual-entry");
  expect(screen.queryByTestId("revoke-certificate-drawer-item")).toBeNull();
});

// The first row has no phone-sized window, so it shows that running natively is enough to close
// the flyout.
it.each([
  { place: "the phone shell", isNative: true, phone: false, closings: 1 },
  { place: "a phone's browser", isNative: false, phone: true, closings: 1 },
  { place: "a desktop browser", isNative: false, phone: false, closings: 0 },
])("a choice in $place closes the flyout $closings times", async ({ isNative, phone, closings }) => {
  const close = vi.fn();
  vi.spyOn(Capacitor, "isNativePlatform").mockReturnValue(isNative);
  const { user } = renderInApp(
    <DrawerItem linkTo="/map" close={close}>
      Map
    </DrawerItem>,
    { phone },
  );
  await user.click(screen.getByText("Map"));
  expect(close).toHaveBeenCalledTimes(closings);
});

// The rows cover nothing to scroll, the top, the middle and the bottom. The last stops half a
// pixel short of 200 and must still count as the bottom.
it.each([
  { scrollHeight: 100, scrollTop: 0, shadows: "curtain" },
  { scrollHeight: 300, scrollTop: 0, shadows: "curtain moreBelow" },
  { scrollHeight: 300, scrollTop: 100, shadows: "curtain moreAbove moreBelow" },
  { scrollHeight: 300, scrollTop: 199.5, shadows: "curtain moreAbove" },
])("100 px of $scrollHeight seen from $scrollTop: $shadows", ({ scrollHeight, scrollTop, shadows }) => {
  renderInApp(<ScrollBox>Entries</ScrollBox>);
  const content = screen.getByText("Entries");
  // The test DOM does no layout, so the sizes are set by hand on the element.
  Object.defineProperties(content, {
    clientHeight: { value: 100 },
    scrollHeight: { value: scrollHeight },
    scrollTop: { value: scrollTop },
  });
  // The box was already measured on mounting, before these sizes existed; the event makes it
  // measure again.
  fireEvent.scroll(content);
  expect(content.previousElementSibling).toHaveClass(shadows, { exact: true });
});
