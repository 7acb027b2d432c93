/*
 * Checks which mode the theme starts in, how the provider joins the MUI theme with the body's
 * class, and what the phone's status bar is told. The hooks run inside the real ThemeModeProvider,
 * so the assertions see the merged theme as components would. Storage, the system's preference and
 * the phone shell are set or faked by the tests that depend on them.
 */
import { getContrastRatio, useTheme } from "@mui/material/styles";
import { DateCalendar } from "@mui/x-date-pickers/DateCalendar";
import { act, render, renderHook, screen } from "@testing-library/react";
import dayjs from "dayjs";
import type { ReactNode } from "react";
import { expect, it, vi } from "vitest";
import { fakePhoneShell } from "~test/phoneShell";
import { WallTimeProvider } from "../fields/WallTimeProvider";
import { preferredThemeMode } from "./darkMode";
import { setStatusBarStyle } from "./statusBar";
import { ThemeModeProvider, useDarkTheme, useThemeMode } from "./ThemeModeProvider";

it.each([
  { stored: "false", systemIsDark: true, mode: "light" },
  { stored: "true", systemIsDark: false, mode: "dark" },
  { stored: "", systemIsDark: true, mode: "dark" },
  { stored: "TRUE", systemIsDark: false, mode: "light" },
])("choice '$stored' with a dark system $systemIsDark starts $mode", ({ stored, systemIsDark, mode }) => {
  // Case matters in the stored choice: "TRUE" on a light system starts light, because it isn't
  // taken for "true".
  localStorage.setItem("darkTheme", stored);
  vi.spyOn(window, "matchMedia").mockReturnValue({ matches: systemIsDark } as MediaQueryList);
  expect(preferredThemeMode()).toBe(mode);
});

it("switches both generations together, without storing the choice", () => {
  // Both hooks are read in one render, so the setter and the MUI theme come from the same
  // provider.
  const { result } = renderHook(() => ({ ...useDarkTheme(), theme: useTheme() }), { wrapper: ThemeModeProvider });
  act(() => result.current.setIsDarkMode(true));

  expect(result.current.theme.palette.mode).toBe("dark");
  expect(document.body).toHaveClass("darkMode");
  expect(localStorage.getItem("darkTheme")).toBeNull();
});

it("keeps drawing an explicit mode, and lets an additional theme win", () => {
  const additionalTheme = { components: { MuiButton: { defaultProps: { variant: "text" as const } } } };
  const wrapper = ({ children }: { children: ReactNode }) => (
    <ThemeModeProvider explicitMode="light" additionalTheme={additionalTheme}>
      {children}
    </ThemeModeProvider>
  );
  const { result } = renderHook(() => ({ ...useThemeMode(), theme: useTheme() }), { wrapper });
  // toggleMode changes the mode that useThemeMode reports, while explicitMode holds the drawn
  // palette: hence "dark" beside "light" below.
  act(() => result.current.toggleMode?.("dark"));

  expect([result.current.mode, result.current.theme.palette.mode]).toEqual(["dark", "light"]);
  // The merge is deep: the additional variant joins disableElevation, which it didn't bring
  // itself, instead of replacing the whole defaultProps.
  expect(result.current.theme.components?.MuiButton?.defaultProps).toEqual({ variant: "text", disableElevation: true });
});

it.each(["light", "dark"] as const)("the chosen day of a %s calendar can be read while it has the focus", (mode) => {
  render(
    <ThemeModeProvider explicitMode={mode}>
      <WallTimeProvider>
        <DateCalendar autoFocus value={dayjs("2030-05-09")} />
      </WallTimeProvider>
    </ThemeModeProvider>,
  );
  const day = screen.getByRole("gridcell", { selected: true });
  // The day is selected and focused at once, so the colours read next are those of both states
  // together, where a focus style could override the selected one.
  expect(day).toHaveFocus();
  const { color, backgroundColor } = getComputedStyle(day);
  // 4.5 to 1 is the WCAG minimum for text of normal size.
  expect(getContrastRatio(color, backgroundColor)).toBeGreaterThan(4.5);
});

it("leaves a browser's page alone when the status bar is styled", async () => {
  // No phone shell is faked here, so the function returns before it touches the body.
  await setStatusBarStyle("login", true);
  expect(document.body.style.backgroundColor).toBe("");
});

it.each([
  {
    platform: "android",
    isDark: true,
    color: "#37474f",
    calls: [
      ["StatusBar.setBackgroundColor", { color: "#37474f" }],
      ["StatusBar.setStyle", { style: "DARK" }],
    ],
  },
  {
    platform: "ios",
    isDark: false,
    color: "#f5f5f5",
    calls: [
      ["StatusBar.setOverlaysWebView", { overlay: true }],
      ["StatusBar.setStyle", { style: "LIGHT" }],
    ],
  },
] as const)("styles the status bar on $platform, whatever the shell refuses", async ({ platform, isDark, color, calls }) => {
  const { call } = fakePhoneShell(platform);
  // Both native calls reject, yet the awaited function has to resolve. The body is painted before
  // they are made, so its colour outlasts their failure.
  call.mockRejectedValue(new Error("Refused"));
  await setStatusBarStyle("paper", isDark);

  expect(call.mock.calls).toEqual(calls);
  expect(document.body.style.backgroundColor).toBe(color);
});
