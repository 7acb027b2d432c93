/*
 * Drives the registration hook through a small page and checks both what the user reads and which
 * requests went out. A case that needs a special device, flag or answer arranges it first, because
 * the set-up asks for the director's status soon after the click. Then start opens the page under
 * a controlled clock and clicks, and finish lets that clock run until the promise has settled. The
 * list items show the status messages, while snackbars are looked up by their text.
 */
import { screen, waitFor } from "@testing-library/react";
import { useState } from "react";
import { expect, it } from "vitest";
import { automationSiteOf } from "~service/automation/automationSites";
import { setFlags } from "~test/flags";
import { controlTime, passTime } from "~test/render";
import { changeDevice, service } from "~test/service";
import { openWorkspace } from "~test/workspace";
import { useControllerRegistration } from "./useControllerRegistration";

const deviceId = "new-build-main";
const BOOTSTRAP = "POST /v2/keystead/bootstrapcontroller";
const REGISTER = "POST /v2/accounts/automation/registration";
const PATCH = "POST /v1/keystead/patch";

/**
 * Puts the hook's results where a test can read them. The output stays empty while the set-up runs
 * and then reads "resolved", "resolved with warnings" or "rejected". Finish relies on these words
 * starting with "re".
 */
function SetUp() {
  const { bootstrapController, statusMessages, transactionLoading, bootstrapControllerFailed } = useControllerRegistration();
  const [outcome, setOutcome] = useState("");
  const room = { locationId: "new-build", ids: [deviceId], roomId: "living-room" };
  // Passing a room makes the set-up move the device and also allows it to clear an old project.
  // The second handler is needed because the hook passes failures on after showing them; without
  // it a rejection would go unhandled.
  const start = () =>
    bootstrapController(deviceId, "KT", undefined, room).then(
      () => setOutcome("resolved"),
      () => setOutcome("rejected"),
    );
  return (
    <>
      <button type="button" disabled={transactionLoading} onClick={start}>
        Start
      </button>
      <output>{`${outcome}${bootstrapControllerFailed ? " with warnings" : ""}`}</output>
      {statusMessages.map(({ message }) => (
        <li key={message}>{message}</li>
      ))}
    </>
  );
}

/**
 * The clock is taken over before the page opens, so that the waits the page begins run on it. A
 * notice names a text that must be visible before the click, for cases that depend on a read
 * having been answered; by default it is the button itself.
 */
async function start(notice = "Start") {
  controlTime();
  const { user } = openWorkspace("/customers/ashgrove/new-build", { page: <SetUp /> });
  await screen.findByText(notice);
  await user.click(await screen.findByText("Start"));
}

/** Lets time pass until the set-up has ended, and answers how. */
async function finish() {
  const outcome = () => document.querySelector("output")?.textContent;
  // Steps of one second, at most 200, leave room for the longest wait for a director, which is
  // 126.25 s. A set-up that never settles ends the loop with an empty outcome, so the caller's
  // expectation fails instead of hanging.
  for (let seconds = 0; seconds < 200 && !outcome()?.startsWith("re"); seconds++) await passTime(1000);
  return outcome();
}

const messages = () => [...document.querySelectorAll("li")].map((item) => item.textContent);
/**
 * The click happens only if changeDevice answers something truthy. With a connected director the
 * set-up skips both the waiting and the clearing of the project.
 */
const startConnected = (notice?: string) => changeDevice(deviceId, { director: "connected" }) && start(notice);

it("sets up a controller that is fresh from the box", async () => {
  await start();
  expect(screen.getByText("Start")).toBeDisabled();
  expect(await finish()).toBe("resolved");
  // The order is that of the steps. "Director is enabled..." is absent because the first attempt
  // did not end in success, and "Director connected..." comes once because the second wait, after
  // the clearing, does not report it.
  expect(messages()).toEqual([
    "Enabling director...",
    "Waiting for director to connect...",
    "Director is initializing...",
    "Director connected...",
    "Preparing controller for new project...",
    "Controller ready for new project...",
    "Device added to room...",
    "Controller is set up...",
    "Controller successfully registered",
    "Sync agent installed successfully",
    "Controller is up to date...",
  ]);
  // Besides the messages, the state the service was left in must show the room, the registration
  // and the project type passed by the page.
  const { primary, account } = automationSiteOf(service.world, "new-build");
  expect(primary).toMatchObject({ deviceId, registered: true, roomId: "living-room" });
  expect(account).toMatchObject({ controllerId: deviceId, projectType: "KT" });
  expect(screen.getByText("Start")).toBeEnabled();
});

it("wipes nothing on a controller whose director runs, and installs no agent without the flag", async () => {
  setFlags({ ktOrrinUpgrades: false });
  await startConnected();
  expect(await finish()).toBe("resolved");
  // Reads are dropped, so a stray write such as enabling, unregistering, clearing or sending the
  // agent would make the exact list below fail.
  const writes = service.requests().filter(({ method, path }) => method !== "GET" && path.startsWith("/v"));
  expect(writes.map(({ method, path }) => `${method} ${path}`)).toEqual(["POST /v1/locations/rooms/devices", BOOTSTRAP, REGISTER, PATCH]);
});

it("gives up on a director after five looks and 126 s", async () => {
  changeDevice(deviceId, { director: "rebooting" });
  const startedAt = Date.now();
  await start();
  expect(await finish()).toBe("rejected");
  // The waits add up to 10 + 15 + 22.5 + 33.75 + 45 = 126.25 s, since the fifth look is followed
  // by a wait as well.
  expect(Date.now() - startedAt).toBeGreaterThan(126_000);
  // This sentence is the snackbar of the error that ends the transaction; the similar one ending
  // in dots is the entry in the status list.
  expect(screen.getByText("Failed to enable director. Please try again later.")).toBeInTheDocument();
  expect(messages()).toEqual(["Enabling director...", "Waiting for director to connect...", "Failed to enable director..."]);
  // One look decides whether the director must be enabled at all, and five more belong to the
  // waiting.
  expect(service.requests("GET /v1/keystead/status")).toHaveLength(1 + 5);
  expect(service.requests(BOOTSTRAP)).toEqual([]);
});

it("does not clear a controller that could not be unregistered", async () => {
  // This refusal differs from the one that says no device is registered, which the set-up accepts,
  // so it has to stop before the clearing.
  service.refuse("DELETE /v2/accounts/automation/registration", 500, "Busy.");
  await start();
  expect(await finish()).toBe("rejected");
  expect(messages().at(-1)).toBe("Failed to clear project: Busy.");
  expect(service.requests("POST /v1/keystead/clearproject")).toEqual([]);
});

// PENDING counts as clean, and PARTIAL still resolves but raises the warning flag. A director id
// of 0 rejects even a COMPLETED answer, and FAILED rejects even with a valid id.
it.each([
  { executionStatus: "PENDING", directorDeviceId: 12, outcome: "resolved", text: "Controller is set up..." },
  { executionStatus: "PARTIAL", directorDeviceId: 12, outcome: "resolved with warnings", text: "Controller is set up with warnings...." },
  { executionStatus: "COMPLETED", directorDeviceId: 0, outcome: "rejected", text: "Controller setup failed. Please try again." },
  { executionStatus: "FAILED", directorDeviceId: 12, outcome: "rejected", text: "Controller setup failed. Please try again." },
])("$executionStatus with the director $directorDeviceId is $outcome", async ({ outcome, text, ...answer }) => {
  // What remains of the row, the execution status and the director's id, is the service's answer.
  service.answer(BOOTSTRAP, answer);
  await startConnected();
  // Looked for before the clock is moved on, because the failure text is a snackbar that hides
  // after 4 s.
  await screen.findByText(text);
  expect(await finish()).toBe(outcome);
});

it("patches the controller although its registration was refused", async () => {
  // In a set-up a refused registration is reported as a warning and not thrown, so the patch that
  // follows must still go out.
  service.refuse(REGISTER);
  await startConnected();
  expect(await finish()).toBe("resolved");
  expect(screen.getByText("Controller cannot be registered")).toBeInTheDocument();
  expect(service.requests(PATCH)).toHaveLength(1);
});

// An empty name and a failed read without data both count as an invalid customer.
it.each([
  { customer: "without a name", prepare: () => service.answer("GET /v1/customers", { items: [{ name: "" }] }) },
  { customer: "that can't be read", prepare: () => service.refuse("GET /v1/customers") },
])("does not register for a customer $customer", async ({ prepare }) => {
  prepare();
  // Waiting for this notice ensures that the customer's read has been answered before the set-up
  // starts.
  await startConnected("Before continue process, please Edit Customer to set Customer name");
  expect(await finish()).toBe("rejected");
  // Both notices begin with the same words, so the pattern is tied to the end of the second one.
  await waitFor(() => expect(screen.getByText(/please check Location Address and Customer Name$/)).toBeInTheDocument());
  expect(service.requests(REGISTER)).toEqual([]);
});
