/*
 * Drives the zoom, the region, the full-screen switch and the snapshot view against a small
 * hand-made host. Three canvases are rendered before each test, because the add-ons look them up
 * by id when they are constructed. Input arrives as DOM events, and the results are read from
 * public state, canvas sizes and the host's mocks. Helpers that attach listeners also register
 * their removal, since those on the window would outlive the rendered canvases.
 */
import { fireEvent, render } from "@testing-library/react";
import { beforeEach, describe, expect, it, onTestFinished, vi } from "vitest";
import { blindCanvas } from "~test/blindCanvas";
import { type AddOnHost, canvasById } from "./AddOnHost";
import { DigitalZoom } from "./DigitalZoom";
import { FullScreen } from "./FullScreen";
import { PolygonTracker } from "./PolygonTracker";
import { SnapshotView } from "./SnapshotView";

const view = { width: 640, height: 480 };
const Mode = { Wasm: 0, Snapshot: 1 };
const at = (clientX: number, clientY: number) => ({ clientX, clientY });

/**
 * The viewer reports status 2, its `Connecting` value, so a full-screen change ends in
 * `ShowConnect`. The region layer is on, and the detect layer has no entry and so counts as off.
 */
function createHost(PlayerMode = Mode.Wasm): AddOnHost {
  return {
    PlayerMode,
    Mode,
    Viewer: { [Mode.Wasm]: { GetStatus: () => 2, State: { Stop: 1, Connecting: 2 } } },
    InitState: {},
    Layer: { Region: 0, Detect: 1 },
    LayerState: { 0: true },
    Options: { fullScreen: true, onReadyState: vi.fn(), onGetImageState: vi.fn() },
    ShowOffline: vi.fn(),
    ShowConnect: vi.fn(),
  };
}

function createTracker(parent = createHost(), regionDraggable = true) {
  const tracker = new PolygonTracker({ parent, regionCanvasID: "region", regionDraggable, view });
  onTestFinished(() => tracker.UnRegisterEvent());
  return tracker;
}

beforeEach(() => {
  render(["live", "region", "detect"].map((id) => <canvas key={id} id={id} {...view} />));
  // Has to be in place before a tracker is created, since its constructor takes the context and
  // uses it at once.
  canvasById("region").getContext = blindCanvas().getContext;
});

describe("the zoom", () => {
  function zoomIn(mode: number) {
    // The source is twice the canvas in both directions, so a mix-up of the two sizes would show
    // in the numbers.
    const zoom = new DigitalZoom({ parent: createHost(mode), liveCanvasID: "live", src: { width: 1280, height: 960 } });
    zoom.SetZoom(true);
    onTestFinished(() => zoom.SetZoom(false));
    return zoom;
  }

  function turn(deltaY: number, times: number, pointer = at(320, 240)) {
    // The simulated wheel event has no position of its own.
    for (let count = 0; count < times; count++) {
      // The event must bubble, because the zoom listens on the canvas's parent.
      canvasById("live").dispatchEvent(Object.assign(new Event("wheel", { bubbles: true }), { deltaY, ...pointer }));
    }
  }

  // Rounding can give -0, which `toEqual` tells apart from 0; the fallback turns it into 0.
  const areaOf = ({ Area }: DigitalZoom) => [Area.Left, Area.Top, Area.Width, Area.Height].map((value) => Math.round(value) || 0);

  // In the second case 30 steps reach 400 percent and the 31st changes nothing. The viewport is
  // then 2560 by 1920 with `Top` at 480 - 1920 = -1440, already at its limits, so the drag cannot
  // move it. In the third case 200 percent halves the source to 640 by 480, and the drag takes
  // `Left` from 320 to 310 while `Top` stays at 0.
  it.each([
    { mode: Mode.Wasm, steps: 1, pointer: at(320, 240), zoomed: [-32, -24, 704, 528], dragged: [-22, -44, 704, 528] },
    { mode: Mode.Wasm, steps: 31, pointer: at(0, 0), zoomed: [0, -1440, 2560, 1920], dragged: [0, -1440, 2560, 1920] },
    { mode: Mode.Snapshot, steps: 10, pointer: at(320, 0), zoomed: [320, 0, 640, 480], dragged: [310, 0, 640, 480] },
  ])("in mode $mode gives $zoomed after $steps steps, and is dragged within its bounds", ({ mode, steps, pointer, zoomed, dragged }) => {
    const zoom = zoomIn(mode);
    // A step outwards at 100 percent must change nothing; if it counted, the steps that follow
    // would end at another size.
    turn(1, 1);
    turn(-1, steps, pointer);
    expect(areaOf(zoom)).toEqual(zoomed);
    fireEvent.mouseDown(canvasById("live"), at(100, 100));
    fireEvent.mouseMove(window, at(110, 120));
    fireEvent.mouseUp(window);
    // Neither this move after the release nor the wheel step after switching off may show in the
    // final area.
    fireEvent.mouseMove(window, at(0, 0));
    zoom.SetZoom(false);
    turn(1, 1);
    expect(areaOf(zoom)).toEqual(dragged);
  });
});

describe("a region", () => {
  const corners = [at(100, 100), at(200, 100), at(200, 200)];

  function press(...places: object[]) {
    for (const place of places) {
      fireEvent.mouseDown(canvasById("region"), place);
      fireEvent.mouseUp(window);
    }
  }

  // The seven presses lie 20 pixels apart, beyond the grip radius of 7, so each adds a corner. In
  // the last case the fourth press closes the region, and the fifth, away from its corners,
  // replaces it with a single point.
  it.each([
    { after: "a press beside its first point", act: () => press(...corners, at(104, 106)), points: 3, isDrawing: false },
    { after: "a press a little further off", act: () => press(...corners, at(106, 106)), points: 4, isDrawing: true },
    { after: "seven presses", act: () => press(...[1, 2, 3, 4, 5, 6, 7].map((step) => at(20 * step, 9))), points: 7, isDrawing: false },
    { after: "a right click", act: () => [press(corners[0], corners[1]), fireEvent.contextMenu(window)], points: 2, isDrawing: false },
    { after: "a press away from a closed one", act: () => press(...corners, corners[0], at(9, 9)), points: 1, isDrawing: true },
  ])("has $points points after $after", ({ act, points, isDrawing }) => {
    const tracker = createTracker();
    act();
    expect([tracker.GetPoints().length, tracker.isDrawing]).toEqual([points, isDrawing]);
  });

  it.each([
    { isEditable: true, point: { x: 640, y: 0 } },
    { isEditable: false, point: { x: 10, y: 10 } },
  ])("has its corner at $point after a drag off the canvas, editable: $isEditable", ({ isEditable, point }) => {
    const tracker = createTracker(createHost(), isEditable);
    tracker.UpdateArea(true, [{ x: 10, y: 10 }]);
    // This press is about 6.4 pixels from the corner at (10, 10), so it grips an editable one.
    fireEvent.mouseDown(canvasById("region"), at(14, 15));
    fireEvent.mouseMove(window, at(900, -5));
    expect(tracker.GetPoints()).toEqual([point]);
  });
});

it("takes the canvases and the region into full screen and back", () => {
  // The width doubles and the height triples, so swapped axes would give a wrong point.
  vi.stubGlobal("screen", { width: 1280, height: 1440 });
  const parent = createHost();
  const tracker = createTracker(parent);
  const fullScreen = new FullScreen({ parent, liveCanvasID: "live", regionCanvasID: "region", detectCanvasID: "detect", view });
  // Both add-ons take the host in their constructors, so the host can be given them only
  // afterwards.
  Object.assign(parent, { RegionObj: tracker, FullScreenObj: fullScreen });
  tracker.SetPoints([{ x: 10, y: 10 }]);

  function change(fullscreenElement: Element | null) {
    // Must be configurable, because each later call defines the property again.
    Object.defineProperty(document, "fullscreenElement", { value: fullscreenElement, configurable: true });
    fireEvent(document, new Event("fullscreenchange"));
    return [...["live", "region", "detect"].map((id) => canvasById(id).width), ...tracker.GetPoints()];
  }
  // The detect canvas keeps its 640 pixels because its layer is off.
  expect(change(document.body)).toEqual([1280, 1280, 640, { x: 20, y: 30 }]);
  expect(change(null)).toEqual([640, 640, 640, { x: 10, y: 10 }]);
  fullScreen.UnRegisterEvent();
  // This third change comes after the listeners are gone, so the count of two below proves that it
  // was not followed.
  change(null);
  expect(parent.ShowConnect).toHaveBeenCalledTimes(2);
});

describe("the snapshot view", () => {
  // The path already has a query, as the view appends its random number with `&n=`.
  const create = (parent = createHost(Mode.Snapshot)) =>
    new SnapshotView({ parent, canvasID: "live", path: `${location.origin}/still?a=1`, interval: 200 });

  it("fetches one picture after the other, through failures, in one loop, until it is stopped", () => {
    vi.useFakeTimers();
    const images: { src: string; onload(): void; onerror(): void }[] = [];
    // Keeps each image that is created, so the test itself decides when one loads or fails.
    class HeldImage {
      constructor() {
        images.push(this as never);
      }
    }
    vi.stubGlobal("Image", HeldImage);
    const parent = createHost(Mode.Snapshot);
    const snapshots = create(parent);
    snapshots.Start();
    snapshots.Stop();
    snapshots.Start();
    // The first image was overtaken by the second `Start`. Its arrival still reports the first
    // picture to the host, but it is neither drawn nor followed by another fetch.
    images[0].onload();
    // A failure keeps the loop going: 200 ms later the third image is requested.
    images[1].onerror();
    vi.advanceTimersByTime(200);
    images[2].onload();
    snapshots.Stop();
    // The third image had scheduled a successor, and `Stop` cancelled it, so the count stays at
    // three.
    vi.advanceTimersByTime(1000);

    expect(images).toHaveLength(3);
    expect(snapshots.ImageBuffer).toBe(images[2].src);
    expect(images[2].src).toMatch(/\?a=1&n=\d/);
    expect(parent.Options.onReadyState).toHaveBeenCalledOnce();
    expect(parent.Options.onGetImageState).toHaveBeenCalledOnce();
  });

  it("saves a picture under its time, and no refusal", async () => {
    // Months count from 0, so this is 2 March at 09:05:03, which the file name shows with padded
    // digits.
    vi.useFakeTimers({ now: new Date(2024, 2, 2, 9, 5, 3) });
    const logged = vi.spyOn(console, "error").mockImplementation(() => {});
    const click = vi.spyOn(HTMLAnchorElement.prototype, "click").mockImplementation(() => {});
    vi.stubGlobal(
      "fetch",
      vi
        .fn()
        .mockResolvedValueOnce({ ok: true, arrayBuffer: () => new ArrayBuffer(1) })
        .mockResolvedValue({ ok: false }),
    );
    await create().GetSnapshot();
    await create().GetSnapshot();
    // The contexts are the anchors that were clicked. Exactly one means that the refused second
    // answer saved no file.
    expect(click.mock.contexts).toMatchObject([{ download: "Snapshot_20240302_090503.jpg" }]);
    // A single entry also shows that the successful save logged nothing.
    expect(logged.mock.calls).toEqual([["Error fetching image:", expect.any(Error)]]);
  });
});
