/*
 * Checks that preparePage takes the dark class from the system at each start while nothing is
 * stored, and that a stored dark choice then outweighs a light system.
 */
import { expect, it, vi } from "vitest";
import { preparePage } from "./preparePage";

it("goes on following the system's theme until the user has chosen one", () => {
  const system = vi.spyOn(window, "matchMedia");
  const isDarkAfterStart = (systemIsDark: boolean) => {
    system.mockReturnValue({ matches: systemIsDark } as MediaQueryList);
    preparePage();
    return document.body.classList.contains("darkMode");
  };
  expect([true, false].map(isDarkAfterStart)).toEqual([true, false]);

  localStorage.setItem("darkTheme", "true");
  expect(isDarkAfterStart(false)).toBe(true);
});
