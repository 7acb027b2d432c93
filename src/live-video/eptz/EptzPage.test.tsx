/*
 * Opens the whole app at a fisheye camera and checks its ePTZ page against a simulated service:
 * which streams run, when the controls can steer and which commands go out. Running streams are
 * read from the service's open sockets, and commands from the request bodies it received. Both
 * follow a click with some delay, so these checks wait until they hold. Markers are compared in
 * pixels, which rest on the element width that is set before each test.
 */
import { act, screen, waitFor, within } from "@testing-library/react";
import { beforeEach, expect, it, vi } from "vitest";
import { flagsOf } from "~service/outside/flags";
import { PIER_DEVICES } from "~test/devicePage";
import { recordAudio, runVideoWorkers } from "~test/liveVideo";
import { openApp } from "~test/openApp";
import { changeDevice, service } from "~test/service";

const CAMERA = `${PIER_DEVICES}/fisheye-camera-1`;
const MOVE = "POST /v1/oculin/ptz";

beforeEach(() => {
  runVideoWorkers();
  // The test DOM does no layout, so elements would have no width to place the markers by.
  vi.spyOn(HTMLElement.prototype, "offsetWidth", "get").mockReturnValue(1000);
});

const button = (name: string) => screen.getByRole("button", { name });
const marker = (ptzId: number) => screen.findByRole("img", { name: `Position of PTZ ${ptzId}` });
const badges = () => screen.queryAllByTestId("stream-identifier").map((badge) => badge.textContent);

/**
 * Compares the whole list in the order of the sockets. Called without streams, it waits until no
 * socket is open.
 */
function expectStreams(...streams: number[]) {
  const running = () =>
    service
      .sockets()
      .filter(({ readyState }) => readyState === WebSocket.OPEN)
      .map(({ sent }) => Number(sent.join().match(/"streamIndex":(\d+)/)?.[1]));
  return waitFor(() => expect(running()).toEqual(streams));
}

it("is reached from the camera's settings, shows four streams, reopens them after a resize and ends them on leaving", async () => {
  const { user, goTo } = openApp(`${CAMERA}/configure`);
  await user.click(await screen.findByRole("link", { name: /ePTZ/ }));
  await expectStreams(1, 7, 9, 11);
  expect(await marker(2)).toHaveStyle({ left: "350px", top: "131.25px" });
  expect(screen.queryByTestId("stream-dropdown")).toBeNull();

  // The copy keeps the first sockets apart from those that open after the resize.
  const firstSockets = [...service.sockets()];
  act(() => window.happyDOM.setViewport({ width: window.innerWidth + 10, height: window.innerHeight }));
  await waitFor(() => expect(firstSockets.every(({ readyState }) => readyState === WebSocket.CLOSED)).toBe(true));
  await expectStreams(1, 7, 9, 11);
  await marker(3);

  await goTo(`${CAMERA}/notes`);
  await expectStreams();
});

it("plays the camera's sound once, not with each of the four streams", async () => {
  const contexts = recordAudio();
  // The simulated browser decodes only the sound that comes with H.265.
  changeDevice("fisheye-camera-1", { h265Streams: [1, 7, 9, 11] });
  openApp(`${CAMERA}/eptz-settings`);
  // The contexts are counted only once sound is flowing, as an earlier count could miss one that
  // opens late.
  await waitFor(() => expect(contexts[0]?.blocks.length).toBeGreaterThan(1));
  expect(contexts).toHaveLength(1);
});

it("is not offered without its flag", async () => {
  flagsOf(service.world).fisheyeEPTZ = false;
  openApp(`${CAMERA}/configure`);
  // The settings must be on screen first, or the absence of the link would prove nothing.
  await screen.findByText("Reset to Factory Default Settings");
  expect(screen.queryByText("ePTZ")).toBeNull();
});

it("steers only while a window is focused", async () => {
  const { user } = openApp(`${CAMERA}/eptz-settings`);
  await marker(1);
  // The steps build on each other: the first click focuses PTZ 2, the second lifts the focus
  // again, and a click on the fisheye gives none.
  for (const { click, shown, canSteer } of [
    { click: "PTZ 2", shown: ["2"], canSteer: true },
    { click: "PTZ 2", shown: ["1", "2", "3"], canSteer: false },
    { click: "Fisheye", shown: ["1", "2", "3"], canSteer: false },
  ]) {
    await user.click(button(click));
    expect({ shown: badges(), canSteer: !button("Up").hasAttribute("disabled") }).toEqual({ shown, canSteer });
  }
});

it("moves the focused window while a button is held, and its marker follows", async () => {
  const { user } = openApp(`${CAMERA}/eptz-settings`);
  await marker(2);
  await user.click(button("PTZ 2"));
  // The ">" keeps the mouse button down until "[/MouseLeft]" below.
  await user.pointer({ keys: "[MouseLeft>]", target: button("Right") });
  await waitFor(() => expect(service.sockets().some(({ sent }) => sent.length === 6)).toBe(true));
  // Time passes on the service's clock while the button is held, which carries marker 2 to 500px
  // from the 350px seen in the first test.
  act(() => service.world.clock.advance(4000));
  await user.pointer("[/MouseLeft]");

  await waitFor(async () => expect(await marker(2)).toHaveStyle({ left: "500px", top: "131.25px" }));
  expect(await marker(1)).toHaveStyle({ left: "150px" });
  // The press sends "Right" and the release sends "Stop", both for the focused window. A repeated
  // command during the hold would fail here.
  expect(service.bodies(MOVE)).toEqual(["Right", "Stop"].map((action) => ({ deviceId: "fisheye-camera-1", action, speed: 4, ptzId: 2 })));
});

it("tells of a refused command, and stops a held key's movement when the page is left", async () => {
  const { user, goTo } = openApp(`${CAMERA}/eptz-settings`);
  await marker(1);
  await user.click(button("PTZ 1"));
  service.refuse("POST /v1/oculin/zoomfocus");
  await user.click(within(screen.getByRole("group", { name: "Zoom distance" })).getByLabelText("increase"));
  await screen.findByText("There was an issue with this command. Please try again.");

  // Focused directly, because a click would send a move of its own.
  act(() => button("Up").focus());
  // Enter goes down three times and is not released, so the "Stop" below has to come from leaving
  // the page. The repeats must add no second "Up".
  await user.keyboard("{Enter>3}");
  await goTo(`${CAMERA}/notes`);
  await waitFor(() => expect(service.bodies(MOVE)).toMatchObject([{ action: "Up" }, { action: "Stop" }]));
});

it("shows one stream on a phone, and all four without a focus once the screen is wide", async () => {
  const { user } = openApp(`${CAMERA}/eptz-settings`, { phone: true });
  await expectStreams(1);
  await user.click(screen.getByRole("combobox", { name: "Stream" }));
  await user.click(screen.getByRole("option", { name: "PTZ 3" }));
  await expectStreams(11);
  expect(await screen.findByRole("button", { name: "PTZ 3" })).toBePressed();
  await user.click(button("Left"));
  // One click sends two commands, for press and release. Both go to the PTZ that was chosen in the
  // list.
  await waitFor(() => expect(service.bodies(MOVE)).toMatchObject([{ ptzId: 3 }, { ptzId: 3 }]));

  act(() => window.happyDOM.setViewport({ width: 1280, height: 800 }));
  await expectStreams(1, 7, 9, 11);
  // The stream chosen on the phone does not become a focus on the wide screen, so there is nothing
  // to steer.
  expect(button("Left")).toBeDisabled();
});
