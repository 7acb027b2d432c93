import Close from "@mui/icons-material/Close";
import GlobalStyles from "@mui/material/GlobalStyles";
import IconButton from "@mui/material/IconButton";
import Paper from "@mui/material/Paper";
import type { Theme } from "@mui/material/styles";
import type { Popup } from "maplibre-gl";
import { type ReactNode, useEffect, useEffectEvent, useState } from "react";
import { createPortal } from "react-dom";
import { type MapPosition, useMapContext } from "./MapContext";

type Props = {
  id?: string;
  /** Its accessible name. */
  label: string;
  position: MapPosition;
  /** Pixels between the position and the window's tip. */
  lift?: number;
  /** Asked for by its button, by Escape and by a click on the bare map. */
  onClose: () => void;
  children: ReactNode;
};

/** What the window keeps clear of the map's edges; at the top stand the controls that screens lay over a map. */
const CLEARANCE = { top: 70, right: 10, bottom: 10, left: 10 };

const frameLook = ({ palette }: Theme) => ({
  ".maplibregl-popup.info-window": {
    zIndex: 2,
    filter: "drop-shadow(0 1px 4px rgb(0 0 0 / 40%))",
    "& .maplibregl-popup-content": { padding: 0, background: "none", boxShadow: "none" },
    "& .maplibregl-popup-tip": { borderTopColor: palette.popover.background },
  },
});

/** A window above a point of the map, which moves to make room for it. It takes the focus, and gives it back when it closes. */
export function MapInfoWindow({ id, label, position: { lat, lng }, lift = 0, onClose, children }: Props) {
  const { map } = useMapContext();
  const [holder] = useState(() => document.createElement("div"));
  const close = useEffectEvent(onClose);

  useEffect(() => {
    if (!map) return;
    const opener = document.activeElement;
    let popup: Popup | undefined;
    let isOver = false;

    import("./mapLibrary").then(({ mapLibrary }) => {
      if (isOver) return;
      const behavior = { closeButton: false, closeOnClick: false, focusAfterOpen: false };
      popup = new mapLibrary.Popup({ ...behavior, className: "info-window", anchor: "bottom", offset: [0, -lift], maxWidth: "none" });
      popup.setLngLat({ lat, lng }).setDOMContent(holder).addTo(map);
      map.panBy(overhang(holder, map.getContainer()));
      holder.querySelector<HTMLElement>("a, button")?.focus({ preventScroll: true });
    });
    // The map also hears the clicks on its markers.
    const clicks = map.on("click", ({ originalEvent }) => originalEvent.target === map.getCanvas() && close());

    return () => {
      isOver = true;
      clicks.unsubscribe();
      popup?.remove();
      if (document.activeElement === document.body && opener instanceof HTMLElement) opener.focus({ preventScroll: true });
    };
  }, [map, holder, lat, lng, lift]);

  return createPortal(
    <Paper
      id={id}
      role="dialog"
      aria-label={label}
      sx={{ position: "relative", overflow: "hidden", bgcolor: "popover.background", typography: "body2" }}
      onKeyDown={({ key }) => key === "Escape" && onClose()}
    >
      <GlobalStyles styles={frameLook} />
      {children}
      <IconButton size="small" aria-label="Close" onClick={onClose} sx={{ position: "absolute", zIndex: 1, top: 2, right: 2 }}>
        <Close fontSize="small" />
      </IconButton>
    </Paper>,
    holder,
  );
}

/** How far, to the right and down, the view must move to show all of the element. */
function overhang(element: HTMLElement, frame: HTMLElement): [number, number] {
  const [inner, outer] = [element, frame].map((box) => box.getBoundingClientRect());
  return [
    Math.min(0, inner.left - outer.left - CLEARANCE.left) + Math.max(0, inner.right - outer.right + CLEARANCE.right),
    Math.min(0, inner.top - outer.top - CLEARANCE.top) + Math.max(0, inner.bottom - outer.bottom + CLEARANCE.bottom),
  ];
}
