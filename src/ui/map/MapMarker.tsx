/*
 * Puts a marker on the map from the context, drawing any React content through a portal into the
 * element that the marker uses. A change to its position, title or look removes the marker and
 * builds a new one.
 */
import type { Marker } from "maplibre-gl";
import { type ReactNode, useEffect, useEffectEvent, useState } from "react";
import { createPortal } from "react-dom";
import { colors } from "../theme/ThemeTokens";
import { type MapPosition, useMapContext } from "./MapContext";

type Props = {
  position: MapPosition;
  title: string;
  /** Drawn in place of the pin. */
  content?: ReactNode;
  onClick?: () => void;
  draggable?: boolean;
  zIndex?: number;
};

export function MapMarker({ position: { lat, lng }, title, content, onClick, draggable = false, zIndex = 0 }: Props) {
  const { map } = useMapContext();
  const [contentHolder] = useState(() => document.createElement("div"));
  const hasContent = Boolean(content);
  const isButton = Boolean(onClick);
  // Calls the newest `onClick`; only its coming or going rebuilds the marker.
  const click = useEffectEvent(() => onClick?.());

  useEffect(() => {
    if (!map) return;
    const removal = new AbortController();
    const { signal } = removal;
    let marker: Marker | undefined;

    import("./mapLibrary")
      .then(({ mapLibrary }) => {
        // The cleanup may have run while the library was loading; a marker added now would never
        // be removed.
        if (signal.aborted) return;
        marker = new mapLibrary.Marker({ draggable, ...(hasContent ? { element: contentHolder } : { color: colors.accent.danger }) });
        const element = marker.setLngLat({ lat, lng }).addTo(map).getElement();
        Object.assign(element, { title, ariaLabel: title, role: isButton ? "button" : "img", tabIndex: isButton ? 0 : -1 });
        Object.assign(element.style, { zIndex, cursor: isButton ? "pointer" : "" });
        element.addEventListener("click", () => click(), { signal });
        element.addEventListener("keydown", pressWithKey, { signal });
      })
      // A map without its marker is no reason to fail the page.
      .catch(() => {});

    return () => {
      // `contentHolder` outlives the marker, so listeners left on it would answer one click twice
      // after a rebuild.
      removal.abort();
      marker?.remove();
    };
  }, [map, lat, lng, title, hasContent, contentHolder, isButton, draggable, zIndex]);

  return createPortal(content, contentHolder);
}

function pressWithKey(event: KeyboardEvent) {
  // Keys pressed on a control inside the content are left to that control.
  if (event.target !== event.currentTarget || !["Enter", " "].includes(event.key)) return;
  // Space would otherwise scroll the page.
  event.preventDefault();
  if (event.target instanceof HTMLElement) event.target.click();
}
