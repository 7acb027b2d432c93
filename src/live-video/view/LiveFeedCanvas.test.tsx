/*
 * Renders the view inside the app with a test service and replaced video workers, and follows the
 * live picture from reading the camera's record to the messages on its socket, through failures
 * and Reload. The notice with role "status" is the main signal: it stands while something loads or
 * has failed, and is gone once the picture runs. Workers and refusals that the first render should
 * meet are set up before it. The later tests need no stream: they cover snapshots, canvas sizes,
 * the countdown and the measuring of the container.
 */
import { act, fireEvent, renderHook, screen, waitFor } from "@testing-library/react";
import { describe, expect, it, vi } from "vitest";
import { LocationContext } from "~/locations/LocationContext";
import { devicesApi } from "~/services/slices/devices.slice";
import type { Location } from "~/services/slices/Location";
import { store } from "~/services/store";
import { storedCamera } from "~test/cameras";
import { openBlankEngine, runVideoWorkers } from "~test/liveVideo";
import { controlTime, passTime, renderInApp } from "~test/render";
import { changeDevice, service } from "~test/service";
import { MissingWorker } from "../MissingWorker.fake";
import { LiveFeedCanvas, type LiveFeedCanvasProps } from "./LiveFeedCanvas";
import { useContainerDimensions } from "./useContainerDimensions";

const DENIED = "Permission Denied, contact your Velmora Administrator";

/**
 * The given location replaces the default whole, so passing {} leaves the permission unknown and
 * the live picture waiting without a stream.
 */
function show(props: LiveFeedCanvasProps = {}, location: Partial<Location> = { canGrabSnapshots: true }) {
  return renderInApp(
    <LocationContext value={{ locationData: location as Location }}>
      <LiveFeedCanvas deviceId="camera-1" showLivefeed {...props} />
    </LocationContext>,
  );
}

const byId = (id: string) => document.getElementById(id) as HTMLElement;
const readsEnded = () => act(() => Promise.all(store.dispatch(devicesApi.util.getRunningQueriesThunk())));
const streamRuns = () => waitFor(() => expect(screen.queryByRole("status")).toBeNull());

function readRecordAgain() {
  store.dispatch(devicesApi.util.invalidateTags(["devicesDetailsV1"]));
  return readsEnded();
}

describe("the live picture", () => {
  it("logs in, asks for its stream, and ends with the view", async () => {
    const workers = runVideoWorkers();
    const playerRef = vi.fn();
    changeDevice("camera-1", { macAddress: "02:5A:00:00:00:01" });
    const { unmount } = show({ streamIndex: 2, playerRef });
    expect(screen.getByText("Loading...")).toBeVisible();
    await streamRuns();
    await waitFor(() => expect(playerRef.mock.lastCall?.[0].timestamp).toBeGreaterThan(0));

    const [socket] = service.sockets();
    const token = localStorage.getItem("accessToken");
    expect(new URL(socket.url).search).toBe(`?X-KT-Skybolt=02:5A:00:00:00:01,127.0.0.1,7681,plain&velmora-session=${token}`);
    // The login goes out before the stream request, and the stream index travels only in the
    // latter.
    expect(socket.sent).toEqual(['{"url":"/login/doLogin","data":{}}', '{"url":"/preview/videoStreamStart","data":{"streamIndex":2}}']);

    unmount();
    await waitFor(() => expect(socket.readyState).toBe(WebSocket.CLOSED));
    expect(workers.map(({ isEnded }) => isEnded)).toEqual([true, true]);
    expect(playerRef).toHaveBeenLastCalledWith(null);
  });

  // A refused permission shows the denial, while an unknown one keeps loading. When a refusal
  // meets a failed read, the failure's text wins. The socket's query separates its fields by
  // commas, so a MAC address that holds one would shift the host and port; no worker may start for
  // it.
  it.each([
    { when: "the permission is refused", location: { canGrabSnapshots: false }, text: DENIED },
    { when: "the permission is unknown", location: {}, text: "Loading..." },
    { when: "the ports cannot be read", failing: "GET /v1/oculin/portconfig", text: "Camera Error" },
    { when: "a refusal meets a failure", location: { canGrabSnapshots: false }, failing: "GET /v1/devices/details", text: "Camera Error" },
    { when: "the MAC address names a second target", device: { macAddress: "025A00000001,10.0.0.1" }, text: "Camera Error" },
  ])("opens nothing when $when", async ({ location, failing = "", device = {}, text }) => {
    const workers = runVideoWorkers();
    service.refuse(failing);
    changeDevice("camera-1", device);
    show({}, location);
    await readsEnded();
    await waitFor(() => expect(screen.getByRole("status").textContent).toBe(text));
    expect(workers).toEqual([]);
  });

  // Neither a failed read nor an unchanged record may touch the running socket. A new address
  // closes it and opens another, so the list then holds both.
  it("runs on through a failed read, and starts anew for another address", async () => {
    runVideoWorkers();
    show();
    await streamRuns();
    const mend = service.refuse("GET /v1/devices/details");
    await readRecordAgain();
    expect(screen.queryByRole("status")).toBeNull();
    mend();
    await readRecordAgain();
    await streamRuns();
    expect(service.sockets()).toHaveLength(1);

    changeDevice("camera-1", { macAddress: "025A00000002" });
    await readRecordAgain();
    await waitFor(() => expect(service.sockets().map(({ readyState }) => readyState)).toEqual([WebSocket.CLOSED, WebSocket.OPEN]));
  });

  it("says when the line drops, and starts anew on Reload", async () => {
    runVideoWorkers();
    show();
    await streamRuns();
    service.sockets()[0].drop();
    await screen.findByText("Camera Error");
    fireEvent.click(screen.getByText("Reload"));
    await streamRuns();
    expect(service.sockets().map(({ readyState }) => readyState)).toEqual([WebSocket.CLOSED, WebSocket.OPEN]);
  });

  it("says when the camera refuses the login", async () => {
    const workers = runVideoWorkers();
    show();
    // The reply is reported by the first worker as if the socket had received it, so the workers
    // must exist first.
    await waitFor(() => expect(workers).toHaveLength(2));
    const refusal = JSON.stringify({ url: "/login/doLogin", data: { errorCode: 3 } });
    act(() => workers[0].report({ message: "sendData", data: new TextEncoder().encode(refusal).buffer }));
    expect(await screen.findByText("Camera Error")).toBeVisible();
  });

  it("comes in the codec of the camera's video settings", async () => {
    const openEngine = vi.fn(openBlankEngine);
    runVideoWorkers(openEngine);
    // Streams count from 1 and this list from 0, so entry 1 belongs to stream 2. The stored codec
    // is in upper case, the engine's in lower.
    storedCamera("camera-1").channels[0][1].videoCompression = "H265";
    show({ streamIndex: 2 });
    await waitFor(() => expect(openEngine.mock.lastCall?.[0]).toBe("h265"));
  });

  it("reads the ports again on Reload", async () => {
    runVideoWorkers();
    const mend = service.refuse("GET /v1/oculin/portconfig");
    show();
    const reload = await screen.findByText("Reload");
    // The refusal is lifted before the click; otherwise the retry would meet the same failure.
    mend();
    fireEvent.click(reload);
    await streamRuns();
  });

  it("says when the player's files cannot be fetched, and fetches them on Reload", async () => {
    vi.stubGlobal("Worker", MissingWorker);
    show();
    const reload = await screen.findByText("Reload");
    runVideoWorkers();
    fireEvent.click(reload);
    await streamRuns();
  });

  it("says when the browser cannot decode it, and tries again on Reload", async () => {
    runVideoWorkers(() => Promise.reject(new Error("No decoder")));
    show();
    expect(await screen.findByText("This browser cannot play this camera's video")).toBeVisible();
    runVideoWorkers();
    fireEvent.click(screen.getByText("Reload"));
    await streamRuns();
  });
});

it("shows a snapshot under the drawing canvas, and opens no stream for it", async () => {
  const workers = runVideoWorkers();
  const [createDots, onMouseDown, canvasRef] = [vi.fn(), vi.fn(), vi.fn()];
  show({ showLivefeed: false, image: "QUJD", snapshotIsLoading: true, caption: "Gate", createDots, onMouseDown, canvasRef });
  await readsEnded();
  // The two ids differ only in spelling: snapshotCanvas lies below and passes its click to
  // createDots, while snapshot-canvas lies on top and takes the mouse and touch handlers.
  fireEvent.click(byId("snapshotCanvas"));
  fireEvent.mouseDown(byId("snapshot-canvas"));

  expect(screen.getByAltText("Snapshot")).toHaveAttribute("src", "data:image/jpeg;base64,QUJD");
  expect(screen.getByRole("figure")).toHaveTextContent("Loading...Gate");
  expect([createDots.mock.calls.length, onMouseDown.mock.calls.length, workers.length]).toEqual([1, 1, 0]);
  // Both canvases of a snapshot get canvasRef. The drawing canvas comes later in the tree, so it
  // is the one the ref ends up with.
  expect(canvasRef).toHaveBeenLastCalledWith(byId("snapshot-canvas"));
});

// Dimensions alone resize the drawing; the picture follows when isResponsive is set too. A height
// of 400 gives 400 * 4 / 3 = 533.33, rounded to 533. The picture's attributes are multiplied by
// devicePixelRatio, so these numbers hold for a ratio of 1.
it.each([
  { props: {}, picture: "400x300", drawing: "400x300" },
  { props: { dimensions: { width: 640, height: 480 } }, picture: "400x300", drawing: "640x480" },
  { props: { dimensions: { width: 640, height: 480 }, isResponsive: true }, picture: "640x480", drawing: "640x480" },
  { props: { height: 400 }, picture: "533x400", drawing: "533x400" },
])("with $props the picture is $picture and the drawing $drawing", ({ props, picture, drawing }) => {
  show(props, {});
  const sizeOf = (id: string) => `${byId(id).getAttribute("width")}x${byId(id).getAttribute("height")}`;
  expect([sizeOf("liveFeedCanvas"), sizeOf("snapshot-canvas")]).toEqual([picture, drawing]);
});

it("counts down from 180 and stays at 0", async () => {
  controlTime();
  show({ displayCountdown: true }, {});
  const badge = screen.getByLabelText("Countdown Timer");
  expect(badge).toHaveTextContent("180");
  await passTime(1000);
  expect(badge).toHaveTextContent("179");
  // 200 seconds are more than the 179 left, so without its lower limit the count would reach -21.
  await passTime(200_000);
  expect(badge.textContent).toBe("0");
});

it("measures the container at first and after a burst of resizing, but takes neither a new height nor a width of 0", async () => {
  vi.useFakeTimers();
  const container = { offsetWidth: 640 };
  // The ref is made outside the hook's callback, because a new object at each render would run the
  // measuring effect again.
  const parentRef = { current: container as HTMLElement };
  const { result } = renderHook(() => useContainerDimensions({ parentRef }));
  expect(result.current).toMatchObject({ dimensions: { width: 640, height: 480 }, loading: false });

  // Only the height changes here, so the resize is ignored and loading stays false.
  act(() => window.happyDOM.setViewport({ width: window.innerWidth, height: 500 }));
  expect(result.current.loading).toBe(false);

  container.offsetWidth = 400;
  const narrowWindow = () => window.happyDOM.setViewport({ width: window.innerWidth - 10, height: 500 });
  const turnPhone = () => void window.dispatchEvent(new Event("orientationchange"));
  // Each change cancels the measuring that the one before it had set for 100 ms later. With 90 ms
  // between them the old width stands through the burst. Turning the phone counts even though the
  // window's width is the same.
  for (const change of [narrowWindow, turnPhone, narrowWindow, narrowWindow]) {
    act(change);
    await passTime(90);
    expect(result.current).toMatchObject({ dimensions: { width: 640 }, loading: true });
  }
  // Now 130 ms have passed since the last change, so the measuring has run and ended loading
  // before the 200 ms fallback.
  await passTime(40);
  expect(result.current).toMatchObject({ dimensions: { width: 400, height: 300 }, loading: false });

  // A width of 0 is not stored and the last size stays, but loading still ends.
  container.offsetWidth = 0;
  act(narrowWindow);
  await passTime(200);
  expect(result.current).toMatchObject({ dimensions: { width: 400 }, loading: false });
});
