/*
 * Turns wheel steps and mouse drags into an `Area` that a host can draw with. Switching the zoom
 * on attaches the listeners and resets the area; a wheel step then resizes it around the pointer,
 * and a drag shifts it. Both end in `moveArea`, which enforces the bounds. The two modes run in
 * opposite directions: zooming in enlarges a viewport but shrinks a part of the source.
 */
import { type AddOnHost, canvasById, clamp, type Size, type ZoomArea } from "./AddOnHost";

const wholeArea = (Width: number, Height: number): ZoomArea => ({ Left: 0, Top: 0, Right: Width, Bottom: Height, Width, Height });

/**
 * Wheel zoom and drag panning. It only keeps `Area`; the host applies it.
 * @unlinked No screen turns this add-on on.
 */
export class DigitalZoom {
  State = false;
  /** In percent. */
  Factor = 100;
  /** In `Wasm` mode a viewport in canvas pixels, from the bottom left; else a part of the source, from the top left. */
  Area = wholeArea(0, 0);
  private ViewWidth = 0;
  private ViewHeight = 0;
  private isDragging = false;
  private dragStart = { x: 0, y: 0 };
  private listening?: AbortController;
  private readonly canvas: HTMLCanvasElement;

  constructor(private readonly options: { parent: AddOnHost; liveCanvasID: string; src: Size }) {
    this.canvas = canvasById(options.liveCanvasID);
    this.init();
  }

  init() {
    this.ViewWidth = this.canvas.width;
    this.ViewHeight = this.canvas.height;
    this.Factor = 100;
    const { width, height } = this.wholeSize();
    this.Area = wholeArea(width, height);
  }

  /**
   * Switching off leaves `Area` as it was, so a reader has to look at `State` first.
   */
  SetZoom(isOn: boolean) {
    this.State = isOn;
    if (!isOn) return this.UnRegisterEvent();
    this.RegisterEvent();
    this.init();
  }

  RegisterEvent() {
    // Drops earlier listeners first, since a second set would apply each wheel step twice. Move
    // and release are heard on the window, so a drag goes on outside the canvas.
    this.UnRegisterEvent();
    this.listening = new AbortController();
    const { signal } = this.listening;
    this.canvas.parentElement?.addEventListener("wheel", (event) => this.OnWheel(event), { signal, passive: false });
    this.canvas.parentElement?.addEventListener("mousedown", (event) => this.OnMouseDown(event), { signal });
    window.addEventListener("mousemove", (event) => this.OnMouseMove(event), { signal });
    window.addEventListener("mouseup", () => this.OnMouseUp(), { signal });
  }

  UnRegisterEvent() {
    this.listening?.abort();
    // No release will be heard from here on, so a drag under way has to end now.
    this.isDragging = false;
  }

  OnWheel(event: WheelEvent) {
    event.preventDefault();
    this.Factor = clamp(this.Factor + (event.deltaY > 0 ? -10 : 10), 100, 400);
    const { left, top } = this.canvas.getBoundingClientRect();
    const x = event.clientX - left;
    // A viewport is measured from the bottom, while the pointer is measured from the top.
    const y = this.isViewport() ? this.ViewHeight - (event.clientY - top) : event.clientY - top;

    const scale = this.isViewport() ? this.Factor / 100 : 100 / this.Factor;
    const { width, height } = this.wholeSize();
    const old = this.Area;
    this.Area = { ...old, Width: width * scale, Height: height * scale };
    // Shifts the area by the pointer's share of the change in size, so the point under it stays
    // put. From 100 to 110 percent on a 640 by 480 canvas the width becomes 704, and a pointer at
    // x 320 moves `Left` by 320 * (640 - 704) / 640 = -32.
    this.moveArea((x * (old.Width - this.Area.Width)) / this.ViewWidth, (y * (old.Height - this.Area.Height)) / this.ViewHeight);
  }

  OnMouseDown({ clientX, clientY }: MouseEvent) {
    this.isDragging = true;
    this.dragStart = { x: clientX, y: clientY };
  }

  OnMouseMove(event: MouseEvent) {
    if (!this.isDragging) return;
    event.preventDefault();
    const dx = event.clientX - this.dragStart.x;
    const dy = event.clientY - this.dragStart.y;
    this.dragStart = { x: event.clientX, y: event.clientY };
    // A viewport follows the pointer, and a part of the source moves against it. The vertical sign
    // is the same for both, because a viewport's `Top` counts upwards.
    this.moveArea(this.isViewport() ? dx : -dx, -dy);
  }

  OnMouseUp() {
    this.isDragging = false;
  }

  private isViewport() {
    const { PlayerMode, Mode } = this.options.parent;
    return PlayerMode === Mode.Wasm;
  }

  private wholeSize() {
    return this.isViewport() ? { width: this.ViewWidth, height: this.ViewHeight } : this.options.src;
  }

  /** A viewport keeps covering the canvas, and a part of the source stays inside it. */
  private moveArea(dx: number, dy: number) {
    const { width, height } = this.wholeSize();
    const { Left, Top, Width, Height } = this.Area;
    // The room is negative for a viewport and positive for a part of the source. A width of 704
    // over 640 allows -64 to 0, and 640 out of 1280 allows 0 to 640.
    const within = (value: number, room: number) => clamp(value, Math.min(room, 0), Math.max(room, 0));
    this.Area = { ...this.Area, Left: within(Left + dx, width - Width), Top: within(Top + dy, height - Height) };
  }
}
