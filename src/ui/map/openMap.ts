import type { MapOptions as LibraryOptions, Map as MapView } from "maplibre-gl";
import { getEnvironmentValue } from "~/services/environment";
import { fetchCode } from "~/services/missingFiles";

export type MapOptions = Partial<Omit<LibraryOptions, "container">> & { colorScheme?: "DARK" | "LIGHT" };

type MapSetup = MapOptions & { colorScheme: "DARK" | "LIGHT" };

/** Whether a map can be drawn at all: it needs a style in the settings, and WebGL. */
export function canDrawMaps(): boolean {
  return Boolean(getEnvironmentValue("MAP_STYLE_URL") && getEnvironmentValue("MAP_STYLE_ID")) && "WebGL2RenderingContext" in window;
}

function styleAddress(colorScheme: string) {
  const address = new URL(`${getEnvironmentValue("MAP_STYLE_URL")}/${getEnvironmentValue("MAP_STYLE_ID")}`, document.baseURI);
  address.searchParams.set("colorScheme", colorScheme);
  return address.href;
}

/** Draws a map into `container` and answers the way to remove it. `onSettled` hears null when the graphics fail, "lost" without the library. */
export function openMap(container: HTMLElement, { colorScheme, ...options }: MapSetup, onSettled: (map: MapView | null | "lost") => void) {
  let map: MapView | undefined;
  let isClosed = false;

  fetchCode(() => import("./mapLibrary"))
    .then(
      ({ mapLibrary: { MapView, NavigationControl } }) => {
        if (isClosed) return;
        // A map is one part of a page: the plain wheel and one finger keep scrolling the page.
        map = new MapView({ container, style: styleAddress(colorScheme), cooperativeGestures: true, dragRotate: false, ...options });
        map.addControl(new NavigationControl({ showCompass: false }), "bottom-right");
        onSettled(map);
      },
      () => isClosed || onSettled("lost"),
    )
    .catch(() => isClosed || onSettled(null));

  return () => {
    isClosed = true;
    map?.remove();
  };
}
