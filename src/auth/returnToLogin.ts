import { reloadPage } from "~/services/page";
import { UnauthenticatedPath } from "./UnauthenticatedPath";

/** Gives up a pending sign-in. The address loses its `ssoid`, which is used up and would only fail after the reload. */
export function returnToLogin() {
  reloadPage(UnauthenticatedPath.LoginPath);
}
