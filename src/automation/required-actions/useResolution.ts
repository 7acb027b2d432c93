/*
 * Gives the dialogs one way to post a resolution. resolve picks the account's or the location's
 * endpoint, hands the request and its messages to useCommand, and closes the dialog when that
 * reports success.
 */
import { useLocationIds } from "~/locations/useLocationIds";
import { useCommand } from "~/ui/writes/useCommand";
import type { RequiredActionDialogProps } from "./requiredActions";
import {
  usePostKeysteadCustomersExternalAccountIdRequiredActionV1Mutation,
  usePostLocationsLocationIdAccountRequiredActionV1Mutation,
} from "./requiredActions.slice";

/** Resolves for the dialog's account if it was given one, else for the route's location. With neither, nothing is sent. */
export function useResolution({ externalAccountId, projectType, closeDialog }: RequiredActionDialogProps) {
  const { locationId } = useLocationIds();
  const [resolveForAccount] = usePostKeysteadCustomersExternalAccountIdRequiredActionV1Mutation();
  const [resolveForLocation] = usePostLocationsLocationIdAccountRequiredActionV1Mutation();
  const { run, isBusy } = useCommand();

  async function resolve(type: string, messages: { success: string; failure: string }) {
    if (!externalAccountId && !locationId) return;
    // unwrap turns a failed request into a rejection; without it the mutation's promise would
    // resolve with an error object.
    const send = () =>
      externalAccountId
        ? resolveForAccount({ externalAccountId, projectType, resolutionType: type }).unwrap()
        : resolveForLocation({ locationId, requiredActionType: type }).unwrap();
    // A failure leaves the dialog open for another try.
    if (await run({ send, ...messages })) closeDialog();
  }

  return { resolve, isUpdating: isBusy };
}
