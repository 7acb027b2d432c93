import { useEffect, useEffectEvent, useState } from "react";
import { DARK_THEME_KEY } from "~/ui/theme/darkMode";
import { StatusBarSurface, setStatusBarStyle } from "~/ui/theme/statusBar";
import { useDarkTheme } from "~/ui/theme/ThemeModeProvider";

/** Without a stored choice the settings count as light, whatever the system prefers. */
const isStoredThemeDark = () => localStorage.getItem(DARK_THEME_KEY) === "true";

/** Shows a theme at once, and the stored one again when the page is left. */
export function useThemePreview() {
  const { setIsDarkMode } = useDarkTheme();
  const [isDark, setIsDark] = useState(isStoredThemeDark);

  function preview(isChosenDark: boolean) {
    setIsDark(isChosenDark);
    void setStatusBarStyle(StatusBarSurface.paper, isChosenDark);
    setIsDarkMode(isChosenDark);
  }

  const restore = () => preview(isStoredThemeDark());
  const restoreOnLeaving = useEffectEvent(restore);
  useEffect(() => () => restoreOnLeaving(), []);

  function keep(isChosenDark: boolean) {
    localStorage.setItem(DARK_THEME_KEY, String(isChosenDark));
    restore();
  }

  return { isDark, preview, restore, keep };
}
