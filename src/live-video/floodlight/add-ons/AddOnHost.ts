export type Size = { width: number; height: number };

export type ZoomArea = Record<"Left" | "Top" | "Right" | "Bottom" | "Width" | "Height", number>;

/** What the add-ons expect of the page that owns them. */
export type AddOnHost = {
  /** The active display: one of `Mode`. */
  PlayerMode: number;
  Mode: { Wasm: number; Snapshot: number };
  /** By mode. */
  Viewer: Record<number, { GetStatus(): number; State: { Stop: number; Connecting?: number } }>;
  /** By mode: whether that display has been set up. */
  InitState: Record<number, boolean>;
  Layer: { Region: number; Detect: number };
  /** By layer: whether it is on. */
  LayerState: Record<number, boolean>;
  Options: { fullScreen?: boolean; onReadyState?(): void; onGetImageState?(): void };
  RegionObj?: { UpdateFullScreenArea(): void };
  ZoomObj?: { State: boolean; Area: ZoomArea };
  FullScreenObj?: { State: boolean };
  ShowOffline(): void;
  ShowConnect(): void;
};

export const canvasById = (id: string) => document.getElementById(id) as HTMLCanvasElement;

export const clamp = (value: number, lowest: number, highest: number) => Math.min(Math.max(value, lowest), highest);
