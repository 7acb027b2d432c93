/*
 * Exercises the commands page and its list hook against a simulated service whose state lives in
 * service.world. One group of cases checks how a command's shown status and its need for polling
 * follow from the stored status, the age of the last run and the steps. The others go through the
 * rendered page or the bare hook: running a command, deleting, reordering and a failed read. Tests
 * that follow a run take control of time first and move it on in steps of 15 seconds, so each poll
 * falls at a known moment.
 */
import { act, screen, waitFor } from "@testing-library/react";
import { expect, it } from "vitest";
import { commandsOf } from "~service/client-services/commands";
import { outletsOf } from "~service/power/outlets";
import { answerDialog, byId, clickId, HOME, openHousehold, rowOf } from "~test/household";
import { controlTime, passTime } from "~test/render";
import { changeDevice, service } from "~test/service";
import { watchHook } from "~test/watchHook";
import { type ClientCommand, isChanging, shownStatus } from "./ClientCommand";
import { useCommandList } from "./useCommandList";

const LIST = "GET /v1/connect/commands";
const useHomeCommands = () => useCommandList("underhill-home");

// With delayAfterRun at 60, a run finished 59 seconds ago still shows as DONE and is polled, while
// one of 61 seconds ago is AVAILABLE and is left alone. Age does not end a WAITING command: after
// 900 seconds it still polls. A command without steps shows as UNAVAILABLE whatever the service
// calls it.
it.each([
  { status: "AVAILABLE", secondsAgo: 0, stepCount: 0, shown: "UNAVAILABLE", polls: false },
  { status: "WAITING", secondsAgo: 900, stepCount: 1, shown: "WAITING", polls: true },
  { status: "DONE", secondsAgo: 59, stepCount: 1, shown: "DONE", polls: true },
  { status: "DONE", secondsAgo: 61, stepCount: 1, shown: "AVAILABLE", polls: false },
  { status: "DONE_WITH_ERRORS", secondsAgo: 61, stepCount: 1, shown: "AVAILABLE_WITH_ERRORS", polls: false },
])("$status of $secondsAgo s ago with $stepCount steps shows as $shown", ({ status, secondsAgo, stepCount, shown, polls }) => {
  const lastRun = new Date(Date.now() - secondsAgo * 1000).toISOString();
  const command = { status, lastRun, delayAfterRun: 60, steps: Array(stepCount).fill({}) } as ClientCommand;
  expect([shownStatus(command), isChanging(command)]).toEqual([shown, polls]);
});

it("runs a command on the device and follows it until it can be run again, also where the browser's clock is ahead", async () => {
  controlTime();
  // Sets the service ten minutes behind the browser. Code that held the service's lastRun against
  // the browser's clock would see a run as 600 seconds old the moment it starts.
  service.world.clock.advance(-600_000);
  const { user } = openHousehold("/commands");
  const row = await rowOf("Pond pump off");
  expect((await rowOf("Fix the Wi-Fi")).getByText(/Last run/)).toHaveTextContent(/^Last run: Failed \d+ days ago$/);
  await user.click(row.getByLabelText("Run Pond pump off"));
  await answerDialog(user);
  await row.findByText("Working...");
  expect(screen.getByText("Fix the music").closest("tr")).toHaveClass("inactiveRow");

  // The copies hold each command's fields as they are now, so the next poll reports the waiting
  // state even if the world's own objects change meanwhile. Calling pass ends this prepared
  // answer.
  const pass = service.answer(LIST, { items: commandsOf(service.world).map((command) => ({ ...command })) });
  await passTime(15_000);
  await row.findByText("Waiting...");
  pass();
  await passTime(15_000);
  await row.findByText("Success");
  expect(outletsOf(service.world, "underhill-pdu")[2].isOn).toBe(false);

  // Four polls make 60 seconds, after which the row shows its last run again.
  for (let poll = 0; poll < 4; poll++) await passTime(15_000);
  await row.findByText(/Last run/);
  // Counted only once the row has settled. The 45 seconds that follow would hold three more polls,
  // so an equal count proves that polling has stopped.
  const readCount = service.requests(LIST).length;
  await passTime(45_000);
  expect(service.requests(LIST)).toHaveLength(readCount);

  await user.click(byId("activity__tab"));
  await screen.findByText(/ran the command "Pond pump off"/);
});

it("shows a run on an offline device as failed, and says nothing of a lost poll", async () => {
  controlTime();
  changeDevice("underhill-pdu", { connectionState: "STATE4" });
  const { user } = openHousehold("/commands");
  await user.click(await screen.findByLabelText("Run Fix the music"));
  await answerDialog(user);
  await screen.findByText("Working...");
  // The refusal lasts until mend is called, so exactly the poll in between is lost.
  const mend = service.refuse(LIST);
  await passTime(15_000);
  expect(screen.queryByText("Your commands could not be loaded.")).toBeNull();
  mend();
  await passTime(15_000);
  await screen.findByText("Command failed");
});

it("deletes a command, and keeps one that the service refuses to delete", async () => {
  const { user } = openHousehold("/commands");
  await clickId(user, "commandsTable__deleteButton-1");
  await waitFor(() => expect(screen.getByRole("dialog")).toHaveTextContent("Fix the music"));
  await answerDialog(user);
  await screen.findByText("Command successfully deleted.");
  expect(screen.queryByText("Fix the music")).toBeNull();

  service.refuse("DELETE /v1/connect/commands");
  // The same id now sits on another row, because the row that had it is gone.
  await clickId(user, "commandsTable__deleteButton-1");
  await answerDialog(user);
  await screen.findByText("Something went wrong. Please try again");
  expect(screen.getByText("Fix the Wi-Fi")).toBeVisible();
});

it("stores a new order, and takes a refused one back", async () => {
  const { result, until } = watchHook(HOME, useHomeCommands);
  // Display orders count from 1: inOrder("a", "b") expects a at 1 and b at 2.
  const inOrder = (...ids: string[]) => ({ commands: ids.map((commandId, index) => ({ commandId, displayOrder: index + 1 })) });
  await until(inOrder("fix-music", "fix-wifi", "pump-off"));
  // Taking index 2 to index 0 turns music, wifi, pump into pump, music, wifi.
  await act(() => result.current.reorder({ oldIndex: 2, newIndex: 0 }));
  await screen.findByText("Commands successfully reordered");
  expect(commandsOf(service.world).map(({ commandId }) => commandId)).toEqual(["pump-off", "fix-music", "fix-wifi"]);

  service.refuse("PUT /v1/connect/commands/order");
  await act(() => result.current.reorder({ oldIndex: 0, newIndex: 1 }));
  await screen.findByText("The actions could not be sorted. Please try again later.");
  // The refused move would have put fix-music first, so this waits until the list is back in the
  // order the service still holds.
  await until(inOrder("pump-off", "fix-music", "fix-wifi"));
});

it("does not draw a failed read as an empty list", async () => {
  service.refuse(LIST);
  openHousehold("/commands");
  await waitFor(() => expect(screen.getAllByText("Your commands could not be loaded.")).toHaveLength(2));
  expect(screen.queryByText("No commands exist for this location.")).toBeNull();
});
