/*
 * Turns the values of the invitation form into requests that hand a location's system to its
 * owner. `CustomerInviteWizard` collects the values, helped by the customer's users where the
 * feature flag lets them be read. `send` then runs the system invitation before the one for the
 * apps. A system invitation that reports false doesn't stop the apps, but a rejection ends the
 * whole run. The dialog closes as soon as either invitation has gone out.
 */
import { skipToken } from "@reduxjs/toolkit/query";
import { firstWithProject } from "~/automation/project/projectStatus";
import { useLocationRooms } from "~/automation/rooms/useLocationRooms";
import { FeatureFlag } from "~/services/flags/FeatureFlag";
import { useSplitTreatment } from "~/services/flags/useSplitTreatment";
import type { LocationIds } from "~/services/session/addresses";
import { useGetAutomationControllersV1Query } from "~/services/slices/automationControllers.slice";
import { useGetConnectVelmoraconnectusersV1Query } from "~/services/slices/endUsers.slice";
import { ON_OPENING, useReadOnOpening } from "~/services/useReadOnOpening";
import { useOwnClose } from "~/ui/dialogs/useOwnClose";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { applicationsOf } from "../applications";
import { isInvited } from "../endUserAccess";
import { type CustomerInviteFormValues, CustomerInviteWizard } from "../invitations/CustomerInviteWizard";
import { logSubscriptionInvite, readInviteStatus, useInvitations } from "../invitations/useInvitations";
import { handoffTitles, type SystemHandoffType } from "./systemHandoff";

type Props = LocationIds & { locationName: string; handoffType: Exclude<SystemHandoffType, "surveillance">; onClose(): void };

function usePrimaryController(locationId: string, handoffType: Props["handoffType"]) {
  const controllers = useGetAutomationControllersV1Query({ locationId }, ON_OPENING).currentData?.items;
  const rooms = useLocationRooms(locationId).currentData?.items;
  // Keystead controllers carry the project type "kt"; other handoff types are compared under their
  // own name. The controller's value is lowercased first, so "KT" matches as well.
  const projectType = handoffType === "keystead" ? "kt" : handoffType;
  const primary = firstWithProject(controllers?.filter((controller) => controller.projectType?.toLowerCase() === projectType));
  // Undefined until the controllers have loaded or when none matches. A room list that is still
  // loading gives "Unknown room" too.
  return primary && { ...primary, roomName: rooms?.find(({ id }) => id === primary.roomId)?.name ?? "Unknown room" };
}

/** Invites the owner to a location's automation system and, if asked, to the apps. */
export function SystemHandoffWizard({ customerId, locationId, locationName, handoffType, onClose }: Props) {
  const close = useOwnClose(onClose);
  const { enqueueSuccessSnackbar, enqueueErrorSnackbar } = useSnackbar();
  const [knowsUsers] = useSplitTreatment(FeatureFlag.multiSiteManagementKT);
  // With the flag off nothing is read and the wizard gets no users. `isLoading` checks the flag as
  // well, so the skipped read can't hold the form up.
  const users = useGetConnectVelmoraconnectusersV1Query(knowsUsers ? { customerId } : skipToken, ON_OPENING);
  const usersRead = useReadOnOpening(users);
  const controller = usePrimaryController(locationId, handoffType);
  const { inviteToSystem, inviteToApp, resendToApp } = useInvitations("Invitation cannot be sent");

  async function handOver(values: CustomerInviteFormValues) {
    // The status is read at the moment of sending, because the customer may have accepted an
    // invitation since the dialog opened. A null or undefined status counts as "NOT_SENT", while a
    // failed read rejects and nothing is sent.
    const isSent = await inviteToSystem(locationId, (await readInviteStatus(locationId)) ?? "NOT_SENT", values);
    logSubscriptionInvite(locationId, values, controller);
    return isSent;
  }

  /** An existing user keeps their permissions, and gets a letter only while an invitation of theirs is open. */
  async function giveApps({ user, email, ...apps }: CustomerInviteFormValues) {
    // An address without an account gets a new one that is limited to this location.
    if (!user) {
      const locationsAccess = { allLocations: false, locations: [locationId] };
      return inviteToApp({ username: email, applications: applicationsOf(apps), customerId, locationsAccess });
    }
    // No permission update is sent on this path, so a ticked box would otherwise be dropped
    // silently. Someone who already has `oculinView` gets no message.
    if (apps.oculinview && !user.oculinView) enqueueErrorSnackbar("Oculin View was not added: this user already has an account.");
    // Gives false for a user who has already signed up, which tells `send` that no letter went
    // out.
    return isInvited(user) && resendToApp(user.connectUserId, "Invitation cannot be resent");
  }

  // Rejections are not handled here; they reach the `catch` around the wizard's `onSendInvite`.
  async function send(values: CustomerInviteFormValues) {
    const hasApps = values.connect || values.oculinview;
    // A "system" handoff has no automation invitation, so without an app there would be nothing to
    // send.
    if (handoffType === "system" && !hasApps) return enqueueErrorSnackbar("Please select at least one application");
    const isHandoffSent = handoffType !== "system" && (await handOver(values));
    const areAppsSent = hasApps && (await giveApps(values));
    // One success is enough to close. If the system invitation is refused and the user has already
    // signed up, both are false and the dialog stays open for another try.
    if (!isHandoffSent && !areAppsSent) return;
    enqueueSuccessSnackbar(hasApps && values.user ? "Invitation successfully resent" : "Invitation successfully sent");
    close();
  }

  return (
    <CustomerInviteWizard
      dialogTitle={handoffTitles[handoffType]}
      handoffType={handoffType}
      currentLocationId={locationId}
      locationName={locationName}
      connectUsers={users.currentData?.items}
      isLoading={knowsUsers && usersRead === "waiting"}
      onClose={onClose}
      onSendInvite={(values) => send(values).catch(() => enqueueErrorSnackbar("Unable to send invitation, please try again"))}
    />
  );
}
