/*
 * Holds the current mode and hands it down three ways: as mode and setter, as a dark flag with its
 * setter, and as the finished MUI theme. Both contexts share one state, so a change through either
 * reaches the other.
 */
import { type ThemeOptions, ThemeProvider } from "@mui/material/styles";
import { createContext, type ReactNode, use, useMemo, useState } from "react";
import { createAppTheme } from "./AppTheme";
import { paintPage, preferredThemeMode } from "./darkMode";
import { ThemeMode } from "./palette";

/** `toggleMode` takes the new mode; it does not flip. */
export type ThemeModeValue = { mode: ThemeMode; toggleMode: (mode: ThemeMode) => void };

/**
 * Outside a provider the mode is simply undefined, unlike `useDarkTheme`, which throws.
 */
export const ThemeModeContext = createContext<Partial<ThemeModeValue>>({});
/** @unlinked The switches use `useDarkTheme`, which serves both generations. */
export const useThemeMode = () => use(ThemeModeContext);

/** Switches both generations of components at once. The choice is not stored. */
export const DarkThemeContext = createContext<{ isDarkMode: boolean; setIsDarkMode: (isDark: boolean) => void } | undefined>(undefined);

export function useDarkTheme() {
  const darkTheme = use(DarkThemeContext);
  if (!darkTheme) throw new Error("useDarkTheme must be used within a DarkThemeContext.Provider");
  return darkTheme;
}

type Props = { children: ReactNode; additionalTheme?: ThemeOptions; explicitMode?: ThemeMode };

export function ThemeModeProvider({ children, additionalTheme, explicitMode }: Props) {
  // The initializer runs at mount only, so a later change in storage goes unnoticed here.
  const [mode, toggleMode] = useState(() => explicitMode ?? preferredThemeMode());
  // An explicit mode decides the drawn theme even after the state has moved on.
  const drawnMode = explicitMode ?? mode;
  // `additionalTheme` is compared by reference: an object written inline by the parent would
  // rebuild the theme whenever the parent renders.
  const theme = useMemo(() => createAppTheme(drawnMode, additionalTheme), [drawnMode, additionalTheme]);
  const themeMode = useMemo(() => ({ mode, toggleMode }), [mode]);
  const darkTheme = useMemo(
    () => ({
      isDarkMode: mode === ThemeMode.Dark,
      // The body's class serves the older components, the state serves the theme; both must change
      // together or half the page keeps the old mode.
      setIsDarkMode(isDark: boolean) {
        paintPage(isDark);
        toggleMode(isDark ? ThemeMode.Dark : ThemeMode.Light);
      },
    }),
    [mode],
  );

  return (
    <ThemeModeContext value={themeMode}>
      <DarkThemeContext value={darkTheme}>
        <ThemeProvider theme={theme}>{children}</ThemeProvider>
      </DarkThemeContext>
    </ThemeModeContext>
  );
}
