/*
 * Turns a location's mapping state into the texts of the linking alert, and sends the request that
 * links the account. The texts alone control the display: a description makes the alert appear, a
 * confirmation adds the button. After a successful link the state is read again through the
 * slice's tags, so the two hooks share no state of their own.
 */
import { useUser } from "~/services/session/UserContext";
import { useIsBelow } from "~/ui/theme/useIsBelow";
import { useCommand } from "~/ui/writes/useCommand";
import {
  useGetLocationsLocationIdAccountMappingsStateV1Query,
  usePostLocationsVelmoraLocationIdAccountMappingsV1Mutation,
} from "./accountMapping.slice";

/**
 * These states are explained but offer no link, as they come without a confirmation.
 */
const obstacles = new Map([
  ["PARTNER_NOT_MAPPED", "This Velmora Partner Account is not linked to a Keystead Dealer Account"],
  ["MISSING_DIRECTOR", "There is no director controller in this location"],
  ["MULTIPLE_DIRECTORS", "There are multiple director controllers in this location"],
  ["UNSUPPORTED_DIRECTOR", "The director in this location is not Keystead Enabled"],
  ["DIRECTOR_OFFLINE", "The director in this location is currently offline."],
  ["DIRECTOR_UNREGISTERED", "The director in this location is not registered."],
  ["NO_KEYSTEAD_ACCOUNT", "The director in this location is registered, but the associated Keystead account cannot be found."],
  [
    "ACCOUNT_MAPPED",
    "The director in this location is registered, but the Keystead Customer Account it is registered to is linked to another Velmora Location.",
  ],
]);

/** Only a state with a `confirmation` can be linked. */
function textsOf(state = "", accountName = ""): { description?: string; confirmation?: string } {
  if (state === "ELIGIBLE") {
    return {
      description: `This location has a controller which is currently registered to the Keystead Customer "${accountName}".`,
      confirmation: `Warning: you are about to link the Keystead Customer Account "${accountName}" to this location. Are you sure you want to proceed?`,
    };
  }
  // Can still be linked, but both texts must warn that doing so changes the dealer of record.
  if (state === "DEALER_MISMATCH") {
    return {
      description: `This location has a  controller which is currently registered to the Keystead Customer "${accountName}". The Keystead Customer Account's Dealer does not align with the currently impersonated Velmora Partner. If you proceed to "Link Keystead Account", the dealer of record in Keystead will be updated to the currently impersonated dealer.`,
      confirmation: `Warning: you are about to link the Keystead Customer Account "${accountName}" to this location.  If you proceed to, the dealer of record in Keystead will be updated to the currently impersonated dealer. Are you sure you want to proceed?`,
    };
  }
  // A state missing from the map, such as "SOMETHING_NEW" or the empty default, has no
  // description, and the alert stays away.
  return { description: obstacles.get(state) };
}

/** Why the location is not linked to a customer account of the automation brand, for those who may force the link. */
export function useAccountMappingStatus(locationId: string) {
  const mayForce = useUser().user?.canForceAccountMapping;
  const isNarrow = useIsBelow("md");
  // Skipping the query means that no request is made for a user without the right or on a narrow
  // screen.
  const skip = !mayForce || isNarrow;
  // Reads again on each mount and change of location, even if an answer is cached.
  const read = useGetLocationsLocationIdAccountMappingsStateV1Query({ locationId }, { skip, refetchOnMountOrArgChange: true });
  // `currentData` is empty while another location's state is loading, where `data` would still
  // hold the former location's. After an error or when skipped, any earlier answer is dropped as
  // well.
  const answer = skip || read.isError ? undefined : read.currentData;
  const { description = "", confirmation = "" } = textsOf(answer?.state, answer?.keysteadAccountName);
  return {
    show: description !== "",
    displayButton: confirmation !== "",
    mappingStatusDescription: description,
    confirmationDialogContent: confirmation,
  };
}

/**
 * Takes the dialog's closing as a callback, so that it happens when the request has ended and not
 * on the click.
 */
export function useLinkAccountMapping(closeDialog: () => void) {
  const [link] = usePostLocationsVelmoraLocationIdAccountMappingsV1Mutation();
  const { run, isBusy: isLinking } = useCommand();

  async function postAccountMapping(locationId: string) {
    await run({
      // `unwrap` makes a refused request reject. Without it the promise would resolve with an
      // error object, and `run` could take that for success.
      send: () => link({ velmoraLocationId: locationId, locationId }).unwrap(),
      success: "Successfully Linked",
      failure: "Error linking KT account",
    });
    // Reached after a reported failure too; the user then opens the dialog again for another try.
    closeDialog();
  }

  return { postAccountMapping, isLinking };
}
