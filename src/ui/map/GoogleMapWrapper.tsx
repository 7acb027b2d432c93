import Box from "@mui/material/Box";
import { type SxProps, type Theme, useTheme } from "@mui/material/styles";
import Typography from "@mui/material/Typography";
import type { Map as MapView } from "maplibre-gl";
import { type ReactNode, useEffect, useEffectEvent, useMemo, useReducer, useRef, useState } from "react";
import { ReadFailure } from "../feedback/ReadFailure";
import { sxList } from "../theme/sxList";
import { MapContext, type MapPosition } from "./MapContext";
import { canDrawMaps, type MapOptions, openMap } from "./openMap";

type Props = {
  center?: MapPosition;
  zoom?: number;
  /** Win over `center`, `zoom`, the style of the settings and the theme's colour scheme. */
  mapOptions?: MapOptions;
  sx?: SxProps<Theme>;
  /** Drawn instead where no map can be. */
  fallback?: ReactNode;
  /** Drawn once the map exists; they find it with `useMapContext`. */
  children?: ReactNode;
};

/** The library draws its buttons as dark pictures on white. */
const controlsLook = ({ palette }: Theme) => ({
  "&& .maplibregl-ctrl-group, && .maplibregl-ctrl-attrib": { bgcolor: "background.paper" },
  "& .maplibregl-ctrl-group button + button": { borderColor: "divider" },
  "&& .maplibregl-ctrl-attrib, && .maplibregl-ctrl-attrib a": { color: "text.primary" },
  "& .maplibregl-ctrl-icon, & .maplibregl-ctrl-attrib-button": { filter: palette.mode === "dark" ? "invert(1)" : "none" },
});

/**
 * One map that fills its parent. Centre, zoom, options and colour scheme count when it is created; later the children move it.
 */
export function GoogleMapWrapper({ center = { lat: 0, lng: 0 }, zoom = 10, mapOptions, sx, fallback, children }: Props) {
  const { palette, transitions } = useTheme();
  const container = useRef<HTMLDivElement>(null);
  const [map, setMap] = useState<MapView | null | "loading" | "lost">(() => (canDrawMaps() ? "loading" : null));
  const context = useMemo(() => (map && typeof map === "object" ? { map, isLoaded: true } : null), [map]);

  const open = useEffectEvent((element: HTMLElement) =>
    openMap(element, { center, zoom, colorScheme: palette.mode === "dark" ? "DARK" : "LIGHT", ...mapOptions }, setMap),
  );
  const [attempt, tryAgain] = useReducer((count: number) => count + 1, 0);
  // biome-ignore lint/correctness/useExhaustiveDependencies: each `attempt` opens the map anew
  useEffect(() => (container.current ? open(container.current) : undefined), [attempt]);

  function reload() {
    setMap("loading");
    tryAgain();
  }

  if (map === "lost" && fallback) return <ReadFailure text="The map could not be loaded." onReload={reload} />;
  if (!map || map === "lost") return fallback;
  const transition = transitions.create(["opacity", "scale", "visibility"], {
    duration: transitions.duration.short,
    easing: transitions.easing.easeOut,
  });
  return (
    <Box
      sx={[{ position: "relative", isolation: "isolate", width: "100%", height: "100%", overflow: "hidden" }, controlsLook, ...sxList(sx)]}
    >
      {/* The library adds classes to its element, so that one must keep its own. */}
      <Box sx={{ height: "100%", scale: context ? "1" : "0.98", transition }}>
        <div ref={container} style={{ height: "100%" }} />
      </Box>
      <Typography
        color="textSecondary"
        sx={[
          { position: "absolute", inset: 0, display: "grid", placeContent: "center", fontSize: "0.875rem", transition },
          context && { opacity: 0, visibility: "hidden" },
        ]}
      >
        Loading map...
      </Typography>
      {context && <MapContext value={context}>{children}</MapContext>}
    </Box>
  );
}
