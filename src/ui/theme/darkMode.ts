import { DARK_BACKGROUND, ThemeMode } from "./palette";

export const DARK_THEME_KEY = "darkTheme";

/** The stored choice, else the system's preference. */
export function preferredThemeMode(): ThemeMode {
  const stored = localStorage.getItem(DARK_THEME_KEY);
  const isDark = stored === "true" || (stored !== "false" && window.matchMedia?.("(prefers-color-scheme: dark)").matches);
  return isDark ? ThemeMode.Dark : ThemeMode.Light;
}

/** The older components and the page behind everything follow the body's class, not the theme. */
export function paintPage(isDark: boolean) {
  document.body.classList.toggle("darkMode", isDark);
  document.body.style.background = isDark ? DARK_BACKGROUND : "";
}

export function useDarkModeClass(): [isDark: boolean] {
  return [document.body?.classList.contains("darkMode") ?? false];
}
