import { getPlatform } from "./platform";

/** The system that the phone shell runs on. A browser reports none. */
export function useDetectOS() {
  const { isNative, isAndroid, isIOS } = getPlatform();
  const OS = isAndroid ? "android" : isIOS ? "ios" : "";
  return { OS, isAndroid, isIOS, isOSDetected: isNative };
}
