import { useDarkModeClass } from "../theme/darkMode";
import { placesAddress } from "./places";

/** The service's own mark, which belongs under every list of its suggestions. */
export function PlacesAttribution() {
  const [isDark] = useDarkModeClass();
  const image = placesAddress(`attribution-${isDark ? "dark" : "light"}.svg`);
  return image && <img src={image.href} alt="Source of the suggestions" height={14} style={{ display: "block", marginLeft: "auto" }} />;
}
