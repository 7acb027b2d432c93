import dayjs from "dayjs";
import { saveFile } from "~/services/phone/saveFile";
import { type AddOnHost, canvasById } from "./AddOnHost";

type Options = {
  parent: AddOnHost;
  canvasID: string;
  /** The address of the camera's JPEG snapshot, with a query. */
  path: string;
  /** Milliseconds between two pictures. */
  interval: number;
};

const READY_DELAY_MS = 50;

/**
 * A live view made of snapshots, each fetched when the last one has come.
 * @unlinked No screen turns this add-on on.
 */
export class SnapshotView {
  readonly State = { Ready: 0, Stop: 1, Start: 2 } as const;
  /** The address of the last picture drawn. */
  ImageBuffer = "";
  private NowStatus: number = this.State.Ready;
  private IsGetImage = false;
  /** Only the latest fetch goes on, so that a quick `Stop` and `Start` leave one loop. */
  private latestImage?: HTMLImageElement;
  private nextFetch?: ReturnType<typeof setTimeout>;
  private readonly canvas: HTMLCanvasElement;

  constructor(private readonly options: Options) {
    this.canvas = canvasById(options.canvasID);
    this.init();
  }

  init() {
    const { parent } = this.options;
    this.SetStatus(this.State.Ready);
    parent.InitState[parent.Mode.Snapshot] = true;
    if (parent.PlayerMode === parent.Mode.Snapshot) setTimeout(() => parent.Options.onReadyState?.(), READY_DELAY_MS);
  }

  Start() {
    this.SetStatus(this.State.Start);
    this.options.parent.ShowConnect();
    this.UpdateSnapshot();
  }

  Stop() {
    this.SetStatus(this.State.Stop);
    clearTimeout(this.nextFetch);
  }

  UpdateSnapshot() {
    clearTimeout(this.nextFetch);
    const image = new Image();
    this.latestImage = image;
    const isWanted = () => this.NowStatus === this.State.Start && this.latestImage === image;
    const fetchNext = () => {
      if (isWanted()) this.nextFetch = setTimeout(() => this.UpdateSnapshot(), this.options.interval);
    };

    image.onerror = fetchNext;
    image.onload = () => {
      if (!this.IsGetImage) this.options.parent.Options.onGetImageState?.();
      this.IsGetImage = true;
      if (isWanted()) this.draw(image);
      fetchNext();
    };
    image.src = `${this.options.path}&n=${Math.random()}`;
  }

  SetStatus(status: number) {
    this.NowStatus = status;
  }

  GetStatus() {
    return this.NowStatus;
  }

  /** Saves a fresh snapshot as a file. */
  async GetSnapshot() {
    try {
      const response = await fetch(this.options.path, { cache: "no-store" });
      if (!response.ok) throw new Error(`The camera answered ${response.status}.`);
      const bytes = new Uint8Array(await response.arrayBuffer());
      const isSaved = await saveFile(`Snapshot_${dayjs().format("YYYYMMDD_HHmmss")}.jpg`, bytes, "image/jpeg");
      if (!isSaved) throw new Error("The file could not be saved.");
    } catch (error) {
      console.error("Error fetching image:", error);
    }
  }

  /** Has nothing to do: the zoom is read from the host for every picture. */
  SetZoom(_left: number, _top: number, _width: number, _height: number) {}

  private draw(image: HTMLImageElement) {
    const { ZoomObj } = this.options.parent;
    const { width, height } = this.canvas;
    const pen = this.canvas.getContext("2d");
    if (ZoomObj?.State) {
      const { Left, Top, Width, Height } = ZoomObj.Area;
      pen?.drawImage(image, Left, Top, Width, Height, 0, 0, width, height);
    } else {
      pen?.drawImage(image, 0, 0, width, height);
    }
    this.ImageBuffer = image.src;
  }
}
