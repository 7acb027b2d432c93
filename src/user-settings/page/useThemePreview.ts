/*
 * Switches the app between dark and light for a trial, without storing the choice until `keep` is
 * called. `preview` changes the status bar and the theme together, and both `restore` and leaving
 * the page go through it.
 */
import { useEffect, useEffectEvent } from "react";
import { DARK_THEME_KEY, preferredThemeMode } from "~/ui/theme/darkMode";
import { ThemeMode } from "~/ui/theme/palette";
import { StatusBarSurface, setStatusBarStyle } from "~/ui/theme/statusBar";
import { useDarkTheme } from "~/ui/theme/ThemeModeProvider";

const isDarkPreferred = () => preferredThemeMode() === ThemeMode.Dark;

/** Shows a theme at once, and the preferred one again when the page is left. */
export function useThemePreview() {
  const { isDarkMode: isDark, setIsDarkMode } = useDarkTheme();

  function preview(isChosenDark: boolean) {
    void setStatusBarStyle(StatusBarSurface.paper, isChosenDark);
    setIsDarkMode(isChosenDark);
  }

  const restore = () => preview(isDarkPreferred());
  // An effect event lets the cleanup run on unmount alone and still call the latest `restore`.
  const restoreOnLeaving = useEffectEvent(restore);
  useEffect(() => () => restoreOnLeaving(), []);

  function keep(isChosenDark: boolean) {
    localStorage.setItem(DARK_THEME_KEY, String(isChosenDark));
    // Comes after the write, since it asks for the preferred mode afresh.
    restore();
  }

  return { isDark, preview, restore, keep };
}
