/*
 * Looks up the palette's mobile colour for a surface, paints the page body with it and then hands
 * it to the native status bar. In a plain browser it does nothing.
 */
import { getPlatform } from "~/services/phone/platform";
import { buildPalette, ThemeMode } from "./palette";

export const StatusBarSurface = { login: "login", paper: "paper" } as const;
export type StatusBarSurface = (typeof StatusBarSurface)[keyof typeof StatusBarSurface];

/** Colours the phone's status bar, and the safe areas around the page, like the surface below them. */
export async function setStatusBarStyle(surface: StatusBarSurface, isDark: boolean) {
  const { isAndroid, isIOS } = getPlatform();
  if (!isAndroid && !isIOS) return;
  const color = buildPalette(isDark ? ThemeMode.Dark : ThemeMode.Light).mobile[surface];
  document.body.style.backgroundColor = color;

  const { StatusBar, Style } = await import("@capacitor/status-bar");
  // With allSettled, a refusal of one call neither stops the other nor rejects the caller's
  // promise.
  await Promise.allSettled([
    isAndroid ? StatusBar.setBackgroundColor({ color }) : StatusBar.setOverlaysWebView({ overlay: true }),
    StatusBar.setStyle({ style: isDark ? Style.Dark : Style.Light }),
  ]);
}
