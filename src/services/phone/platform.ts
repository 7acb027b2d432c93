import { Capacitor } from "@capacitor/core";

export function getPlatform() {
  const name = Capacitor.getPlatform().toLowerCase();
  return { isNative: Capacitor.isNativePlatform(), isAndroid: name.includes("android"), isIOS: name.includes("ios") };
}

/** Whether the application runs inside the phone shell, and on which platform. */
export function usePlatform(): [isNative: boolean, platform: { isAndroid: boolean; isIOS: boolean }] {
  const { isNative, ...platform } = getPlatform();
  return [isNative, platform];
}
