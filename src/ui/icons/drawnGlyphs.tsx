// What the installed icon set lacks, on its 24-unit grid. A stroke without length ("h0") is a dot.

function drawing(outline: string, solid?: string) {
  // Each call builds one component as the module loads. Calling `drawing` during a render would
  // give a new component type each time and make React remount the SVG.
  return () => (
    <svg viewBox="0 0 24 24" aria-hidden="true">
      <path d={outline} fill="none" stroke="currentColor" strokeWidth={1.8} strokeLinecap="round" strokeLinejoin="round" />
      {solid && <path d={solid} fill="currentColor" />}
    </svg>
  );
}

/**
 * These outlines are shared beginnings of paths. What is appended to them starts with an absolute
 * "M", so it doesn't depend on where the outline's pen stopped.
 */
const PERSON = "M10 5a3 3 0 1 0 0 6 3 3 0 0 0 0-6M11 19H3v-1c0-2.5 4-4 8-4";
const LOW_CASE = "M2 12h20v7H2z";
const RACK_CASE = "M2 7h20v10H2z";
const SIGNAL_FAN = "M12 20 2 8a15 15 0 0 1 20 0z";
const SOCKET = "M3 4h18v12h-4v4H7v-4H3z";
const OUTLET_FACE = "M7 3.5h10a10 10 0 0 1 0 17H7a10 10 0 0 1 0-17M15 8v3";
const GROUND_PIN = "M10 17.5V16a2 2 0 0 1 4 0v1.5z";

export const cloudAdd = drawing("M6.5 19a4.7 4.7 0 0 1-.5-9.4 6.3 6.3 0 0 1 12.3 1.4 4 4 0 0 1-.3 8zM12 10v6M9 13h6");
export const pulse = drawing("M2 12h4l3-7 5 14 3-7h5");
/**
 * The star is a second, filled path, while the person stays an outline.
 */
export const personWithStar = drawing(PERSON, "m18 11 1.5 3.5 3.7.3-2.8 2.5.8 3.7-3.2-2-3.2 2 .8-3.7-2.8-2.5 3.7-.3z");
export const personSharedOut = drawing(`${PERSON}M14 17h8m-3-3 3 3-3 3`);
export const personSharedIn = drawing(`${PERSON}M22 17h-8m3-3-3 3 3 3`);

export const device = drawing(`${LOW_CASE}M2 12l3-6h14l3 6M6 15.5h0m3 0h0`);
/**
 * The lid stops at x 12 instead of running on to 19, which leaves the upper right corner free for
 * the plus.
 */
export const devicePlus = drawing(`${LOW_CASE}M2 12l3-6h7M6 15.5h0m3 0h0M19 3v6m-3-3h6`);
export const hub = drawing("M5 4h14v9H5zM9 8.5h0m3 0h3M12 13v8m-8 0v-4h16v4");
export const networkSwitch = drawing(RACK_CASE, "M4.5 10.5h3v3h-3zm4 0h3v3h-3zm4 0h3v3h-3zm4 0h3v3h-3z");
export const accessPoint = drawing("M3 15h18c0 3-3 5-9 5s-9-2-9-5M9 11a4.5 4.5 0 0 1 6 0M6 7.5a9 9 0 0 1 12 0");
export const fullSignal = drawing(SIGNAL_FAN, SIGNAL_FAN);
/**
 * All three signal glyphs share the fan and its tip at 12,20; only the filled part differs. Here
 * it reaches up to 11.6, in the weak one to 15, and in the full one it is the whole fan.
 */
export const fairSignal = drawing(SIGNAL_FAN, "m12 20-7-8.4a10.5 10.5 0 0 1 14 0z");
export const weakSignal = drawing(SIGNAL_FAN, "m12 20-4.2-5a6.3 6.3 0 0 1 8.4 0z");
export const portEmpty = drawing(`${SOCKET}M7.5 4v4m3-4v4m3-4v4m3-4v4`);
export const portConnected = drawing(SOCKET, "M6 7h12v6h-4v4h-4v-4H6z");
export const portPowered = drawing(SOCKET, "m13.5 6-5 7h3l-1 5 5-7h-3z");
export const transceiverCage = drawing("M2 6h20v12H2z", "M5 9h6v6H5zm8 0h6v6h-6z");

export const outlet = drawing(`${OUTLET_FACE}M9 7.5v4`, GROUND_PIN);
/**
 * From the slot's lower end at 9,11.5 the pen goes back up 2 and draws left to 6.5, making the
 * sideways T.
 */
export const outlet20A = drawing(`${OUTLET_FACE}M9 7.5v4m0-2H6.5`, GROUND_PIN);
export const outletC13 = drawing("M2 19v-9l5-5h10l5 5v9zM7 12v3.5m5-6.5v3.5m5-.5v3.5");
export const powerStrip = drawing(`${RACK_CASE}M6.5 10.5v3m3-3v3m5-3v3m3-3v3`);
/**
 * After "z" the pen is back at 2,6, so the relative move "m20 4" puts the terminal at 22,10, clear
 * of the case that ends at 19.
 */
export const batteryUnit = drawing("M2 6h17v12H2zm20 4v4", "m11.5 8-4 4.7h2.7L9.5 16l4-4.7h-2.7z");

export const amplifier = drawing(`${RACK_CASE}M5 17v2m14-2v2M6 12h4`, "M16.5 9.5a2.5 2.5 0 1 0 0 5 2.5 2.5 0 0 0 0-5");
export const camera = drawing("m5 4 16 5-4 5.5L3.3 10zM9 12l-1.5 5H3m0-2v5m17-6 1.5-2");
export const recorder = drawing(`${RACK_CASE}M14 12h0m4 0h0`, "m6 9.5 4.5 2.5L6 14.5z");
export const touchPanel = drawing("M3 10.5 12 3l9 7.5V21H3zM12 10v3.5m-2.7-1.7a3.7 3.7 0 1 0 5.4 0");
