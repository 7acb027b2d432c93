/*
 * Runs the known devices page inside the whole app against a simulated service, in both its newer
 * and its older form. Each test starts with three stored devices and acts through the screen, then
 * checks the rows drawn and often the requests sent. Refused or held requests bring about the
 * failures and overlaps that matter here. The newer page is what opens unless a test sets the flag
 * to false.
 */
import { screen, waitFor, within } from "@testing-library/react";
import { beforeEach, describe, expect, it } from "vitest";
import { knownDevicesOf } from "~service/users/knownDevices";
import { setFlags } from "~test/flags";
import { columnTexts, gridRow } from "~test/grid";
import { openApp } from "~test/openApp";
import { service } from "~test/service";

const READ = "GET /v1/knowndevices";
const FORGET = "DELETE /v1/knowndevices";
/**
 * A function, so that each call looks into the world as it is at that moment.
 */
const stored = () => knownDevicesOf(service.world, "email");
const openPage = () => openApp("/user-settings/known-devices", { as: "email" });

beforeEach(() => {
  for (const [knownDeviceId, model, os, time] of [
    ["phone", "Safari", "iOS 19", "00:05"],
    ["laptop", "Firefox", "Linux", "12:30"],
    ["blank", "", "", "09:07"],
  ]) {
    // Without a zone the text is read as local time, and the pages show local time again. So 00:05
    // is expected as 12:05 AM in whatever zone the tests run.
    const createdAt = new Date(`2026-03-04T${time}`).toISOString();
    stored().set(knownDeviceId, { knownDeviceId, deviceToken: "secret", model, os, ipAddress: "10.0.0.9", createdAt });
  }
});

describe("the newer page", () => {
  it("lists the devices and renames one", async () => {
    const { user } = openPage();
    await waitFor(() => expect(columnTexts("device")).toEqual(["Safari", "Firefox", "Unknown Device"]));
    expect(columnTexts("os")).toEqual(["iOS 19", "Linux", "Unknown"]);

    await user.click(within(gridRow("blank")).getByLabelText("More"));
    await user.click(screen.getByText("Rename Device"));
    const name = await screen.findByLabelText("Device Name");
    expect(name).toHaveValue("Unknown Device");
    await user.clear(name);
    // Spaces alone trim to nothing, so Enter sends no request and the dialog stays open.
    await user.type(name, "  {Enter}");
    expect(screen.getByText("Rename")).toBeDisabled();
    // The field still holds the two spaces, so the name is trimmed at both ends. The single
    // request checked below also proves that the earlier Enter sent none.
    await user.type(name, "Van tablet {Enter}");
    await waitFor(() => expect(columnTexts("device")).toEqual(["Safari", "Firefox", "Van tablet"]));
    expect(service.bodies("PUT /v1/knowndevices")).toEqual([{ ids: ["blank"], properties: { name: "Van tablet" } }]);
  });

  it("tells two devices of one name apart on a phone", async () => {
    // Now both devices read "Safari", and only the id and the system tell them apart. The `?? {}`
    // is there for the type alone.
    Object.assign(stored().get("laptop") ?? {}, { model: "Safari" });
    const { user } = openApp("/user-settings/known-devices", { as: "email", phone: true });
    await screen.findAllByText("Safari");
    await user.click(within(gridRow("laptop")).getByLabelText("More"));
    await user.click(screen.getByText("Delete Device"));
    await waitFor(() => expect(screen.queryByText("Linux")).toBeNull());
    expect(screen.getByText("iOS 19")).toBeVisible();
  });

  it("shows neither a forgotten device nor an old name when the list can't be read again", async () => {
    const { user } = openPage();
    await waitFor(() => expect(columnTexts("device")).toHaveLength(3));
    // From here on each new read fails, so the rows can change only through the patches made to
    // the cached list.
    service.refuse(READ);
    await user.click(within(gridRow("phone")).getByLabelText("More"));
    await user.click(screen.getByText("Delete Device"));
    await waitFor(() => expect(columnTexts("device")).toEqual(["Firefox", "Unknown Device"]));

    await user.click(within(gridRow("laptop")).getByLabelText("More"));
    await user.click(screen.getByText("Rename Device"));
    // Typed behind the present name, which the field starts with: "Firefox" becomes "Firefox in
    // the van".
    await user.type(await screen.findByLabelText("Device Name"), " in the van{Enter}");
    await waitFor(() => expect(columnTexts("device")).toEqual(["Firefox in the van", "Unknown Device"]));
    expect(await screen.findByText(/^The change was saved, but the present state could not be read/)).toBeVisible();
  });

  it("takes a bare list, and keeps it when a deletion fails", async () => {
    // A plain array, not an object with `items`; `knownDevicesIn` accepts either.
    service.answer(READ, [{ knownDeviceId: "phone", name: "Pocket" }]);
    service.refuse(FORGET, 400);
    const { user } = openPage();
    await user.click(await screen.findByLabelText("More"));
    await user.click(screen.getByText("Delete Device"));
    expect(await screen.findByText("Device couldn't be deleted, please try again later")).toBeVisible();
    expect(columnTexts("device")).toEqual(["Pocket"]);
    // A failed deletion marks nothing stale, so the first read remains the only one.
    expect(service.requests(READ)).toHaveLength(1);
  });
});

describe("the older page", () => {
  beforeEach(() => setFlags({ UINewUserSettings: false }));
  // `queryAllByText` gives an empty list where `getAllByText` would throw, so this can be polled
  // while rows come and go.
  const times = () => screen.queryAllByText(/March 4, 2026$/).map((cell) => cell.lastChild?.textContent);

  it("removes both of two deletions in quick succession, without reading again", async () => {
    const { user } = openPage();
    // Just after midnight, just after noon and a one-digit hour: the cases in which a 12-hour
    // clock is easily got wrong.
    await waitFor(() => expect(times()).toEqual(["12:05 AM March 4, 2026", "12:30 PM March 4, 2026", "9:07 AM March 4, 2026"]));
    const reads = service.requests(READ);
    // The older page makes this request itself, with its own limit and order.
    expect(reads[0].query).toEqual({ limit: "100", offset: "0", sort: "name:asc", parentUser: "email" });
    // Holding the answers keeps both deletions under way at once. If one overwrote the other's
    // result, a deleted row would come back.
    const release = service.hold(FORGET);
    await user.click(screen.getByLabelText("Delete Safari"));
    await user.click(screen.getByLabelText("Delete Firefox"));
    release();
    await waitFor(() => expect(times()).toEqual(["9:07 AM March 4, 2026"]));
    // The rows went by being filtered out, not through a fresh list.
    expect(service.requests(READ)).toHaveLength(reads.length);
  });

  it("forgets a device once for a double click", async () => {
    const { user } = openPage();
    // The second click comes while the first deletion may still be running, and must not send
    // another.
    await user.dblClick(await screen.findByLabelText("Delete Safari"));
    await waitFor(() => expect(screen.queryByText("Safari")).toBeNull());
    expect(service.requests(FORGET)).toHaveLength(1);
  });

  it("revokes all only once that is confirmed", async () => {
    const { user } = openPage();
    await screen.findByText("Safari");
    await user.click(screen.getByText("Revoke All"));
    await user.click(within(await screen.findByRole("dialog")).getByText("Cancel"));
    await waitFor(() => expect(screen.queryByRole("dialog")).toBeNull());
    // Cancelling has to end the matter before any request is made.
    expect(service.requests(FORGET)).toEqual([]);

    await user.click(screen.getByText("Revoke All"));
    await user.click(await screen.findByText("Confirm"));
    expect(await screen.findByText("No known devices")).toBeVisible();
    expect(stored().size).toBe(0);
    // With no devices left there is nothing to revoke.
    expect(screen.getByText("Revoke All")).toBeDisabled();
  });
});

it.each([true, false])(
  "a list that can't be read is not called empty, and is read at the next try (newer: %s)",
  async (UINewUserSettings) => {
    setFlags({ UINewUserSettings });
    // Refuses reads until the returned function is called, so the same page can first fail and
    // then succeed.
    const recover = service.refuse(READ, 400);
    const { user } = openPage();
    expect(await screen.findByText("Known devices weren't able to be loaded, please try again later")).toBeVisible();
    // An empty list and an unread one must look different, or a failure would pass for having no
    // devices.
    expect(screen.queryByText("No known devices")).toBeNull();
    recover();
    await user.click(screen.getByText("Reload"));
    expect(await screen.findByText("Safari")).toBeVisible();
  },
);
