/*
 * Runs the floodlight live view against a simulated camera service and simulated video workers,
 * from opening the page to the closing of its sockets. The view supplies the canvas and the hook
 * starts the player on it, so many tests mount the two separately to control when a stream begins
 * and ends. The cases cover normal playback, sound, reconnecting, recorded streams, cleaning up
 * and the messages shown when playing fails.
 */
import { fireEvent, render, renderHook, screen, waitFor } from "@testing-library/react";
import { beforeEach, expect, it, vi } from "vitest";
import { openCamera, PRIVATE_CAMERA } from "~test/cameras";
import { setFlags } from "~test/flags";
import { openBlankEngine, recordAudio, runVideoWorkers } from "~test/liveVideo";
import { controlTime, passTime } from "~test/render";
import { changeDevice, service } from "~test/service";
import { MissingWorker } from "../MissingWorker.fake";
import { FloodlightLiveView } from "./FloodlightLiveView";
import { initPlayer } from "./initiatingPlayer";
import { WebGLPlayer } from "./renderers/WebGLPlayer";
import { useFloodlightLiveFeedScripts } from "./useFloodlightLiveFeedScripts";
import { VideoCanvas } from "./VideoCanvas";

const MAC = "02:5A:00:00:00:01";
const OTHER_MAC = "02:5A:00:00:00:02";

/**
 * The first word of an RTSP request is its method, so this lists the requests in the order they
 * were sent on that socket.
 */
const methodsOf = (socket: number) => service.sockets()[socket].sent.map((sent) => Buffer.from(sent).toString().split(" ")[0]);
/**
 * The label stays in the document while it is hidden, so the check is for visibility and not for
 * absence.
 */
const pictureIsUp = () => waitFor(() => expect(screen.getByText("CONNECTING")).not.toBeVisible());

/**
 * Returns the list that collects started workers. The second camera gets a MAC address of its own,
 * so that a test can ask for the stream of a known camera other than the floodlight.
 */
function prepare(fields = {}) {
  service.signIn();
  changeDevice("floodlight-camera-1", { macAddress: MAC, ...fields });
  changeDevice("camera-1", { macAddress: OTHER_MAC });
  return runVideoWorkers();
}

const showView = () => render(<FloodlightLiveView width="400" height="300" />);
const load = (...options: Parameters<typeof useFloodlightLiveFeedScripts>) => renderHook(() => useFloodlightLiveFeedScripts(...options));

beforeEach(() => void vi.spyOn(console, "log").mockImplementation(() => {}));

it("plays on the image settings page, at the window's width", async () => {
  changeDevice("floodlight-camera-1", { macAddress: MAC });
  window.happyDOM.setViewport({ width: 400, height: 800 });
  openCamera("floodlight-camera-1/image-settings");
  await pictureIsUp();
  // The 400 px window leaves 360 px for the picture, and 360 × 3 / 4 gives its height of 270.
  expect(screen.getByRole("img", { name: "Live picture" }).parentElement).toHaveStyle({ width: "360px", height: "270px" });
  const query = `x-kt-skybolt=${MAC},127.0.0.1,80,plain&velmora-session=${localStorage.getItem("accessToken")}`;
  expect(service.sockets().map(({ url }) => url)).toEqual([`ws://admin:qelto@${location.host}/relay/ws_server?${query}`]);
  expect(methodsOf(0)).toEqual(["OPTIONS", "DESCRIBE", "DESCRIBE", "SETUP", "SETUP", "PLAY"]);
});

it.each([
  { when: "the flag is off", camera: "floodlight-camera-1", flag: false },
  { when: "the camera is wireless", camera: "wireless-floodlight-camera-1", flag: true },
  { when: "pictures are not allowed", camera: PRIVATE_CAMERA, flag: true },
])("leaves the still picture's view when $when", async ({ camera, flag }) => {
  changeDevice("private-camera", { model: "OC-620-FLOOD" });
  setFlags({ floodlightLiveFeed: flag });
  openCamera(`${camera}/image-settings`);
  // Either outcome will do: the still picture, or the notice that takes its place when pictures
  // are not allowed.
  await waitFor(() => expect(screen.queryByAltText("Snapshot") ?? screen.getByText(/You do not have permission/)).toBeVisible());
  expect(service.sockets()).toEqual([]);
});

it("plays sound at 16 kHz once unmuted, and again after a lost session and a dropped line", async () => {
  controlTime();
  prepare({ h265Streams: [0], lostRtspSessions: 1 });
  const contexts = recordAudio();
  showView();
  const viewer = initPlayer(MAC, "/relay");
  viewer.Mute(false);
  await passTime(3500);
  await pictureIsUp();
  const { blocks } = contexts[0];
  // One channel of 1024 samples at 16,000 per second is a block of 64 ms.
  expect([blocks[1].sampleRate, blocks[1].channels.map(({ length }) => length)]).toEqual([16_000, [1024]]);

  // Socket 0 went with the lost session, so socket 1 carries the stream by now; the drop leads to
  // the third one counted below.
  service.sockets()[1].drop();
  await passTime(1000);
  expect(screen.getByText("CONNECTING")).toBeVisible();
  // Emptied in place, so that whatever is counted later was played after the drop.
  blocks.length = 0;
  await passTime(2500);
  await pictureIsUp();
  expect([service.sockets().length, blocks.length > 0]).toEqual([3, true]);
  viewer.destroy();
  expect(contexts[0].state).toBe("closed");
});

// What servers that were written elsewhere have answered, with a login, split replies, headers in any case, and no format parameters.
it.each(["gstreamer-h264", "gstreamer-jpeg", "vlc-h265"])("plays the recorded stream %s to its first picture", async (recordedStream) => {
  prepare({ recordedStream });
  showView();
  load(true, true, MAC);
  await screen.findByText("CONNECTING");
  await pictureIsUp();
});

it("plays a minute with ten seconds between key units and keep-alives without a freeze", async () => {
  const drawnAt: number[] = [];
  // Notes the time of each drawing in place of drawing, for measuring the gaps between pictures
  // afterwards.
  vi.spyOn(WebGLPlayer.prototype, "renderFrame").mockImplementation(() => void drawnAt.push(Date.now()));
  prepare({ recordedStream: "gstreamer-minute" });
  // The H.265 library takes its time to load.
  runVideoWorkers((...given) => new Promise((loaded) => setTimeout(() => loaded(openBlankEngine(...given)), 900)));
  showView();
  vi.useFakeTimers();
  load(true, true, MAC);
  // Module loading does not follow the fake clock, so it has to finish before time is moved on.
  await vi.dynamicImportSettled();
  await passTime(62_000);
  // Each entry is the gap to the drawing before: times 0, 40 and 100 give 40 and 60.
  const pauses = drawnAt.slice(1).map((time, index) => time - drawnAt[index]);
  expect(methodsOf(0).filter((method) => method === "GET_PARAMETER").length).toBeGreaterThanOrEqual(5);
  expect(drawnAt.length).toBeGreaterThan(200);
  // Key units are ten seconds apart, so a player that skipped ahead to the next one would leave a
  // far longer gap than this.
  expect(Math.max(...pauses)).toBeLessThan(600);
});

it("leaves nothing after ten visits", async () => {
  const workers = prepare();
  showView();
  vi.useFakeTimers();
  for (let visit = 0; visit < 10; visit++) {
    // Only the hook comes and goes; the canvas stays, so all ten visits start on the same one.
    const { unmount } = load(true, true, MAC);
    await vi.dynamicImportSettled();
    await passTime(100);
    unmount();
  }
  await passTime(200);
  expect(methodsOf(9).at(-1)).toBe("TEARDOWN");
  expect(service.sockets().map(({ readyState }) => readyState)).toEqual(Array(10).fill(WebSocket.CLOSED));
  expect(workers.map(({ isEnded }) => isEnded)).toEqual(Array(10).fill(true));
  // A worker's own timer ends with it in a browser, and has run out here.
  expect(vi.getTimerCount()).toBe(0);
});

it.each([
  { when: "the camera is no floodlight", open: () => [showView(), load(false, true, MAC)], workers: 0 },
  { when: "the MAC address is not known yet", open: () => [showView(), load(true, true, "")], workers: 0 },
  { when: "the page has no canvas", open: () => load(true, true, MAC), workers: 0 },
  { when: "the screen is left while the code loads", open: () => [showView(), load(true, true, MAC).unmount()], workers: 0 },
  { when: "the MAC address names a second target", open: () => [showView(), load(true, true, `${MAC},10.0.0.1`)], workers: 1 },
  { when: "it is the development view", open: () => render(<VideoCanvas />), workers: 1 },
])("opens no socket when $when", async ({ open, workers }) => {
  controlTime();
  const started = prepare();
  open();
  await vi.dynamicImportSettled();
  await passTime(100);
  // A malformed address is refused only when the decoder is ready, so a worker has started by then
  // but no socket.
  expect([started.length, service.sockets().length]).toEqual([workers, 0]);
});

it.each([
  { text: "Camera Error", mac: `${MAC},10.0.0.1` },
  // The relay closes the line for good: that camera has no such stream.
  { text: "Camera Error", mac: OTHER_MAC },
  { text: "This browser cannot play this camera's video", openEngine: () => Promise.reject(new Error("No decoder")) },
  { text: "The camera refused the stream's login", fields: { streamPassword: "changed on site" } },
  // It was asked for a transport that it has not got.
  { text: "Camera Error", fields: { recordedStream: "vlc-refusal" } },
])("says $text in place of connecting for ever", async ({ text, mac = MAC, openEngine, fields }) => {
  prepare(fields);
  runVideoWorkers(openEngine);
  showView();
  load(true, true, mac);
  expect(await screen.findByText(text)).toBeVisible();
});

it("starts anew on Reload", async () => {
  prepare({ recordedStream: "vlc-refusal" });
  showView();
  load(true, true, MAC);
  const reload = await screen.findByRole("button", { name: "Reload live picture" });
  // Takes the refusing recording away before the click, so the new start can succeed.
  changeDevice("floodlight-camera-1", { recordedStream: undefined });
  fireEvent.click(reload);
  await screen.findByText("CONNECTING");
  await pictureIsUp();
  expect(reload).not.toBeVisible();
});

it.each([
  { what: "the decoder's file", worker: MissingWorker },
  { what: "the player", worker: undefined },
])("says that $what could not be loaded", async ({ worker }) => {
  prepare();
  // With `undefined` in its place `new Worker` throws, so the player itself cannot be built.
  vi.stubGlobal("Worker", worker);
  showView();
  load(true, true, MAC);
  expect(await screen.findByText("Camera Error")).toBeVisible();
});
