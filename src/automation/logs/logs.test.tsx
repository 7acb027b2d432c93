/*
 * Drives the services page as a user would and checks both what is shown and which requests were
 * sent. `open` starts the workspace on the page of "manor-main" and waits for the list; after
 * that, each test works on single rows or on the phone's dialog. Writes are counted by endpoint,
 * which shows that an unchanged or already saved setting is not sent again.
 */
import { fireEvent, screen, waitFor, within } from "@testing-library/react";
import { expect, it } from "vitest";
import { columnTexts, gridRow } from "~test/grid";
import { fakePhoneShell } from "~test/phoneShell";
import { categoryPath } from "~test/projects";
import { service } from "~test/service";
import { openWorkspace } from "~test/workspace";

const LEVEL = "PUT /v1/keystead/services/loglevel";
const STATUS = "PUT /v1/keystead/services/status";

const row = (name: string) => within(gridRow(name));

/**
 * Waits for the text "zigbee", so a test that answers with its own services has to include one of
 * that name.
 */
async function open(phone = false) {
  const { user } = openWorkspace(categoryPath("manor", "control-automation/automation-project-settings/manor-main/service_logs"), {
    phone,
  });
  await screen.findByText("zigbee");
  return user;
}

it("lists capitals first, and sends no level for a service that has none", async () => {
  const user = await open();
  // Names are compared by character code, and "N" (78) comes before "a" (97), so "NetworkManager"
  // leads the list.
  expect(columnTexts("name")).toEqual(["NetworkManager", "audio", "director", "ssh", "zigbee"]);
  expect(row("director").queryByRole("switch")).toBeNull();
  // The log button is disabled when a service has no log destination.
  expect(row("ssh").getByText("Get Log")).toBeDisabled();

  await user.click(row("ssh").getByText("edit"));
  await user.click(row("ssh").getByRole("switch"));
  await user.click(row("ssh").getByLabelText("save"));
  // The edit button comes back only when the save has ended and the row has left edit mode.
  await row("ssh").findByText("edit");
  expect(row("ssh").getByRole("switch")).toBeChecked();
  expect(service.bodies(STATUS)).toEqual([{ deviceId: "manor-main", serviceName: "ssh", status: "enabled" }]);
  // ssh has no level, and `save` skips the level of such a service.
  expect(service.bodies(LEVEL)).toEqual([]);
});

it("stays in edit mode when one of the two requests fails, and repeats only that one", async () => {
  // Refuses only the status, so the level sent beside it succeeds. The returned function ends the
  // refusal.
  const stop = service.refuse(STATUS);
  const user = await open();
  await user.click(row("zigbee").getByText("edit"));
  await user.click(row("zigbee").getByRole("switch"));
  await user.click(row("zigbee").getByText("warn"));
  await user.click(screen.getByText("debug"));
  await user.click(row("zigbee").getByLabelText("save"));
  await screen.findByText("Status cannot be changed. Please try again.");

  stop();
  // A spinner stands in for the save button while a request is under way, so the button has to be
  // waited for.
  await user.click(await row("zigbee").findByLabelText("save"));
  await row("zigbee").findByText("edit");
  expect(row("zigbee").getByText("debug")).toBeInTheDocument();
  // The first save sends both settings. The level that succeeded is then in the cached list, so
  // the second save finds "debug" equal to "debug" and sends the status alone: one level, two
  // statuses.
  expect([service.bodies(LEVEL).length, service.bodies(STATUS).length]).toEqual([1, 2]);
});

it('stays in edit mode after a double click on "edit"', async () => {
  const user = await open();
  await user.click(row("zigbee").getByText("edit"));
  // Browsers give the second click of a double click a `detail` of 2. By then the cancel button
  // has taken the place of "edit", and such a click must not end the editing.
  fireEvent.click(row("zigbee").getByLabelText("cancel"), { detail: 2 });
  expect(row("zigbee").getByLabelText("save")).toBeInTheDocument();
});

it("edits in a dialog on a phone", async () => {
  const user = await open(true);
  await user.click(row("director").getByLabelText("actions_more"));
  await user.click(screen.getByText("Edit"));
  const dialog = within(await screen.findByRole("dialog", { name: "Edit director" }));
  // The director has neither "enabled" nor "disabled" as its status, so the dialog leaves out the
  // switch.
  expect(dialog.queryByLabelText("Status")).toBeNull();
  await user.click(dialog.getByText("info"));
  // "trace" is offered because the director has the full list of levels; most services get the
  // shorter one.
  await user.click(screen.getByText("trace"));
  await user.click(dialog.getByText("Save"));
  await waitFor(() => expect(screen.queryByText("Edit director")).toBeNull());
  expect(service.bodies(LEVEL)).toEqual([{ deviceId: "manor-main", serviceName: "director", logLevel: "trace" }]);
});

it("saves a log inside Android's download folder whatever the service is called, and tells of a refusal", async () => {
  const { call } = fakePhoneShell("android");
  // zigbee is here for the wait in `open`, and "../up" for a name that would lead out of the
  // folder.
  const services = ["zigbee", "../up"].map((name) => ({ name, status: "none", logger: { destination: "/var/log/x" } }));
  service.answer("GET /v1/keystead/services", { services });
  service.answer("GET /v1/keystead/services/log", { log: "Hi" });
  const user = await open();
  await user.click(row("../up").getByText("Get Log"));
  // The file name asked for is "../up.log", and it must reach the phone as "_up.log" within
  // "Download".
  await waitFor(() => expect(call).toHaveBeenCalledWith("Filesystem.writeFile", expect.objectContaining({ path: "Download/_up.log" })));

  service.refuse("GET /v1/keystead/services/log", 500, "", { internalError: "log is rotating" });
  await user.click(row("zigbee").getByText("Get Log"));
  await screen.findByText("Log is rotating");
});
