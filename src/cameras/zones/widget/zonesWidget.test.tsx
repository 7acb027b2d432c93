/*
 * Checks the zones widget through the rendered page against a fake service, plus the list builders
 * directly. The tests on switching compare both what was sent and what the camera holds at the
 * end, because the two detections are written one after the other. `findSwitch` is the common way
 * to a switch and waits for any running command to finish.
 */
import { fireEvent, screen, waitFor } from "@testing-library/react";
import { expect, it } from "vitest";
import { expectBodies, findCard, HANDED_OFF_DEVICES, openCamera, storedCamera } from "~test/cameras";
import { service } from "~test/service";
import { activityEntries, intrusionEntries, lineEntries } from "./zoneLists";

const deviceId = "deterrence-camera-1";
const DETAILS = `${deviceId}/details`;

/**
 * Both detection switches are disabled during a command, so finding one enabled also means that
 * the last write is over.
 */
async function findSwitch(name: string) {
  const toggle = await screen.findByRole("switch", { name });
  await waitFor(() => expect(toggle).toBeEnabled());
  return toggle;
}

it("lists levels by first appearance, areas from three points on, and lines that have a start", () => {
  const point = { x: 5, y: 5 };
  const line = { startPoint: point, endPoint: point, direction: "aToB" };
  // Covers each reason to leave something out: level 0, an area of two points, a line starting at
  // 0, 0, and a field that is not a line. Level 3 appears before level 1, so Cyan comes before
  // Purple.
  const entries = [
    ...activityEntries({
      sensitivities: [
        [0, 3],
        [1, 3],
      ],
    }),
    ...intrusionEntries({ intrusionArea1: [point, point], intrusionArea2: [point, point, point] }),
    ...lineEntries({ lineCrossingArea1: { ...line, startPoint: { x: 0, y: 0 } }, lineCrossingArea3: line, lightAlarm: true }),
  ];
  expect(entries.map(({ name }) => name)).toEqual(["Cyan Grid Zone", "Purple Grid Zone", "Alarm Area 2", "Line Crossing Area 3"]);
});

it("switches intrusion detection off for line crossing, and hides the rebuilt list's zones", async () => {
  const { user } = openCamera(DETAILS);
  await screen.findByText("Disabled - Intrusion Detection in use");
  // Shown beforehand, so that the last expectation can prove that the switch hid it again.
  await user.click(screen.getByLabelText("Show Alarm Area 1"));
  expect(screen.getByLabelText("Show Alarm Area 1")).toBePressed();
  await user.click(await findSwitch("Line Crossings"));

  await screen.findByText("Line crossing updated");
  await (await findCard("Intrusion Zones")).findByText("Disabled - Line Crossing in use");
  // Exactly one intrusion write, and it carries only the flag, not the areas.
  expect(service.bodies("PUT /v1/oculin/intrusionzone")).toEqual([{ deviceId, intrusionDetectionEnabled: false }]);
  expect(await findSwitch("Intrusion Zones")).not.toBeChecked();
  expect(screen.getByLabelText("Show Alarm Area 1")).not.toBePressed();
});

it("takes a double click for one, so that one of the two detections stays on", async () => {
  openCamera(DETAILS);
  const toggle = await findSwitch("Line Crossings");
  // `fireEvent` sends both clicks without the pauses of `user.click`. The first one disables the
  // switch, so the second must have no effect; otherwise it would ask for line crossing to be
  // turned off again.
  for (const click of [fireEvent.click, fireEvent.click]) click(toggle);
  await screen.findByText("Line crossing updated");
  // Waits until the switch is free again, so that the stored state is final when it is compared.
  await findSwitch("Line Crossings");
  const { intrusionZone, lineCrossing } = storedCamera(deviceId);
  expect([intrusionZone.intrusionDetectionEnabled, lineCrossing.lineCrossingDetectionEnabled]).toEqual([false, true]);
});

// Line crossing is written first. If that is refused, its switch returns to off; if the intrusion
// write is refused, line crossing is already stored and stays on.
it.each([
  ["linecrossing", false],
  ["intrusionzone", true],
])("tells no success when the write of %s fails", async (path, endsOn) => {
  service.refuse(`PUT /v1/oculin/${path}`);
  const { user } = openCamera(DETAILS);
  await user.click(await findSwitch("Line Crossings"));
  await screen.findByText("There was a problem, please try again.");
  expect(screen.queryByText("Line crossing updated")).toBeNull();
  await waitFor(() => expect(screen.getByRole("switch", { name: "Line Crossings", checked: endsOn })).toBeEnabled());
  // True in both cases: either the second write was not sent, or it was refused.
  expect(storedCamera(deviceId).intrusionZone.intrusionDetectionEnabled).toBe(true);
});

it("sends the activity switch only after a read, with the grid as the camera has it then", async () => {
  const mend = service.refuse("GET /v1/oculin/activityzones");
  const { user } = openCamera(DETAILS);
  const card = await findCard("Activity Zones");
  await card.findByText("The activity zones could not be read.");
  expect(card.queryByRole("switch")).not.toBeInTheDocument();
  mend();
  // The edit icon is a link, so the failure view's button is the only button in the card.
  await user.click(card.getByRole("button"));
  const toggle = await findSwitch("Activity Zones");

  const { sensitivities = [] } = storedCamera(deviceId).activityZones;
  // Changes the camera's grid after the page has read it. The expected body holds the 7, so a
  // write built from the page's older copy would fail here.
  sensitivities[0][0] = 7;
  await user.click(toggle);
  await expectBodies("PUT /v1/oculin/activityzones", { deviceId, enabled: false, sensitivities });
});

// The third path opens an editor directly, which shows that the notice stands in front of it as
// well as the widget.
it.each([
  ["older-camera-1/details", /until firmware is updated/],
  [`${HANDED_OFF_DEVICES}/handed-off-camera/details`, /following customer handoff/],
  [`${HANDED_OFF_DEVICES}/handed-off-camera/intrusion-zones`, /following customer handoff/],
])("reads no zones at %s", async (path, notice) => {
  openCamera(path);
  await screen.findByText(notice);
  expect(service.requests("GET /v1/oculin/intrusionzone")).toEqual([]);
});
