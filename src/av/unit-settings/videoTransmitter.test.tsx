/*
 * Drives the configure page of two transmitters through the rendered form, then compares what
 * reached the test service with what it stores. One unit offers video, source and port settings;
 * the other is narrowed by editing its stored endpoints before the page opens. The order and
 * number of writes matter here, because the save sends the audio settings first and stops at a
 * later step that fails. The last two tests leave the form and follow the front LED, which is
 * switched without saving.
 */
import { screen, waitFor } from "@testing-library/react";
import { expect, it } from "vitest";
import { barSystem, CONTROLLER, castlineWrites, storedDisplay } from "~test/castline";
import { enter, field, lastWrite, openUnit, storedEndpoint } from "~test/castlineUnits";
import { service } from "~test/service";
import { renameEndpoint } from "../endpoints/group";

const NEWER = "sports-bar-signage";
const OLDER = "sports-bar-cable";
const FORMAT = "Maximum Video Resolution";

it("takes its EDID from a display, keeps that when saved unchanged, and lets go of it", async () => {
  const { choose, save } = await openUnit(NEWER, "configure");
  // The display field stays disabled until the format takes its EDID from a display; from then on
  // it is required.
  expect(field("Display")).toHaveAttribute("aria-disabled", "true");
  await choose(FORMAT, "From Display");
  await screen.findByText("This field is required");
  await choose("Display", "Booth TV");
  await save("Settings updated");
  expect(lastWrite("video_tx").settings).toEqual({
    hdcpcap: "2.2",
    edid: { video_format: "4k60", preferred: storedDisplay("Booth TV").id },
  });
  // The audio write comes first because it is sent on its own; the other four follow in the order
  // of sendAllButAudio.
  expect(castlineWrites()).toEqual(["PUT audio_tx", "PUT group_tx", "PUT video_tx", "PUT serial_tx", "PUT ir_tx"]);

  // The copy keeps the comparison meaningful even if a save changes the stored object in place.
  const before = structuredClone(barSystem().config);
  await save("Settings updated");
  expect(barSystem().config).toEqual(before);

  await choose(FORMAT, "1080p 60 Hz");
  await choose("Source", "Analog");
  enter("Latency (0 - 250)", "12");
  await save("Settings updated");
  // Choosing a fixed format has to send null for the preferred display; without it the link to
  // Booth TV would not be given up explicitly.
  expect(lastWrite("video_tx").settings).toMatchObject({ edid: { video_format: "1080p60", preferred: null } });
  expect(lastWrite("audio_tx").settings).toEqual({ source: ["analog"], edid: { audio_format: "2ch" }, delay: 12 });
  expect(lastWrite("ir_tx").settings).toEqual({ ir_power: false });
});

it("neither shows nor sends what the transmitter does not offer", async () => {
  // A single HDCP choice and an EDID without supported formats leave nothing to choose, so the
  // whole video section and its write disappear.
  Object.assign(storedEndpoint(OLDER, "video_tx").settings, { supported_hdcpcap: ["2.2"], edid: {} });
  storedEndpoint(OLDER, "audio_tx").settings.supported_source = ["hdmi"];
  const { save } = await openUnit(OLDER, "configure");
  expect(screen.queryByText(/^(Video Settings|IR \/ Serial Settings|Source)$/)).toBeNull();
  await save("Settings updated");
  expect(castlineWrites()).toEqual(["PUT audio_tx", "PUT group_tx"]);
  expect(lastWrite("audio_tx").settings).not.toHaveProperty("source");
});

// A save sends the input name whenever it has one, so a field filled from the late report would
// overwrite Satellite with the old name.
it("does not undo a name that was given on the system's page and is reported late", async () => {
  service.signIn();
  service.pace.reportSeconds = 20;
  await renameEndpoint({ deviceId: CONTROLLER, endpointId: storedEndpoint(OLDER, "group_tx").id, type: "group_tx", name: "Satellite" });
  const { save } = await openUnit(OLDER, "configure");
  expect(field("Input Name")).toHaveValue("Satellite");
  await save("Settings updated");
  expect(storedEndpoint(OLDER, "group_tx").settings.name).toBe("Satellite");
});

// The refused write is counted too. Refused audio does not stop the rest, giving 5; the name is
// the second write, giving 2; serial is the fourth, after audio, name and video.
it.each([
  { refused: "audio_tx", sent: 5 },
  { refused: "group_tx", sent: 2 },
  { refused: "serial_tx", sent: 4 },
])("says that $refused was refused, after $sent writes", async ({ refused, sent }) => {
  const { save } = await openUnit(NEWER, "configure");
  service.refuse(`PUT /v1/castline/${refused}`);
  await save("Settings update failed");
  expect(castlineWrites()).toHaveLength(sent);
});

// The held read gets no answer, so the label must be in the document but invisible, taking up its
// space.
it("keeps the front LED's room while the unit is read", async () => {
  service.hold("GET /v1/castline/unit");
  await openUnit(OLDER, "configure", "Front LED Toggle");
  expect(screen.getByText("Front LED Toggle")).not.toBeVisible();
});

it("switches the front LED at the unit itself, and back when that is refused", async () => {
  const { user } = await openUnit(OLDER, "configure", "Toggle LED off");
  const unitId = barSystem().unitOfDevice(OLDER)?.id;
  // The first read uses "0" and the second the unit's real id, which the write below needs.
  // Requests without an id add nothing to the list.
  expect(service.requests("GET /v1/castline/unit").flatMap(({ query }) => query.id ?? [])).toEqual(["0", String(unitId)]);
  await user.click(await screen.findByLabelText("Front LED Toggle"));
  await screen.findByText("Settings updated");
  expect(service.bodies("PUT /v1/castline/unit")).toEqual([{ deviceId: OLDER, unitId, settings: { led_brightness: 0 } }]);

  service.refuse("PUT /v1/castline/unit");
  await user.click(field("Front LED Toggle"));
  await screen.findByText("Unable to update config");
  // The label names what the next click does, so "Toggle LED on" confirms that the switch is back
  // at off.
  await waitFor(() => expect(field("Front LED Toggle")).not.toBeChecked());
  expect(screen.getByText("Toggle LED on")).toBeVisible();
});
