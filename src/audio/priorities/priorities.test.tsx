/*
 * Checks the priority page against a simulated service, from clicks and slider moves to the lists
 * that the service then holds. The tests change those lists directly to play a colleague, and
 * refuse, hold or intercept requests to bring about failures and overlaps. Two tests leave the
 * page out and try the renumbering and the sequential fetch by themselves.
 */
import { act, fireEvent, renderHook, screen, waitFor, within } from "@testing-library/react";
import { expect, it, vi } from "vitest";
import { playbackOf, samplePriority } from "~service/audio/playback";
import { openDevicePage } from "~test/devicePage";
import { controlTime, passTime } from "~test/render";
import { service } from "~test/service";
import { inSequenceOf } from "./priority";
import { useSequentialFetch } from "./useSequentialFetch";

const WRITE = "POST /v1/aurix/zonepriorities";
/**
 * The service's own lists, indexed by zone and then by entry. A function, so that each call looks
 * at the present state.
 */
const lists = () => playbackOf(service.world, "dsp-amplifier-1").priorities;
/**
 * Takes id 4, the very one that the page gives to the first entry added after ids 0 and 3.
 */
const colleaguesEntry = { ...samplePriority, id: 4, order: 2, playbackId: 2 };

async function openZone(name = "Dining room") {
  const { user } = openDevicePage("dsp-amplifier-1/source-priority");
  return { user, zone: within(await screen.findByRole("group", { name })) };
}

it("adds an entry last, greys what is in use, and takes a refused deletion back", async () => {
  const { user, zone } = await openZone();
  await user.click(zone.getByText("Add Source"));
  // The third select belongs to the added row, as the zone starts with two entries.
  await user.click(zone.getAllByRole("combobox")[2]);
  expect(screen.getByRole("option", { name: "Host microphone" })).toHaveAttribute("aria-disabled", "true");
  await user.click(screen.getByRole("option", { name: "Music player" }));
  await screen.findByText("Priority updated successfully");
  expect(lists()[0][2]).toMatchObject({ id: 4, order: 2, playbackType: 2, playbackId: 1 });

  service.refuse("DELETE /v1/aurix/zonepriorities");
  await user.click(zone.getAllByTestId("delete-priority-button")[0]);
  await screen.findByText("Failed to delete priority");
  // Two entries at the start and one added: the count is back at three once the deletion has been
  // refused.
  await zone.findByText("3 priority settings");
});

it("keeps a colleague's changes, and an entry of theirs that took the id of a new one", async () => {
  const { user, zone } = await openZone();
  await user.click(zone.getByText("Add Source"));
  // The two blanks get ids 4 and 5 on the page, while the service knows of neither.
  await user.click(zone.getByText("Add Source"));
  lists()[0][0].holdTime = 9;
  lists()[0].push(colleaguesEntry);
  // Deletes the second blank. It was never saved, so the last line of the test expects no DELETE
  // request.
  await user.click(zone.getAllByTestId("delete-priority-button")[3]);
  await user.click(zone.getAllByRole("combobox")[2]);
  await user.click(screen.getByRole("option", { name: "Music player" }));
  await zone.findByText("Lounge stream");
  // The colleague keeps id 4 with order 2, so the page's entry moves to the next free id, 5, and
  // order 3. The hold time of 9 shows that the write started from the stored list, not from the
  // one on screen.
  expect(lists()[0]).toMatchObject([{ holdTime: 9 }, { id: 3 }, colleaguesEntry, { id: 5, order: 3, playbackId: 1 }]);
  expect(service.requests("DELETE /v1/aurix/zonepriorities")).toEqual([]);
});

it("sends quick changes one after another, and takes all of them back when they are refused", async () => {
  const { zone } = await openZone();
  const slider = (name: RegExp) => zone.getByRole("slider", { name });
  // Holds the first write open, so that the second change arrives while it is still under way.
  const release = service.hold(WRITE);
  fireEvent.change(slider(/Hold Time/), { target: { value: 7 } });
  fireEvent.change(slider(/Ducking/), { target: { value: -5 } });
  release();
  await waitFor(() => expect(lists()[0][0]).toMatchObject({ holdTime: 7, duckAmount: -5 }));

  service.refuse(WRITE);
  fireEvent.change(slider(/Hold Time/), { target: { value: 30 } });
  fireEvent.change(slider(/Ducking/), { target: { value: -70 } });
  await screen.findByText("Failed to update priority");
  // Both sliders must return to the last values that were accepted, -5 and 7, and not to an
  // intermediate state.
  await waitFor(() => expect(slider(/Ducking/)).toHaveValue("-5"));
  expect(slider(/Hold Time/)).toHaveValue("7");
});

it("writes a list of one entry from the blank row of an empty zone", async () => {
  const { user, zone } = await openZone("Bar");
  await user.click(zone.getByText("Bar"));
  await user.click(await zone.findByRole("combobox"));
  await user.click(screen.getByRole("option", { name: "Test tone" }));
  // `toEqual` also fails on extra fields, so this proves that the page's `isUnsaved` mark is not
  // sent.
  await waitFor(() => expect(lists()[1]).toEqual([{ ...samplePriority, playbackId: 3 }]));
});

it("renumbers a dragged list, with an entry that the page did not know last", () => {
  // Each entry starts with order 9, so correct numbers can only come from the renumbering.
  const entries = (...ids: number[]) => ids.map((id) => ({ ...samplePriority, id, order: 9 }));
  // Ids 2 and 0 follow the model, 7 is unknown to it and goes last, and 1 is not brought back
  // because the entries lack it.
  expect(inSequenceOf(entries(2, 0, 1), entries(7, 0, 2))).toMatchObject([2, 0, 7].map((id, order) => ({ id, order })));
});

it("names a zone that could not be read, and reads it again", async () => {
  controlTime();
  const READ = "GET /v1/aurix/zonepriorities";
  // Fails the reads of zone 1 alone and lets the rest through, until `mend` is called.
  const mend = service.intercept(READ, ({ query }, pass) => (query.zoneId === "1" ? Response.json({}, { status: 500 }) : pass()));
  const { user } = openDevicePage("dsp-amplifier-1/source-priority");
  // Waits for the second and then the third read, moving the clock on by a second after each, so
  // that the pause before another try can pass.
  for (const sent of [2, 3]) {
    await waitFor(() => expect(service.requests(READ).length).toBeGreaterThanOrEqual(sent));
    await passTime(1000);
  }
  await screen.findByText("The priorities of Bar could not be read.");
  expect(screen.getByRole("group", { name: "Terrace" })).toBeVisible();
  mend();
  await user.click(screen.getByText("Reload"));
  await screen.findByRole("group", { name: "Bar" });
});

it("tries again, leaves out what keeps failing, and stops when cancelled", async () => {
  const { result } = renderHook(() => useSequentialFetch({ retryAttempts: 2, retryDelay: 0 }));
  const failing = vi.fn().mockRejectedValue(new Error("down"));
  const flaky = vi.fn().mockRejectedValueOnce(new Error("down")).mockResolvedValue("late");
  await act(() => expect(result.current.execute([failing, flaky])).resolves.toEqual(["late"]));
  // The first call and two retries make three. The task that failed each time is missing from the
  // results, while the flaky one succeeds on its second call.
  expect(failing).toHaveBeenCalledTimes(3);
  // The first task cancels from within the run, which must make `execute` reject instead of
  // returning partial results.
  await act(() => expect(result.current.execute([async () => result.current.cancel(), flaky])).rejects.toThrow("Execution cancelled"));
});
