/*
 * Drives the three zone pages through the rendered app and checks what reaches the camera service,
 * by the bodies of the writes or by the stored record. Each test opens a page by its path under a
 * camera and waits for a mark of that page before it acts. Clicks are given as fractions of the
 * canvas, while saved points are whole numbers up to 10000, so 0.5 comes back as 5000. Messages on
 * the page tell that one write is done before the next step begins.
 */
import { screen, waitFor, within } from "@testing-library/react";
import { expect, it } from "vitest";
import { expectBodies, findCard, openCamera, setField, storedCamera } from "~test/cameras";
import { clickAt, dragOver, findDrawingCanvas } from "~test/drawing";
import { changeDevice, service } from "~test/service";

const deviceId = "deterrence-camera-1";
/**
 * Areas, SD settings and detections all go out by this one PUT, so the tests tell the writes apart
 * by their bodies.
 */
const INTRUSION = "PUT /v1/oculin/intrusionzone";

const button = (name: string) => screen.getByText(name, { selector: "button" });

it("saves an area of four points, which outlast a card's write and a failed save", async () => {
  const { user } = openCamera(`${deviceId}/intrusion-zones/intrusionArea3`);
  const canvas = await findDrawingCanvas();
  // The fourth click leaves no point behind: a side from (0.9, 0.3) back to (0.1, 0.1) would pass
  // x = 0.5 at y = 0.2 and cut the side from (0.5, 0.1) to (0.5, 0.5). Three points remain, one
  // short of the minimum.
  clickAt(canvas, [0.1, 0.1], [0.5, 0.1], [0.5, 0.5], [0.9, 0.3]);
  await user.click(button("Save Zone Controls"));
  await screen.findByText("Zone must have at least 4 points");

  await user.click(screen.getByLabelText("Save Target Picture to SD Card"));
  await screen.findByText("Data successfully updated.");
  // The bottom edge is a legal place for a point: 1 becomes 10000, the top of the range.
  clickAt(canvas, [0.1, 1]);
  const mend = service.refuse(INTRUSION);
  await user.click(button("Save Zone Controls"));
  await screen.findByText("There was a problem updating the intrusion zones. Please try again.");
  mend();
  await user.click(button("Save Zone Controls"));
  await screen.findByText("Intrusion zones successfully updated.");

  const intrusionArea3 = [
    { x: 1000, y: 1000 },
    { x: 5000, y: 1000 },
    { x: 5000, y: 5000 },
    { x: 1000, y: 10_000 },
  ];
  // The refused save and the repeated one send the same area, so it is expected twice after the
  // card's own write.
  const saved = { deviceId, intrusionArea3 };
  expect(service.bodies(INTRUSION)).toEqual([{ deviceId, saveTargetPicture: true }, saved, saved]);
  await waitFor(() => expect(button("Clear")).toBeEnabled());
});

it("forgets a clearing when another area is picked, and saves an emptied area", async () => {
  const { user } = openCamera(`${deviceId}/intrusion-zones`);
  await findDrawingCanvas();
  await user.click(button("Clear"));
  expect(button("Clear")).toBeDisabled();
  // Going to area 2 and back to area 1 drops the unsaved clearing, so Clear has to be clicked
  // again.
  for (const area of ["intrusionArea2", "intrusionArea1"]) setField(screen.getByLabelText("Select Intrusion Area"), area);
  await user.click(button("Clear"));
  await user.click(button("Save Zone Controls"));
  // No points at all can be saved, unlike three: the empty list is how an area is unset.
  await expectBodies(INTRUSION, { deviceId, intrusionArea1: [] });
});

it.each([
  ["intrusion-zones", "intrusionzone", "There was a problem fetching the intrusion zones. Please try again."],
  ["line-crossing", "linecrossing", "There was a problem fetching the line crossings. Please try again."],
  ["activity-zones", "activityzones", "Unable to update zones"],
])("saves nothing at %s without a read", async (page, path, message) => {
  // Replaced once the read arrives. Until then it does nothing, which is why the test waits for
  // the request before it answers: an earlier answer would be lost and the read would hang.
  let answer = (_response: Response) => {};
  service.intercept(
    `GET /v1/oculin/${path}`,
    () =>
      new Promise((resolve) => {
        answer = resolve;
      }),
  );
  openCamera(`${deviceId}/${page}`);
  expect(await screen.findByText("Save Zone Controls")).toBeDisabled();
  expect(screen.getByLabelText("Trigger SD Card Snapshot")).toBeDisabled();
  await waitFor(() => expect(service.requests(`GET /v1/oculin/${path}`)).not.toEqual([]));
  answer(Response.json({}, { status: 500 }));
  await screen.findByText(message);
  expect(screen.queryByText("Save Zone Controls")).toBeNull();
});

it("keeps a line that starts on the left edge, and refuses one without an end", async () => {
  const { user } = openCamera(`${deviceId}/line-crossing/lineCrossingArea2`);
  const canvas = await findDrawingCanvas();
  clickAt(canvas, [0, 0.5]);
  await user.click(button("Save Zone Controls"));
  await screen.findByText("Line must have a start and an end point");
  clickAt(canvas, [0.8, 0.2]);
  setField(screen.getByLabelText("Direction"), "bToA");
  await user.click(button("Save Zone Controls"));
  // The start was clicked at x = 0 but is saved as 1, because a start with x = 0 marks a line that
  // is not configured.
  await expectBodies("PUT /v1/oculin/linecrossing", {
    deviceId,
    lineCrossingArea2: { startPoint: { x: 1, y: 5000 }, endPoint: { x: 8000, y: 2000 }, direction: "bToA" },
  });
});

it("paints and erases cells at the address's level, and keeps them through an SD write", async () => {
  const { user } = openCamera(`${deviceId}/activity-zones/2`);
  const canvas = await findDrawingCanvas();
  expect(button("Select All")).toBeDisabled();
  await user.click(button("Clear All"));
  expect(button("Select All")).toBeEnabled();
  dragOver(canvas, [0.01, 0.01], [0.17, 0.01]);
  await user.click(screen.getByLabelText("Erase Area"));
  dragOver(canvas, [0.06, 0.01]);

  expect((await findCard("SD Settings")).getAllByRole("switch")).toHaveLength(2);
  await user.click(screen.getByLabelText("Trigger SD Card Snapshot"));
  await screen.findByText("SD settings successfully updated.");
  await user.click(button("Save Zone Controls"));
  await screen.findByText("Activity zones successfully updated.");
  const { sensitivities = [] } = storedCamera(deviceId).activityZones;
  // The drag paints the first four cells of the top row at level 2 and the erasing takes out the
  // second, which leaves 2, 0, 2, 2. The zeros after them are cut off, so the grid's size doesn't
  // matter.
  expect(sensitivities.flat().join("").replace(/0+$/, "")).toBe("2022");
});

it("offers only persons under a ceiling, and leaves the other half of a detection as the camera has it", async () => {
  changeDevice("fisheye-camera-1", { fisheyeInstallationMethod: "Ceiling" });
  const { user } = openCamera("fisheye-camera-1/intrusion-zones");
  await findDrawingCanvas();
  const card = await findCard("Detection Controls");
  // Set after the page has read the camera: the write has to carry the 80 although only the switch
  // is clicked.
  storedCamera("fisheye-camera-1").intrusionZone.humanDetection = { sensitivity: 80, switch: true };
  // `getByRole` throws on a second match, so this also proves that only one detection is offered.
  await user.click(card.getByRole("switch"));
  await expectBodies(INTRUSION, { deviceId: "fisheye-camera-1", humanDetection: { sensitivity: 80, switch: false } });
  expect(card.getByRole("slider")).toBeDisabled();
});

it.each([
  { camera: deviceId, hasAudio: true, links: ["light-alarm", "audio-alarm"] },
  { camera: deviceId, hasAudio: false, links: ["light-alarm", "audio-settings"] },
  { camera: "ptz-camera-1", hasAudio: true, links: ["deterrence-controls"] },
  { camera: "ptz-camera-1", hasAudio: false, links: ["audio-settings"] },
])("leads from the deterrence card of $camera to $links", async ({ camera, hasAudio, links }) => {
  storedCamera(camera).config.microphoneEnabled = hasAudio;
  openCamera(`${camera}/intrusion-zones/intrusionArea3`);
  const card = within((await screen.findByText("Voice: You are be...")).closest("section") as HTMLElement);
  // Keeps what follows the camera's id in each address, such as "audio-alarm".
  expect(card.getAllByRole("link").map((link) => link.getAttribute("href")?.split(`${camera}/`)[1])).toEqual(links);
  expect(card.getByLabelText("Audio Alarm")).toHaveProperty("disabled", !hasAudio);
});
