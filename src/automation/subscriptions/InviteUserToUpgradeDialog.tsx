/*
 * Shows the plan choice in a one-step wizard and sends it as a new upgrade invitation or as a
 * change to a pending one. The form lives here, the step fills it through the form context, and
 * the wizard hands the values to `submit`. After a success `close` runs; after a failure the
 * dialog stays open with the choice intact.
 */
import { useForm, useWatch } from "react-hook-form";
import { failureText } from "~/services/failure";
import { ReadFailure } from "~/ui/feedback/ReadFailure";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { useCommand } from "~/ui/writes/useCommand";
import { PlanSelectionStep } from "./PlanSelectionStep";
import { PlanCode } from "./plans";
import {
  usePatchAccountsAutomationLegacyUpgradesLocationIdV1Mutation,
  usePostAccountsAutomationLegacyUpgradesV1Mutation,
} from "./upgradeInvites.slice";
import type { PlanValues } from "./usePlanOptions";
import { useOfferedPlans } from "./useUpgradeInviteState";
import { WizardDialog } from "./WizardDialog";

type Props = {
  open: boolean;
  /** A new invite refreshes nothing: the owner reads the invite status again here. */
  close: () => void;
  locationId: string;
  modifyInvite?: boolean;
};

/**
 * The inner component is mounted only while the dialog is open, so every opening starts with a
 * fresh form and no choice left from the last one.
 */
export function InviteUserToUpgradeDialog({ open, ...props }: Props) {
  return open ? <Opening {...props} /> : null;
}

function Opening({ close, locationId, modifyInvite = false }: Omit<Props, "open">) {
  const { enqueueErrorSnackbar } = useSnackbar();
  const plans = useOfferedPlans();
  const [send] = usePostAccountsAutomationLegacyUpgradesV1Mutation();
  const [modify] = usePatchAccountsAutomationLegacyUpgradesLocationIdV1Mutation();
  const { run, isBusy } = useCommand();
  const form = useForm<PlanValues>({ mode: "onChange" });
  const chosenPlan = useWatch({ control: form.control, name: "plan" });

  async function submit({ plan, subplans, preselectedSubscription }: PlanValues) {
    // The legacy plan can be chosen in the form but is refused here, before any request goes out.
    if (plan !== PlanCode.connect) return enqueueErrorSnackbar("Only upgrade to Connect is allowed");
    // The checkbox says "with Assist" and the service asks the reverse: a cleared box gives
    // `excludeAssist: true`.
    const invite = { locationId, excludeAssist: !subplans, preselectedSubscription };
    const outcome = modifyInvite ? "modified" : "sent";
    const isDone = await run({
      // `resendInvite: false` marks the PATCH as a change of plans; resending uses the same
      // endpoint with `true`.
      send: () => (modifyInvite ? modify({ ...invite, resendInvite: false }) : send(invite)).unwrap(),
      success: `Invitation successfully ${outcome}`,
      failure: (failure) => failureText(failure, `Invitation could not be ${outcome}`, ["internalError"]),
    });
    // A refused or failed command must not close the dialog, or the choice would be lost with the
    // form.
    if (isDone) close();
  }

  const step = {
    title: "Select Plans",
    description: "Please select which service(s) you would like to present to your customer.",
    content: (
      <>
        {plans.isError && <ReadFailure text="The plans could not be read." onReload={plans.refetch} />}
        <PlanSelectionStep subscriptions={plans.currentData?.subscriptions ?? []} isLoading={plans.isLoading} />
      </>
    ),
    cancelDisabled: plans.isLoading || isBusy,
    confirmDisabled: plans.isLoading || isBusy || !chosenPlan,
    confirmText: modifyInvite ? "Modify Invite" : "Send invite",
  };

  return (
    <WizardDialog
      id="wizard_projectSettings_inviteUserToUpgrade_modalDialog"
      open
      fullWidth
      maxWidth="sm"
      steps={[step]}
      wrapperProps={{ formContext: form, onSuccess: submit }}
      // Closed before the answer, the owner would read the status too early.
      onClose={() => !isBusy && close()}
    />
  );
}
