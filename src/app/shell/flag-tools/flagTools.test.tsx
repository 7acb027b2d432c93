/*
 * Runs the flag tools inside the whole application on its crash-test page. The tests cover that
 * the tools stay hidden without the debugging flag, that a forced flag takes effect with a single
 * reload, and that a disconnect switches to fallback values without one.
 */
import { act, screen, waitFor } from "@testing-library/react";
import { expect, it } from "vitest";
import { setFlags } from "~test/flags";
import { openApp } from "~test/openApp";
import { controlTime, passTime } from "~test/render";

it("shows neither tool without the debugging flag", async () => {
  controlTime();
  openApp("/crash-test");
  await screen.findByText("Global Error Boundary Test");
  // Goes well past the 250 ms after which the debug panel would appear, so its absence is not just
  // a matter of looking too early.
  await passTime(1000);
  expect(screen.queryByText(/^Split /)).toBeNull();
});

it("forces a flag off and reloads for that alone", async () => {
  setFlags({ debuggingEnabled: true });
  // Stores the list as unfolded, so the flag switches appear as soon as debugging is turned on,
  // without a further click.
  sessionStorage.setItem("showSplitMenu", "true");
  const { user } = openApp("/crash-test");
  const debugSwitch = await screen.findByLabelText("Split Debugging");
  expect(screen.queryByText("Split Treatments")).toBeNull();

  await user.click(debugSwitch);
  expect(location.reload).not.toHaveBeenCalled();
  const keys = [...document.querySelectorAll("[id^=SPLIT_DEBUGGING_]")].map(({ id }) => id.toUpperCase());
  // The ids share one prefix and were put in upper case, so their plain sort order is the order by
  // which `FlagSwitches` arranges its flags.
  expect(keys).toEqual(keys.toSorted());

  await user.click(screen.getByLabelText("LEFT_NAVIGATION_CHANGES"));
  await waitFor(() => expect(screen.getByTestId("dashboard-old")).toBeVisible());
  // Once in the whole test: turning on debugging did not reload, forcing the flag did.
  expect(location.reload).toHaveBeenCalledOnce();
});

it("disconnects to the fallback values, keeping the frame and its own state", async () => {
  // Set to false so that it differs from the fallback `true`; otherwise the chip would read ON
  // before and after the disconnect.
  setFlags({ debuggingEnabled: true, showKeysteadAccounts: false });
  const { user } = openApp("/crash-test");
  await user.click(await screen.findByLabelText("Split Test Controls"));
  expect(screen.getByText("KT Account").closest("li")).toHaveTextContent(/READYOFF$/);

  await user.click(screen.getByText("Disconnect"));
  await user.click(screen.getByTestId("drawer-chevron"));
  // The collapsed drawer hides the tool. The checks after the second click find the rows without
  // unfolding the list again, which shows that its state was kept.
  expect(screen.queryByText("Split Test Controls")).toBeNull();
  await user.click(screen.getByTestId("drawer-chevron"));

  expect(screen.getByText("disconnected").parentElement).toHaveTextContent("Status: disconnected (not ready)");
  expect(screen.getByText("KT Account").closest("li")).toHaveTextContent(/READYON$/);

  // The phone's drawer draws its content anew at every opening.
  act(() => window.happyDOM.setViewport({ width: 390, height: 800 }));
  await user.click(await screen.findByTestId("menu-button"));
  await user.click(await screen.findByLabelText("Split Test Controls"));
  await user.click(screen.getByText("Reconnect"));
  // Counts from the start of the test, so it also proves that Disconnect did not reload the page.
  expect(location.reload).toHaveBeenCalledOnce();
});
