import { Map as MapView, Marker, NavigationControl, Popup, setWorkerUrl } from "maplibre-gl";
import workerUrl from "maplibre-gl/dist/maplibre-gl-worker.mjs?worker&url";
import "maplibre-gl/dist/maplibre-gl.css";

// Unless the worker is named the map stays blank.
setWorkerUrl(new URL(workerUrl, document.baseURI).href);

/** Outweighs the rest of the application: import this file only with `import()`. */
export const mapLibrary = { MapView, Marker, NavigationControl, Popup };
