/*
 * Drives the edit dialog through its form and checks what reaches handleSubmit: the name that an
 * emptied field falls back to, and which install dates get through. The last test also confirms
 * the replace dialog under the same clock, because both have to agree on which day is the user's
 * today.
 */
import { cleanup, screen, waitFor } from "@testing-library/react";
import { expect, it, vi } from "vitest";
import { setBrowserClock } from "~test/clock";
import { renderInApp } from "~test/render";
import { isValidInstallDate } from "./batteries";
import { EditBatteryPackDialog } from "./EditBatteryPackDialog";
import { ReplaceOrRemoveBatteryPackDialog } from "./ReplaceOrRemoveBatteryPackDialog";

function edit(dateAdded: string, name?: string) {
  const handleSubmit = vi.fn();
  const batteryPack = { id: 1, name, model: "VT-EBP", dateAdded, batteryRunTime: 40, powerFailCount: 2 };
  const { user } = renderInApp(<EditBatteryPackDialog type="edit" {...{ batteryPack, handleSubmit }} handleCloseDialog={() => {}} />);
  return { user, handleSubmit };
}

it.each([
  { name: "Left", left: "VT-EBP" },
  { name: undefined, left: "" },
])(
  "names a pack that was called $name after its model once emptied: '$left', and hands it over without the counters",
  async ({ name, left }) => {
    const { user, handleSubmit } = edit("2024-03-05T00:00:00Z", name);
    await user.clear(await screen.findByLabelText("Device Name"));
    await user.tab();
    expect(screen.getByLabelText("Device Name")).toHaveValue(left);
    await user.click(screen.getByText("Save"));
    // For the unnamed pack, toEqual treats the undefined name like a missing key.
    await waitFor(() =>
      expect(handleSubmit.mock.calls).toEqual([
        [{ id: 1, name: left || undefined, model: "VT-EBP", dateAdded: "2024-03-05T00:00:00.000Z" }],
      ]),
    );
  },
);

it("refuses an install date of tomorrow", async () => {
  const { user, handleSubmit } = edit(new Date(Date.now() + 86_400_000).toISOString());
  await user.click(await screen.findByText("Save"));
  // Validation has to finish first; right after the click the spy would be uncalled either way.
  await screen.findByText("Invalid install date");
  expect(handleSubmit).not.toHaveBeenCalled();
});

// At 23:30 UTC on the 14th it is 08:30 on the 15th in Tokyo, so its today lies half an hour ahead
// in UTC. At 04:30 UTC on the 15th it is 20:30 on the 14th in Los Angeles, so its tomorrow has
// already begun in UTC and must still be refused.
it.each([
  { zone: "Asia/Tokyo", now: "2026-01-14T23:30:00Z", today: "2026-01-15", tomorrow: "2026-01-16" },
  { zone: "America/Los_Angeles", now: "2026-01-15T04:30:00Z", today: "2026-01-14", tomorrow: "2026-01-15" },
])("in $zone at $now takes $today, and not $tomorrow", async ({ today, tomorrow, ...clock }) => {
  setBrowserClock(clock);
  const { user, handleSubmit } = edit(`${today}T00:00:00Z`);
  await user.click(await screen.findByText("Save"));
  await waitFor(() => expect(handleSubmit).toHaveBeenCalledOnce());
  // A second dialog beside this one would make the text query find two Save buttons.
  cleanup();

  const later = edit(`${tomorrow}T00:00:00Z`);
  await later.user.click(await screen.findByText("Save"));
  await screen.findByText("Invalid install date");
  cleanup();

  const replace = vi.fn();
  const dialog = { batteryPack: { id: 1 }, isLoading: false, handleSubmit: replace, handleCloseDialog() {} };
  renderInApp(<ReplaceOrRemoveBatteryPackDialog type="replace" {...dialog} />);
  await user.click(await screen.findByText("Yes, reset"));
  expect(replace.mock.calls[0][0].dateAdded).toContain(today);
  expect(isValidInstallDate(replace.mock.calls[0][0].dateAdded)).toBe(true);
});
