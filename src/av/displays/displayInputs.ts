/** In the order in which they are shown, by the key under which the service keeps their names. */
export const DISPLAY_INPUTS = [
  { id: "hdmi1", type: "HDMI 1" },
  { id: "hdmi2", type: "HDMI 2" },
  { id: "hdmi3", type: "HDMI 3" },
  { id: "dtv", type: "DTV" },
  { id: "atv", type: "ATV" },
  { id: "cadtv", type: "CADTV" },
] as const;
