/*
 * Runs the approval and upload pages in the whole app against a simulated service, and checks both
 * what the user sees and what the service has stored. The approval tests start from three
 * undecided drivers, and the upload tests add files to that same store. Holding or intercepting a
 * request lets a test act while it is under way, or make it fail. The table at the end calls
 * uploadMessage directly.
 */
import { screen, waitFor, within } from "@testing-library/react";
import { expect, it } from "vitest";
import { driversOf } from "~service/ops/drivers.routes";
import { columnTexts, gridRow } from "~test/grid";
import { keepLocks } from "~test/locks";
import { openApp } from "~test/openApp";
import { service } from "~test/service";
import { type UploadProgress, uploadMessage } from "./driverUpload";

/**
 * The decisions stand in the order of the stored drivers, with undefined for a driver not decided
 * on yet.
 */
const releases = () => driversOf(service.world).map(({ release }) => release);

async function selectAll() {
  const { user, goTo } = openApp("/ops/approve-driver", { as: "ops" });
  await screen.findByText("Aurelia Spa Pump");
  for (const id of ["driver-1", "driver-2", "driver-3"]) await user.click(within(gridRow(id)).getByRole("checkbox"));
  return { user, goTo };
}

// All three drivers are ticked, but "AURELIA" matches just the first two, whatever the case of the
// letters. The third keeps its tick while hidden and must stay undecided.
it("decides only on the selected drivers that the search shows", async () => {
  const { user } = await selectAll();
  await user.type(screen.getByLabelText("Search"), "AURELIA");
  await user.click(screen.getByText("Reject Selected"));
  await user.click(screen.getByLabelText("Clear search"));
  await waitFor(() => expect(columnTexts("name")).toEqual(["Tollgate Garage Door"]));
  expect(releases()).toEqual(["del", "del", undefined]);
});

it("reports a failed decision, and leaves only that driver to decide on", async () => {
  // The decision on driver-2 gets a 500, while the others pass through to the simulated service.
  const recover = service.intercept("PUT /v1/repository/drivers", ({ body }, pass) =>
    JSON.stringify(body).includes("driver-2") ? new Response("{}", { status: 500 }) : pass(),
  );
  const { user } = await selectAll();
  await user.click(screen.getByText("Approve Selected"));
  await screen.findByText("There was an error applying the decision");
  expect(columnTexts("name")).toHaveLength(1);

  recover();
  // Nothing is ticked again here: the driver whose decision failed must still be selected for the
  // second attempt to reach it.
  await user.click(screen.getByText("Approve Selected"));
  await screen.findByText("No driver is waiting for approval.");
  expect(releases()).toEqual(["prod", "prod", "prod"]);
  expect(screen.queryByText("There was an error applying the decision")).toBeNull();
});

// The two searches tick driver-3 and then driver-2. Both must be approved once the search is
// empty, while driver-1, never ticked, stays undecided.
it("keeps the ticks of drivers that another search hides", async () => {
  const { user } = openApp("/ops/approve-driver", { as: "ops" });
  const searchField = await screen.findByLabelText("Search");
  for (const [text, id] of [
    ["garage", "driver-3"],
    ["spa", "driver-2"],
  ]) {
    await user.clear(searchField);
    await user.type(searchField, text);
    // The list must have narrowed to one row before the tick, or the click could land while the
    // previous rows are still shown.
    await waitFor(() => expect(columnTexts("name")).toHaveLength(1));
    await user.click(within(gridRow(id)).getByRole("checkbox"));
  }
  await user.clear(searchField);
  await user.click(screen.getByText("Approve Selected"));
  await waitFor(() => expect(releases()).toEqual([undefined, "prod", "prod"]));
});

// Leaving the page and coming back while the requests are held gives a list that still shows the
// drivers. The decisions that then succeed must empty this second list as well.
it("empties the list that was opened again while the decisions were under way", async () => {
  const { user, goTo } = await selectAll();
  const release = service.hold("PUT /v1/repository/drivers");
  await user.click(screen.getByText("Approve Selected"));
  await goTo("/ops/logs");
  await screen.findByRole("heading", { name: "Download Logs" });
  await goTo("/ops/approve-driver");
  await screen.findByText("Aurelia Spa Pump");
  // Released only after the drivers are on screen again, so that the decisions reach a list that
  // is already open.
  release();
  expect(await screen.findByText("No driver is waiting for approval.")).toBeVisible();
});

it("uploads each file, whatever becomes of the others", async () => {
  const { user } = openApp("/ops/submit-driver", { as: "ops" });
  // Each file ends differently: the empty one fails the local size check, the second is refused by
  // the service, and the third is stored.
  const files = [
    new File([], "empty.ktz"),
    new File(["noise"], "noise.ktz"),
    new File(["<name>Blinds</name><version>1.2</version>"], "blinds.ktz"),
  ];
  await user.upload(await screen.findByLabelText(/Drop driver files/), files);
  await screen.findByText("Blinds v1.2");
  expect(screen.getByText("File too small")).toBeVisible();
  expect(screen.getByText("The file is not a readable driver.")).toBeVisible();
  expect(driversOf(service.world).at(-1)).toMatchObject({ fileName: "blinds.ktz" });
});

// While the POST is held, choosing a dealer opens a dialog. Cancelling it must leave the dealer's
// details unrequested.
it("asks before acting for a dealer would drop an upload", async () => {
  keepLocks();
  const release = service.hold("POST /v1/repository/drivers");
  const { user, goTo } = openApp("/ops/submit-driver", { as: "ops" });
  await user.upload(await screen.findByLabelText(/Drop driver files/), new File(["<name>A</name><version>1</version>"], "a.ktz"));
  await goTo("/ops/search");
  await user.type(await screen.findByLabelText(/Search Value/), "bright{Enter}");
  const dealer = await screen.findByText("Brightwire Integration");
  await user.click(dealer);
  await user.click(within(await screen.findByRole("dialog")).getByText("Cancel"));
  expect(service.requests("GET /v1/users/dealerdetails")).toEqual([]);

  release();
  // Four drivers are the three from the start and the uploaded one. With the upload finished, the
  // same click goes through without a question.
  await waitFor(() => expect(driversOf(service.world)).toHaveLength(4));
  await waitFor(() => expect(screen.queryByRole("dialog")).toBeNull());
  await user.click(dealer);
  await screen.findByText("Stop Impersonating");
});

it("does not take a proxy's page for a finished upload", async () => {
  // A Response made from a string has status 200 and the content type text/plain, so the page has
  // to be recognised by its text.
  service.intercept("POST /v1/repository/drivers", () => new Response("<html>Sign in</html>"));
  const { user } = openApp("/ops/submit-driver", { as: "ops" });
  await user.upload(await screen.findByLabelText(/Drop driver files/), new File(["driver"], "blinds.ktz"));
  expect(await screen.findByText("Failed to upload")).toBeVisible();
});

it("does not send a waiting file that is cancelled", async () => {
  const release = service.hold("POST /v1/repository/drivers");
  const { user } = openApp("/ops/submit-driver", { as: "ops" });
  const files = ["A", "B", "C"].map((name) => new File([`<name>${name}</name><version>1</version>`], `${name}.ktz`));
  await user.upload(await screen.findByLabelText(/Drop driver files/), files);
  // The second Cancel button belongs to B, which is still waiting behind the held upload of A.
  // Just A and C are sent, which makes two requests.
  await user.click(screen.getAllByText("Cancel")[1]);
  release();
  await screen.findByText("C v1");
  expect(screen.getByText("Cancelled")).toBeVisible();
  expect(service.requests("POST /v1/repository/drivers")).toHaveLength(2);
});

// A body that is not JSON falls back to the status text for a failure, and to no message for a
// success. The size passed is 5 bytes, above the minimum of 1, so a size error reads "too big".
it.each<[UploadProgress, string | undefined]>([
  [{ state: "error_upload", answer: { status: 400, statusText: "Bad Request", text: "<html>" } }, "Bad Request(400)"],
  [{ state: "done", answer: { status: 200, statusText: "OK", text: "stored" } }, undefined],
  [{ state: "error_file_size" }, "File too big"],
])("words %j", (progress, message) => expect(uploadMessage(progress, 5)).toBe(message));
