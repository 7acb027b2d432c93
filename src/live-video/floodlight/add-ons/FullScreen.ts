import { type AddOnHost, canvasById, type Size } from "./AddOnHost";

type Options = {
  parent: AddOnHost;
  liveCanvasID: string;
  regionCanvasID: string;
  detectCanvasID: string;
  /** The size of the canvases outside full screen. */
  view: Size;
};

/**
 * A double click shows the live canvas's container full screen, and another ends that.
 * @unlinked No screen turns this add-on on.
 */
export class FullScreen {
  State = false;
  private listening?: AbortController;

  constructor(private readonly options: Options) {
    this.init();
  }

  init() {
    this.UnRegisterEvent();
    this.listening = new AbortController();
    const { signal } = this.listening;
    this.container()?.addEventListener("dblclick", () => this.FullScreenEvent(), { signal });
    document.addEventListener("fullscreenchange", () => this.ToggleFullScreenEvent(), { signal });
  }

  /** Asks for the change. Phones may lack both calls, and any browser may refuse. */
  FullScreenEvent() {
    const request = this.State ? document.exitFullscreen?.() : this.container()?.requestFullscreen?.();
    request?.catch(() => {});
  }

  /** Follows the change. */
  ToggleFullScreenEvent() {
    const { parent } = this.options;
    this.State = Boolean(document.fullscreenElement);
    this.ResizeCanvas();
    parent.RegionObj?.UpdateFullScreenArea();

    const viewer = parent.Viewer[parent.PlayerMode];
    if (viewer.GetStatus() === viewer.State.Stop) parent.ShowOffline();
    else if (viewer.GetStatus() === viewer.State.Connecting) parent.ShowConnect();
  }

  ResizeCanvas() {
    const { parent, liveCanvasID, regionCanvasID, detectCanvasID, view } = this.options;
    const { width, height } = this.State ? screen : view;
    const resize = (id: string) => Object.assign(canvasById(id), { width, height });
    resize(liveCanvasID);
    if (parent.LayerState[parent.Layer.Region]) resize(regionCanvasID);
    if (parent.LayerState[parent.Layer.Detect]) resize(detectCanvasID);
  }

  UnRegisterEvent() {
    this.listening?.abort();
  }

  private container() {
    return canvasById(this.options.liveCanvasID).parentElement;
  }
}
