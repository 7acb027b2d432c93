/*
 * Drives the outlet options page through the whole app against a test service: each test opens an
 * address, edits fields found by their labels, and checks what was shown or sent. A test that
 * needs a failure has the service refuse one request and keeps the returned function, which lets
 * that request through again. Tests that carry a save through to the end also control the clock,
 * because a save waits before it reports success.
 */
import { fireEvent, screen, waitFor, within } from "@testing-library/react";
import { expect, it, vi } from "vitest";
import { outletsOf } from "~service/power/outlets";
import { openApp } from "~test/openApp";
import { controlTime, currentPath, passTime } from "~test/render";
import { service } from "~test/service";

const DEVICE = "/customers/harbour/pier-7/device";
/**
 * Looks the group up anew on each call, so it works on the row as rendered now and not on one held
 * from before.
 */
const row = (number: number) => within(screen.getByLabelText(`Outlet ${number}`));
/**
 * Sets the whole value in one change event, so "600" does not pass through "6" and "60" on the
 * way.
 */
const enter = (number: number, label: RegExp, value: string) => fireEvent.change(row(number).getByLabelText(label), { target: { value } });

it("renames an outlet, sending all of them as they are by now, and returns", async () => {
  controlTime();
  // Leaving the page shows up as a call to this mock. It does not navigate, so the test itself
  // goes to the details page afterwards.
  const go = vi.spyOn(history, "go").mockImplementation(() => {});
  const { user, goTo } = openApp(`${DEVICE}/pdu-1/configure`);
  await user.click(await screen.findByText("Outlet Options"));
  await screen.findByLabelText("Outlet 3");
  enter(3, /Outlet Name/, "Bilge pump");
  enter(3, /Power on Delay/, "600");
  // Renames outlet 4 (index 3) behind the open form, which still shows the old name. The save must
  // send the new one, because the user never touched that field.
  outletsOf(service.world, "pdu-1")[3].config.name = "Stage amplifier";
  await waitFor(() => expect(screen.getByText("Save")).toBeEnabled());
  await user.click(screen.getByText("Save"));
  // The save waits one second after its request, and 1100 ms gets past that.
  await passTime(1100);
  await screen.findByText("Settings saved");
  await waitFor(() => expect(go).toHaveBeenCalledExactlyOnceWith(-1));

  const { outlets } = service.requests("PUT /v1/voltaro/alloutletsconfig")[0].body as { outlets: object[] };
  expect(outlets).toHaveLength(6);
  // The typed "600" goes out as a number, and the mode, which nobody edited, goes out as stored.
  expect(outlets[2]).toEqual({ number: 3, name: "Bilge pump", powerOnDelay: 600, outletMethod: "ENABLED" });
  await goTo(`${DEVICE}/pdu-1/details`);
  await screen.findByText("3 Bilge pump");
  await screen.findByText("4 Stage amplifier");
});

it("refuses what the unit would not take, and Reset Only for an outlet that is off", async () => {
  const { user } = openApp(`${DEVICE}/ups-1/configure-outlets`);
  await screen.findByLabelText("Outlet 3");
  enter(1, /Outlet Name/, "a;b");
  enter(2, /Power on Delay/, "601");
  // 4 lies within 1-600, so this can fail only by matching another outlet's delay.
  enter(3, /Power on Delay/, "4");
  await row(1).findByText(`Cannot contain: ' " ; / \\`);
  await row(2).findByText("Enter a number between 1-600.");
  await row(3).findByText("Outlet delays must be unique");
  expect(screen.getByText("Save")).toBeDisabled();

  await user.click(row(7).getByRole("combobox"));
  expect(
    within(screen.getByRole("listbox"))
      .getAllByRole("option")
      .map((option) => option.textContent),
  ).toEqual(["Enabled", "Disabled"]);
});

it("opens after the unit's status has failed to be read on the device's page", async () => {
  const mend = service.refuse("GET /v1/voltaro/status");
  const { user } = openApp(`${DEVICE}/pdu-1/configure`);
  const link = await screen.findByText("Outlet Options");
  // The page makes its own read of the status, so that must work again before the link is
  // followed, even though the device's page still has none.
  mend();
  await user.click(link);
  expect(await screen.findByLabelText("Outlet 3")).toBeVisible();
});

it("has no Save until the outlets have been read", async () => {
  const mend = service.refuse("GET /v1/voltaro/alloutletsconfig");
  const { user } = openApp(`${DEVICE}/pdu-1/configure-outlets`);
  await screen.findByText("The outlets could not be read.");
  expect(screen.queryByText("Save")).toBeNull();
  mend();
  await user.click(screen.getByText("Reload"));
  expect(await screen.findByLabelText("Outlet 3")).toBeVisible();
});

it("keeps what was typed through a refusal, and opened by its address ends on the Configure tab", async () => {
  controlTime();
  const accept = service.refuse("PUT /v1/voltaro/alloutletsconfig");
  const { user } = openApp(`${DEVICE}/pdu-1/configure-outlets`);
  await screen.findByLabelText("Outlet 3");
  enter(3, /Outlet Name/, "Bilge pump");
  await waitFor(() => expect(screen.getByText("Save")).toBeEnabled());
  await user.click(screen.getByText("Save"));
  await screen.findByText(/attempting to save the data/);
  expect(row(3).getByLabelText(/Outlet Name/)).toHaveValue("Bilge pump");

  // Saves again without retyping anything, which works only if the form kept its edits through the
  // refusal.
  accept();
  await waitFor(() => expect(screen.getByText("Save")).toBeEnabled());
  await user.click(screen.getByText("Save"));
  await passTime(1100);
  // With no earlier page of the app to go back to, leaving leads to the page's `backTo` address.
  await waitFor(() => expect(currentPath()).toBe(`${DEVICE}/pdu-1/configure`));
});
