/*
 * Turns a failed deletion into the text for the user. Two known refusals in `internalError` are
 * looked for first and get the wording of `registeredControllerMessage`, which can also be used
 * before a request is sent; other failures give their own text or a general one.
 */
import { failureText, withLostAnswer } from "~/services/failure";
import type { DeletionType } from "./deletionRules";

export function registeredControllerMessage(type: DeletionType): string {
  return type === "location"
    ? "Locations with a registered automation controller cannot be deleted. To delete this location, unregister the controller."
    : "One or more locations have a registered automation controller. To delete this customer, unregister all controllers.";
}

/** Why a customer or a location could not be deleted, for a failure of either door. */
export function getDeleteErrorMessage(failure: unknown): string {
  const internalError = failureText(failure, "", ["internalError"]);
  // A substring match, so a prefix such as "409: " does no harm, but case and spelling must agree.
  if (internalError.includes("locations with an Velmora-registered automation controller can not be deleted")) {
    return registeredControllerMessage("location");
  }
  if (internalError.includes("one or more locations has a registered keystead controller")) return registeredControllerMessage("customer");
  return withLostAnswer(failureText(failure, "Something went wrong... Please try again."), failure);
}
