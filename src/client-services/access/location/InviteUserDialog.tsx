/*
 * Invites a person to the location of the route, or repeats an invitation, for any mix of system
 * handoff and app access. The boxes decide which sendings are made: `kt` or `orrin` lead to a
 * handoff, `connect` or `oculinview` to app access. A second step for plans appears only if `kt`
 * is chosen and the plans that were read allow it. `useSendInvitation` makes the calls, and after
 * a success it finishes the arrival and closes the dialog.
 */
import NavigateNext from "@mui/icons-material/NavigateNext";
import FormHelperText from "@mui/material/FormHelperText";
import { useForm, useWatch } from "react-hook-form";
import type { PlanValues } from "~/automation/subscriptions/usePlanOptions";
import { useOfferedPlans } from "~/automation/subscriptions/useUpgradeInviteState";
import { WizardDialog, type WizardStep } from "~/automation/subscriptions/WizardDialog";
import { useLocationIds } from "~/locations/useLocationIds";
import { FeatureFlag } from "~/services/flags/FeatureFlag";
import { useSplitTreatment } from "~/services/flags/useSplitTreatment";
import type { Customer } from "~/services/slices/Customer";
import { useIsStillShown } from "~/ui/routing/useIsStillShown";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { OculinWarning } from "../AppChoice";
import { applicationsOf, type ChosenApplications, chosenApplications, includesAutomation, type ProjectApplication } from "../applications";
import type { ResendData } from "../invitations/CustomerInviteWizard";
import { ApplicationBoxes, arePlansMissing, InviteEmailField, PlansFailure, planStep } from "../invitations/inviteFields";
import { type InvitedController, logSubscriptionInvite, readInviteStatus, useInvitations } from "../invitations/useInvitations";
import type { HandoffArrival } from "./useHandoffArrival";

type Values = ChosenApplications & PlanValues & { email: string };

type Props = {
  customer: Customer;
  /** The invitation to send again. */
  resend?: ResendData;
  /**
   * Its `kt` and `orrin` preset and lock the boxes of a new invitation. It is told how the dialog
   * ended: `finish` after a sending, `abandon` after a cancel.
   */
  arrival: HandoffArrival;
  /** The type of the automation project, if that is ready to be handed over. */
  readyProjectType?: string;
  controller?: InvitedController;
  isSharedIn: boolean;
  close(): void;
};

/**
 * Fallback text for the steps that fail without a reason from the service, and for errors that
 * reach the final catch.
 */
const NOT_SENT = "Invitation can not be sent";

function useSendInvitation({ customer: { customerId }, resend, arrival, controller, close }: Props) {
  const { locationId } = useLocationIds();
  const [isMultiSite] = useSplitTreatment(FeatureFlag.multiSiteManagement);
  const { enqueueSuccessSnackbar, enqueueErrorSnackbar } = useSnackbar();
  const isStillShown = useIsStillShown();
  const { inviteToSystem, inviteToApp, resendToApp } = useInvitations(NOT_SENT);

  async function handOver(values: Values) {
    // The status is read right before the sending, since it decides whether an earlier invitation
    // has to be cancelled first.
    const isSent = await inviteToSystem(locationId, await readInviteStatus(locationId), values);
    logSubscriptionInvite(locationId, values, controller);
    return isSent;
  }

  function giveApps(values: Values) {
    // A resend needs just the account id; the form's address and boxes play no part in it.
    if (resend) return resendToApp(resend.connectUserId);
    // With multi-site management access is limited to this location; otherwise no restriction is
    // passed on.
    const locationsAccess = isMultiSite ? { allLocations: false, locations: [locationId] } : undefined;
    return inviteToApp({ username: values.email, applications: applicationsOf(values), customerId, locationsAccess });
  }

  async function send(values: Values) {
    // The handoff is awaited before the apps are started. A handoff that answers false does not
    // stop the apps, but a status read that rejects ends the whole sending in the catch below.
    const isHandoffSent = (values.kt || values.orrin) && (await handOver(values));
    const areAppsSent = (values.connect || values.oculinview) && (await giveApps(values));
    // Neither sending succeeded. The dialog stays open with its values for another try, and the
    // steps have told their own failures.
    if (!isHandoffSent && !areAppsSent) return;
    enqueueSuccessSnackbar(resend ? "Invitation successfully resent" : "Invitation successfully sent");
    // The user may have moved on during the sending. Then the success is still told, but the
    // arrival and the dialog are left alone.
    if (!isStillShown()) return;
    arrival.finish();
    close();
  }

  // The catch covers what the steps don't handle themselves, such as a failed status read, so the
  // returned promise does not reject.
  return (values: Values) => send(values).catch(() => enqueueErrorSnackbar(NOT_SENT));
}

/** Invites a person to the route's location, or again. Mounted while it is open. */
export function InviteUserDialog(props: Props) {
  const { customer, resend, arrival, readyProjectType, isSharedIn, close } = props;
  const [isMultiSite] = useSplitTreatment(FeatureFlag.multiSiteManagement);
  const plans = useOfferedPlans();
  const send = useSendInvitation(props);
  // A resend starts from the projects of its invitation. A new invitation starts with what the
  // arrival asks for and without the two apps.
  const start = resend ? chosenApplications(resend.projects) : { kt: arrival.kt, orrin: arrival.orrin, connect: false, oculinview: false };
  // `||` rather than `??`, so an empty address in the resend also falls back to the customer's.
  const form = useForm<Values>({ mode: "onChange", defaultValues: { email: resend?.email || customer.email, ...start } });
  const { isValid, isSubmitting } = form.formState;
  const { kt, orrin, connect, oculinview, plan } = useWatch({ control: form.control });

  // A system's box is free only if the project is ready, has the matching type and was not preset
  // by the arrival. With type "ORRIN" and no preset, `orrin` can be ticked and `kt` is locked. The
  // two apps are locked together by `isSharedIn`.
  function isFixed(application: ProjectApplication) {
    if (resend) return true;
    if (application === "kt") return arrival.kt || readyProjectType !== "KT";
    if (application === "orrin") return arrival.orrin || readyProjectType !== "ORRIN";
    return isSharedIn;
  }

  // Keeps `oculinview` from being on without `connect`: ticking the first also ticks the second,
  // and unticking the second clears the first. It is wired up only with multi-site management.
  function coupleApps(application: ProjectApplication, isOn: boolean) {
    if (application === "oculinview" && isOn) form.setValue("connect", true);
    if (application === "connect" && !isOn) form.setValue("oculinview", false);
  }

  function cancel() {
    // Closing is refused during a sending, so `abandon` can't be called for an arrival that is
    // about to be finished.
    if (isSubmitting) return;
    close();
    arrival.abandon();
  }

  const hasApplication = kt || orrin || connect || oculinview;
  // Worked out again on every draw, so unticking `kt` removes the second step and turns the first
  // button back into "Send invite".
  const hasPlanStep = kt && plans.currentData?.connectEnabled;
  // Whether there is a second step is known only once the plans are.
  const confirmDisabled = isSubmitting || !isValid || !hasApplication || (kt && arePlansMissing(plans));

  const firstStep: WizardStep = {
    title: "Invite User",
    description: "The customer will receive an invitation email with credentials and instructions for their systems.",
    content: (
      <>
        <InviteEmailField
          id="projectSettings_manageAccess_modal_email"
          data-testid="email-input"
          // An app account's invitation is resent by its id, to the address that it has.
          readOnly={resend && !includesAutomation(resend.projects)}
        />
        <ApplicationBoxes caption="Choose Application(s)" isFixed={isFixed} onChange={isMultiSite ? coupleApps : undefined} />
        {!hasApplication && !resend && (
          <FormHelperText error data-testid="standard-checkbox-error">
            Please select at least one application
          </FormHelperText>
        )}
        {oculinview && <OculinWarning />}
        {kt && <PlansFailure plans={plans} />}
      </>
    ),
    cancelDisabled: isSubmitting,
    confirmDisabled,
    ...(hasPlanStep ? { confirmText: "Select plans", confirmEndIcon: <NavigateNext /> } : { confirmText: "Send invite" }),
  };
  // Adds the need for a chosen plan to the conditions of the first step, which could not ask for
  // it because the plans are shown only here.
  const secondStep = { ...planStep(plans), cancelDisabled: isSubmitting, confirmDisabled: confirmDisabled || !plan };

  return (
    <WizardDialog
      id="wizard_projectSettings_manageAccess_inviteUser_modalDialog"
      open
      fullWidth
      maxWidth="sm"
      steps={hasPlanStep ? [firstStep, secondStep] : [firstStep]}
      wrapperProps={{ formContext: form, onSuccess: send }}
      onClose={cancel}
    />
  );
}
