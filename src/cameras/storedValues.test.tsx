/*
 * Checks across camera pages that saving one change keeps what the page has no control for or
 * doesn't recognise. A row gives the stored answer, the user's change and the body that must
 * follow; the shared test at the end plays them in that order. Some pages send back the whole
 * record with gaps filled in, others just the changed field, and `sent` spells out which.
 */
import { screen } from "@testing-library/react";
import type { UserEvent } from "@testing-library/user-event";
import { it } from "vitest";
import { expectBodies, openCamera, setField } from "~test/cameras";
import { dragOver } from "~test/drawing";
import { service } from "~test/service";

/**
 * Returns a function, so the field is looked up when the row is played and its page is open, not
 * while the table is built.
 */
const typed = (label: string, value: string | number) => async () => setField(await screen.findByLabelText(label), value);
const pressed = (label: string) => async (user: UserEvent) => user.click(await screen.findByLabelText(label));
/**
 * A position without its name: the expected body keeps both numbers as they are and adds "Top
 * Left".
 */
const text = { x: 0.02, y: 0.03 };
const tour = { ptzFunction: "Tour", ptzFunctionId: 3, startTime: "07:00", endTime: "08:00" };
/**
 * A day outside the week with times off the quarter hour. A pass through the schedule's cells
 * would lose it, so it comes back intact only if it is carried over as stored.
 */
const holiday = { day: "holiday", start: "09:10", end: "10:05" };

/**
 * Rows may share a page and differ in what is stored, as the two for the home position do.
 */
type Row = {
  page: string;
  /** The path that is read and written, below "v1/oculin/". */
  path: string;
  stored: object;
  change(user: UserEvent): Promise<unknown>;
  /** Where the change isn't sent at once. */
  save?: string;
  /**
   * The body without `deviceId`, which the test adds. Members missing from `stored` appear here
   * with the values the page must fill in: the mask row stores one mask of four and expects all
   * four, the others with zero sizes.
   */
  sent: object;
};

// Values that a newer camera knows, and members that the service leaves out.
it.each<Row>([
  {
    page: "camera-1/osd-settings",
    path: "osd",
    stored: { deviceName: { value: "Gate", ...text }, timeFormat: { enabled: true, value: "weekday", ...text } },
    change: typed("Camera Display Name", "Porch"),
    save: "Save",
    sent: {
      channelId: "0",
      deviceName: { value: "Porch", ...text, position: "Top Left" },
      timeFormat: { enabled: true, value: "weekday", ...text, position: "Top Left" },
    },
  },
  {
    page: "camera-1/configure",
    path: "autoreboot",
    stored: { day: "", time: "", enabled: false },
    change: pressed("Scheduled Reboot"),
    sent: { day: "monday", time: "00:00", enabled: true },
  },
  {
    page: "ptz-camera-1/ptz-settings/home",
    path: "ptz/home",
    stored: { location: "Tour", number: 3, run: true, waitTime: 30 },
    change: typed("ptz-wait-time", 60),
    save: "Save Settings",
    sent: { location: "Tour", number: 3, run: true, waitTime: 60 },
  },
  {
    page: "ptz-camera-1/ptz-settings/home",
    path: "ptz/home",
    stored: { location: "Random Scanning", number: null, run: true, waitTime: 30 },
    change: pressed("Run Home Position"),
    sent: { location: "Random Scanning", number: null, run: false, waitTime: 30 },
  },
  {
    page: "ptz-camera-1/ptz-settings/task",
    path: "ptz/tasks",
    stored: { tasks: [tour, { ...tour, ptzFunction: "Random Scanning", ptzFunctionId: null }].map((task, id) => ({ id, ...task })) },
    // Index 1 is the second task, so the first must go out as stored. The second keeps a function
    // other than "Tour", and its null `ptzFunctionId` is sent as 0. The `id` of both is left out.
    async change(user) {
      await user.click(await screen.findByRole("button", { name: "Edit Task" }));
      setField((await screen.findAllByLabelText("ptz-end-time-text-field"))[1], "09:00");
    },
    save: "Edit Task",
    sent: { tasks: [tour, { ...tour, ptzFunction: "Random Scanning", ptzFunctionId: 0, endTime: "09:00" }] },
  },
  {
    page: "deterrence-camera-1/light-alarm",
    path: "eventschedule",
    stored: { items: [holiday, { day: "monday", start: "08:10", end: "09:05" }] },
    // The drag runs from the middle of cell 0 to the middle of cell 3, which gives 00:00 to 01:00.
    // Monday is thereby changed and rebuilt from its cells, so its stored 08:10 to 09:05 becomes
    // 08:15 to 09:00, while the holiday stays exact and sorts first.
    async change(user) {
      await user.click(await screen.findByLabelText("Edit custom schedule"));
      const cells = (await screen.findByRole("group", { name: "Monday" })).querySelector("[data-index]")?.parentElement as HTMLElement;
      dragOver(cells, [0.5 / 96, 0.5], [3.5 / 96, 0.5]);
    },
    save: "submit",
    sent: {
      type: "light",
      items: [holiday, { day: "monday", start: "00:00", end: "01:00" }, { day: "monday", start: "08:15", end: "09:00" }],
    },
  },
  {
    page: "camera-1/audio-settings",
    path: "cameraconfig",
    stored: { microphoneEnabled: true, microphoneSensitivity: 60 },
    // This page writes one field, so the stored `microphoneEnabled` must not be in the body.
    change: async () => setField(await screen.findByRole("slider"), 25),
    sent: { microphoneSensitivity: 25 },
  },
  {
    page: "deterrence-camera-1/audio-alarm",
    path: "audioalarm",
    stored: { voice: "Bark", repeat: 5 },
    change: typed("Repeat", 10),
    save: "Save",
    sent: { voice: "Bark", repeat: 10 },
  },
  {
    page: "wireless-floodlight-camera-1/configure-wireless-ip-settings",
    path: "wificlient",
    stored: { ssidName: "Quay", ssidPassword: "salt-and-tar" },
    change: typed("SSID Name", "Jetty"),
    save: "Apply",
    sent: { ssidName: "Jetty", ssidPassword: "salt-and-tar", mode: "managed", pairwise: "CCMP+TKIP" },
  },
  {
    page: "deterrence-camera-1/video-mask",
    path: "videomask",
    stored: { videoMask1: { rectangle: { width: 100, height: 50 }, switch: true } },
    change: pressed("enable-video-mask"),
    sent: Object.fromEntries(
      [1, 2, 3, 4].map((slot) => [
        `videoMask${slot}`,
        { rectangle: { X: 0, Y: 0, width: slot === 1 ? 100 : 0, height: slot === 1 ? 50 : 0 }, switch: false },
      ]),
    ),
  },
])("$page leaves what it doesn't know as it was read", async ({ page, path, stored, change, save, sent }) => {
  // The answer also carries a `message`, which no `sent` contains: a page that returned its answer
  // unfiltered would fail here.
  service.answer(`GET /v1/oculin/${path}`, { ...stored, message: { code: 200 } });
  // Among these paths only the reboot schedule is written with POST.
  const method = path === "autoreboot" ? "POST" : "PUT";
  const { user } = openCamera(page);
  await change(user);
  // A dialog's button can have the same name as the one that opened it, as with "Edit Task"; the
  // last in the document is the one that saves.
  if (save) await user.click(screen.getAllByRole("button", { name: save }).at(-1) as HTMLElement);
  // The device is the part before the first slash: "ptz-camera-1/ptz-settings/home" gives
  // "ptz-camera-1".
  await expectBodies(`${method} /v1/oculin/${path}`, { deviceId: page.split("/")[0], ...sent });
});
