import { failureMessage, failureText } from "~/services/failure";

/** The router itself has refused, and says why in `internalError`. */
const REFUSED_BY_ROUTER = 2600;

export function routerFailureText(failure: unknown, ownText: string) {
  return failureMessage(failure)?.code === REFUSED_BY_ROUTER ? failureText(failure, ownText, ["internalError"]) : ownText;
}
