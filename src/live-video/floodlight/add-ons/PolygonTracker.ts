/*
 * Keeps a list of corners and redraws the whole region from it after each change. A press either
 * grips a corner or adds one, a move drags the gripped corner or previews the next edge, and a
 * release lets go. `closePath` ends the drawing and paints the filled shape, whether it is reached
 * by a press, a right click or `Paint`. Callers can also set the corners from outside, and
 * `UpdateArea` does so and paints in one call.
 */
import { type AddOnHost, canvasById, clamp, type Size } from "./AddOnHost";

/** In pixels of the canvas, from its top left corner. */
type Point = { x: number; y: number };
type PointerInput = MouseEvent | TouchEvent;
type Options = { parent: AddOnHost; regionCanvasID: string; regionDraggable: boolean; view: Size };

const INK = "rgb(61, 5, 69)";
const MIN_POINTS = 3;
const MAX_POINTS = 7;
const GRIP_RADIUS = 7;

/**
 * Shows a detection region and, where it is editable, lets the user draw it and move its corners.
 * @unlinked No screen turns this add-on on.
 */
export class PolygonTracker {
  readonly Draggable: boolean;
  readonly BorderColor: string;
  readonly FillColor: string;
  Visible = true;
  isDrawing = false;
  private points: Point[] = [];
  private isDragging = false;
  /**
   * Is -1 while no corner is held, the same value `findIndex` gives for a miss.
   */
  private selectedPointIndex = -1;
  private listening?: AbortController;
  private readonly canvas: HTMLCanvasElement;
  private readonly pen: CanvasRenderingContext2D;

  constructor(private readonly options: Options) {
    this.Draggable = options.regionDraggable;
    this.BorderColor = this.Draggable ? INK : "rgb(255, 0, 0)";
    this.FillColor = this.Draggable ? "rgba(123, 97, 224, 0.5)" : "rgba(255, 111, 104, 0.2)";
    this.canvas = canvasById(options.regionCanvasID);
    this.pen = this.canvas.getContext("2d") as CanvasRenderingContext2D;
    this.init();
  }

  init() {
    this.pen.lineWidth = 1;
    Object.assign(this.canvas.style, { position: "absolute", top: "0", left: "0", zIndex: "9999" });
    this.UnRegisterEvent();
    // A fixed region is painted but hears no input.
    if (!this.Draggable) return;

    this.listening = new AbortController();
    // The handlers call `preventDefault`, which a passive listener would ignore.
    const options = { signal: this.listening.signal, passive: false };
    for (const name of ["mousedown", "touchstart"] as const)
      this.canvas.addEventListener(name, (event) => this.OnMouseDown(event), options);
    // Heard on the window, so that a drag goes on past the edge of the canvas.
    for (const name of ["mousemove", "touchmove"] as const) window.addEventListener(name, (event) => this.OnMouseMove(event), options);
    for (const name of ["mouseup", "touchend"] as const) window.addEventListener(name, () => this.OnMouseUp(), options);
    window.addEventListener("contextmenu", (event) => this.OnContextMenu(event), options);
  }

  UnRegisterEvent() {
    this.listening?.abort();
  }

  /** Measured from the canvas, wherever the event was aimed. */
  GetPoint(event: PointerInput): Point {
    const { left, top } = this.canvas.getBoundingClientRect();
    if (!("changedTouches" in event)) return { x: event.clientX - left, y: event.clientY - top };
    const { clientX, clientY } = event.changedTouches[0];
    return { x: Math.trunc(clientX - left), y: Math.trunc(clientY - top) };
  }

  isPointInCircle(point: Point, centre: Point) {
    return Math.hypot(point.x - centre.x, point.y - centre.y) <= GRIP_RADIUS;
  }

  OnMouseDown(event: PointerInput) {
    // A touch would be followed by a made-up press of the mouse.
    if ("changedTouches" in event) event.preventDefault();
    else if (event.button !== 0) return;

    const point = this.GetPoint(event);
    const [first] = this.points;
    const canClose = this.isDrawing && this.points.length >= MIN_POINTS;
    // Tested before the corners are, since a press on the first one would otherwise grip it and
    // leave the region open. With the first corner at (100, 100), a press at (104, 106) closes the
    // region; one at (106, 106) is 6 pixels off sideways and adds a corner.
    if (canClose && Math.abs(point.x - first.x) <= 5 && Math.abs(point.y - first.y) <= 7) return this.closePath();

    this.selectedPointIndex = this.points.findIndex((vertex) => this.isPointInCircle(point, vertex));
    this.isDragging = this.selectedPointIndex >= 0;
    if (!this.isDragging) {
      // Outside a drawing, a press away from the corners discards the old region and starts a new
      // one with this point.
      this.points = this.isDrawing ? [...this.points, point] : [point];
      this.isDrawing = true;
    }
    this.drawOpenRegion();
    // A press on a corner of a finished region gets its fill back here, and the seventh corner
    // closes a drawing by itself.
    if (!this.isDrawing || this.points.length >= MAX_POINTS) this.closePath();
  }

  OnMouseMove(event: PointerInput) {
    const pointer = this.GetPoint(event);
    const isOverVertex = this.points.some((vertex) => this.isPointInCircle(pointer, vertex));
    this.canvas.style.cursor = isOverVertex && !this.isDrawing ? "move" : "pointer";

    // A corner cannot leave the canvas: on 640 by 480, a pointer at (900, -5) gives (640, 0).
    const point = { x: clamp(pointer.x, 0, this.canvas.width), y: clamp(pointer.y, 0, this.canvas.height) };
    if (this.isDragging) this.points[this.selectedPointIndex] = point;
    this.drawOpenRegion();
    // The dashed preview runs from the last corner to the pointer. It has to follow
    // `drawOpenRegion`, which clears the canvas.
    if (this.isDrawing) this.stroke([...this.points.slice(-1), point], INK, [5, 3]);
    else if (this.points.length >= MIN_POINTS) this.closePath();
  }

  OnMouseUp() {
    this.isDragging = false;
    this.selectedPointIndex = -1;
  }

  OnContextMenu(event: Event) {
    event.preventDefault();
    // With too few corners the drawing stops, but its points stay until a press away from them
    // starts anew.
    if (this.points.length < MIN_POINTS) this.isDrawing = false;
    else this.closePath();
  }

  SetPoints(points: Point[]) {
    // Copies the list, so adding or dragging corners does not alter the caller's array. Nothing is
    // redrawn until `Paint`.
    this.points = [...points];
  }

  GetPoints() {
    return [...this.points];
  }

  SetVisible(isVisible: boolean) {
    this.Visible = isVisible;
  }

  UpdateArea(isVisible: boolean, points: Point[]) {
    this.SetVisible(isVisible);
    this.SetPoints(points);
    this.Paint();
  }

  /** After full screen has been entered or left. */
  UpdateFullScreenArea() {
    const { parent, view } = this.options;
    // `State` must already hold the new situation when this runs. With a view of 640 by 480 and a
    // screen of 1280 by 1440, entering takes (10, 10) to (20, 30), and leaving takes it back.
    const [from, to] = parent.FullScreenObj?.State ? [view, screen] : [screen, view];
    this.points = this.points.map(({ x, y }) => ({ x: (x * to.width) / from.width, y: (y * to.height) / from.height }));
    this.Paint();
  }

  Paint() {
    // Needed although `closePath` clears too: that method does nothing for an empty list, and a
    // hidden region never reaches it.
    this.ClearAllRegion();
    if (this.Visible) this.closePath();
  }

  /** Clears the drawing; the points stay. */
  ClearAllRegion() {
    const { parent, view } = this.options;
    const { width, height } = parent.Options.fullScreen && parent.FullScreenObj?.State ? screen : view;
    this.pen.clearRect(0, 0, width, height);
  }

  drawPolygon() {
    if (this.points.length >= 2) this.stroke(this.points, INK);
  }

  drawCircles() {
    const { pen } = this;
    pen.strokeStyle = INK;
    pen.fillStyle = INK;
    // With a single corner `drawPolygon` strokes nothing, so the dashes of the last preview would
    // still be set.
    pen.setLineDash([]);
    for (const { x, y } of this.points) {
      pen.beginPath();
      pen.arc(x, y, 6, 0, 2 * Math.PI);
      pen.stroke();
      pen.beginPath();
      pen.arc(x, y, 3, 0, 2 * Math.PI);
      pen.fill();
    }
  }

  closePath() {
    if (this.points.length === 0) return;
    this.isDrawing = false;
    this.ClearAllRegion();
    this.drawPolygon();
    // Repeats the first corner to draw the closing edge. The path stays current after the stroke,
    // and `fill` below uses it.
    this.stroke([...this.points, this.points[0]], this.BorderColor);
    this.pen.fillStyle = this.FillColor;
    this.pen.fill();
    if (this.Draggable) this.drawCircles();
  }

  private drawOpenRegion() {
    this.ClearAllRegion();
    this.drawPolygon();
    if (this.Draggable) this.drawCircles();
  }

  private stroke(points: Point[], colour: string, dashes: number[] = []) {
    const { pen } = this;
    pen.strokeStyle = colour;
    pen.setLineDash(dashes);
    pen.beginPath();
    // On an empty path the first `lineTo` only sets the starting point, so no `moveTo` is needed.
    for (const { x, y } of points) pen.lineTo(x, y);
    pen.stroke();
  }
}
