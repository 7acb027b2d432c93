/*
 * Runs the hook for each platform that Capacitor can report. Both calls are stubbed, because `OS`
 * follows from the platform's name and `isOSDetected` from `isNativePlatform`; "web" matches
 * neither system, which leaves `OS` empty.
 */
import { Capacitor } from "@capacitor/core";
import { renderHook } from "@testing-library/react";
import { expect, it, vi } from "vitest";
import { useDetectOS } from "./useDetectOS";

it.each([
  { platform: "web", answer: { OS: "", isAndroid: false, isIOS: false, isOSDetected: false } },
  { platform: "android", answer: { OS: "android", isAndroid: true, isIOS: false, isOSDetected: true } },
  { platform: "ios", answer: { OS: "ios", isAndroid: false, isIOS: true, isOSDetected: true } },
])("on $platform it detects $answer.OS", ({ platform, answer }) => {
  vi.spyOn(Capacitor, "getPlatform").mockReturnValue(platform);
  vi.spyOn(Capacitor, "isNativePlatform").mockReturnValue(platform !== "web");
  expect(renderHook(useDetectOS).result.current).toEqual(answer);
});
