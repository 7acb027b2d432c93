import { currentEnvironmentName, loadEnvironment } from "~/services/environment";
import { fetchCode } from "~/services/missingFiles";
import { listenToBackButton } from "~/services/phone/backButton";
import { getPlatform } from "~/services/phone/platform";
import { paintPage, preferredThemeMode } from "~/ui/theme/darkMode";
import { ThemeMode } from "~/ui/theme/palette";

/** Everything that happens before the first render. Throws when the environment has no settings file. */
export function preparePage() {
  loadEnvironment(currentEnvironmentName());
  listenToBackButton();

  // Not stored: a system that turns dark only at night is followed until the user chooses.
  paintPage(preferredThemeMode() === ThemeMode.Dark);

  const { isAndroid, isIOS, isNative } = getPlatform();
  if (isNative) void fetchCode(() => import("./backClosesDialogs")).then(({ letBackCloseDialogs }) => letBackCloseDialogs());
  document.body.classList.toggle("isAndroid", isAndroid);
  document.body.classList.toggle("isIOS", isIOS || /iPad|iPhone|iPod/.test(navigator.platform));
  document.body.classList.toggle("isSafari", /apple/i.test(navigator.vendor));
}
