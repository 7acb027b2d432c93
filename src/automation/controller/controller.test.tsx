/*
 * Checks the rules behind the banner in three parts. The comparison of controller and cloud runs
 * as a pure function over a table, the hook around it runs in a rendered page whose cloud answer
 * is held back, and the update texts are compared word for word.
 */
import { screen } from "@testing-library/react";
import { useRoutes } from "react-router";
import { expect, it } from "vitest";
import type { KeysteadDetails } from "~/services/devices/deviceDetails";
import { renderInApp } from "~test/render";
import { changeDevice, service } from "~test/service";
import { compareRegistration } from "./controllerRegistration";
import { getControllerUpdateStatusMessage } from "./controllerUpdateTexts";
import { useControllerRegistrationState } from "./useControllerRegistrationState";

const MISMATCH = "hasMismatchBetweenCloudServiceAndController";
/**
 * The starting point in which both sides agree, together with `account` below; most rows change
 * one side of it to provoke a finding.
 */
const registered = { hasProject: true, registered: true };
const account = { controllerId: "me", hasRegisteredController: true };

it.each([
  ["agreement", registered, account, []],
  ["the cloud only", { ...registered, registered: false }, account, [MISMATCH]],
  ["the controller only", registered, { ...account, hasRegisteredController: false }, [MISMATCH]],
  ["another controller in the account", registered, { ...account, controllerId: "other" }, ["hasCloudControllerIdConflict", MISMATCH]],
  ["no account", registered, undefined, ["hasLegacyRegistration"]],
  ["no project", { hasProject: false, registered: false }, { ...account, controllerId: "other" }, ["isSecondaryController"]],
  ["a disabled director", { hasProject: false, registered: false, directorStatus: "disabled" }, account, ["isSecondaryController"]],
])("registration: %s", (_case, controller, account, expected) => {
  // Detection is switched on for every row, so an empty result means agreement and not missing
  // data.
  const state = compareRegistration({ deviceId: "me", controller, account, canDetectMismatch: true });
  const findings = ["hasCloudControllerIdConflict", "hasLegacyRegistration", MISMATCH, "isSecondaryController"] as const;
  // The filter keeps the order of `findings`, so expected names must stand in that order, the id
  // conflict before the mismatch.
  expect(findings.filter((finding) => state[finding])).toEqual(expected);
});

/**
 * Writes the hook's result as text, so the test can wait for a state by its words.
 */
function State() {
  const state = useControllerRegistrationState("controller-1", "KEYSTEAD", "STATE1");
  return `room ${state.hasRoomAssigned}, mismatch ${state[MISMATCH]}`;
}
/**
 * The route supplies the `locationId` parameter, here "pier-7".
 */
const Page = () => useRoutes([{ path: "/:locationId", element: <State /> }]);

it("reports a mismatch only once both sides have answered", async () => {
  changeDevice("controller-1", { registered: false });
  // The controller already reports that it is unregistered, but the cloud's answer is pending.
  // Until it comes, its absence must not be taken for a disagreement.
  const release = service.hold("GET /v2/accounts/automation");
  renderInApp(<Page />, { path: "/pier-7" });
  await screen.findByText("room true, mismatch false");
  release();
  await screen.findByText("room true, mismatch true");
});

// Exact strings, trailing spaces included, since the text is built from parts that bring their own
// spacing. The third row shows that a running backup outranks a failed update.
it.each<[KeysteadDetails | undefined, string]>([
  [undefined, ""],
  [{ backup: { status: "NOT_STARTED" }, update: { status: "NOT_STARTED" } }, "Backup has not started. "],
  [{ backup: { status: "IN-PROGRESS" }, update: { status: "FAILED" } }, "Creating a backup of current system. "],
  [{ backup: { status: "FAILED", failReason: "DISK_FULL" }, update: { status: "CANCELED" } }, "Backup failed. Disk full."],
  [
    { backup: { status: "COMPLETE" }, update: { status: "IN-PROGRESS", details: "2 of 5 done" } },
    "Backup complete. Applying update to devices. 2 of 5 done.",
  ],
  [{ backup: { status: "COMPLETE" }, update: { status: "CANCELED" } }, "User canceled."],
])("update status %j", (details, text) => expect(getControllerUpdateStatusMessage(details)).toBe(text));
