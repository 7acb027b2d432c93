/*
 * Builds the steps and the form of a wizard that either hands a system over or repeats an earlier
 * invitation. One form spans the steps, and its values go to `onSendInvite` when the wizard
 * succeeds. In a handoff the typed address is matched against known accounts, and the match
 * presets the application boxes. In a resend the address and the applications come from the
 * earlier invitation and are shown fixed. Whether plans are offered in a resend depends on its
 * `kt` value, while a handoff ends with them.
 */
import NavigateNext from "@mui/icons-material/NavigateNext";
import Stack from "@mui/material/Stack";
import { useEffect } from "react";
import { useForm, useFormContext, useWatch } from "react-hook-form";
import type { PlanValues } from "~/automation/subscriptions/usePlanOptions";
import { useOfferedPlans } from "~/automation/subscriptions/useUpgradeInviteState";
import { WizardDialog, type WizardStep } from "~/automation/subscriptions/WizardDialog";
import type { EndUserAppUser } from "~/services/slices/endUsers.slice";
import { QuestionTarget } from "~/ui/dialogs/QuestionTarget";
import { FormField } from "~/ui/form/FormField";
import { OculinWarning } from "../AppChoice";
import { type ChosenApplications, chosenApplications } from "../applications";
import { reachesLocation } from "../endUserAccess";
import { ApplicationBoxes, arePlansMissing, InviteEmailField, planStep } from "./inviteFields";

/**
 * Its fields become form values too, so a resend hands the account id and the projects back to
 * `onSendInvite` unchanged.
 */
export type ResendData = { email: string; connectUserId: string; projects: string[] };

export type CustomerInviteFormValues = ResendData &
  ChosenApplications &
  PlanValues & {
    /** In a handoff: the account that has the typed address and reaches the location already. */
    user: EndUserAppUser | null;
  };

type StepsInput = {
  dialogTitle: string;
  isLoading?: boolean;
  /**
   * Of the three types, "keystead" alone changes behaviour here: it locks application boxes that
   * an existing account has already.
   */
  handoffType: "keystead" | "orrin" | "system";
  currentLocationId?: string;
  /** In a handoff: whose system it is. */
  locationName?: string;
  /**
   * Searched for the typed address. While it is undefined no account matches, and the form treats
   * the address as a new one.
   */
  connectUsers?: EndUserAppUser[];
  /** With it, the wizard sends that invitation again. */
  resendData?: ResendData;
};

type Props = StepsInput & { onClose(): void; onSendInvite(values: CustomerInviteFormValues): Promise<unknown> };

/** Hands a location's system over, or repeats an invitation. The caller mounts it while it is open, does the sending and closes it. */
export function CustomerInviteWizard({ onClose, onSendInvite, ...input }: Props) {
  const { formContext, steps } = useCustomerInviteSteps(input);
  // A request to close is ignored while the form is submitting, so the wizard is not taken away in
  // the middle of a sending.
  const { isSubmitting } = formContext.formState;
  return (
    <WizardDialog
      id="customer_invite_wizard"
      open
      fullWidth
      maxWidth="sm"
      steps={steps}
      wrapperProps={{ formContext, onSuccess: onSendInvite }}
      onClose={() => !isSubmitting && onClose()}
    />
  );
}

/**
 * Start values of a handoff, in which nothing has been sent before.
 */
const NO_INVITATION: ResendData = { email: "", connectUserId: "", projects: [] };
/**
 * Button look of a step that leads on to the plans instead of sending.
 */
const toPlans = { confirmText: "Select Plans", confirmEndIcon: <NavigateNext /> };

function useCustomerInviteSteps(input: StepsInput) {
  const { dialogTitle, isLoading, handoffType, currentLocationId = "", locationName, connectUsers, resendData } = input;
  const plans = useOfferedPlans();
  const start = resendData ?? NO_INVITATION;
  // react-hook-form takes its default values at the first draw. A different `resendData` on a
  // mounted wizard would not reach the form, which is why each opening needs a fresh mount.
  const formContext = useForm<CustomerInviteFormValues>({
    mode: "onChange",
    defaultValues: { ...start, ...chosenApplications(start.projects), user: null },
  });
  const { control, setValue } = formContext;
  // The form works out only what has been read of its state, so both are read from the first draw on.
  const { isSubmitting, isValid } = formContext.formState;
  const [email, kt, plan] = useWatch({ control, name: ["email", "kt", "plan"] });

  const isResend = Boolean(resendData);
  // Two conditions must hold: the address matches regardless of case, and the account reaches this
  // location. An account that exists but reaches other locations only counts as no match.
  const user = connectUsers?.find((one) => one.username?.toLowerCase() === email.toLowerCase() && reachesLocation(one, currentLocationId));
  // Brings the boxes into line with the account behind the address, each time the address or the
  // matched account changes. Ticks made by hand before such a change are overwritten.
  useEffect(() => {
    // A resend keeps the applications of the original invitation, and an empty address leaves the
    // values as they are.
    if (isResend || !email) return;
    setValue("connect", Boolean(user));
    // A match without `oculinView` gives `connect` on and `oculinview` off; no match turns both
    // off.
    setValue("oculinview", Boolean(user?.oculinView));
    setValue("user", user ?? null);
  }, [isResend, email, user, setValue]);

  const isBusy = isLoading || isSubmitting;
  const buttons = { cancelDisabled: isBusy, confirmDisabled: isBusy || !isValid };
  // A handoff can't be sent before a plan is chosen, whereas a resend may go out without one. In
  // both cases plans that are still missing block the button. The order of the spreads matters:
  // the last `confirmDisabled` must override the one from `buttons`.
  const lastStep = {
    ...planStep(plans),
    ...buttons,
    confirmDisabled: buttons.confirmDisabled || arePlansMissing(plans) || (!isResend && !plan),
  };

  // With `kt` set there are two steps and the first button leads to the plans; otherwise the
  // single step sends at once.
  const resendSteps: WizardStep[] = [
    {
      title: "Resend User Invitation",
      description: "The customer will receive an invitation email with credentials and instructions for their systems.",
      content: <ResendInviteAccess oculinviewSelected={start.projects.includes("oculinview")} />,
      ...buttons,
      ...(kt ? toPlans : { confirmText: "Send invite" }),
    },
    ...(kt ? [lastStep] : []),
  ];
  // Address, applications, plans, in this order: the address has to come first because the match
  // on it presets the boxes of the second step.
  const handoffSteps: WizardStep[] = [
    {
      title: dialogTitle,
      description:
        "Enter the email address of owner for this system. The owner will receive an invitation email with credentials and instructions for their system.",
      content: (
        <>
          <QuestionTarget lines={[locationName]} />
          <InviteEmailField id="multi_site_invite_email" />
        </>
      ),
      confirmText: "Continue",
      ...buttons,
    },
    {
      title: dialogTitle,
      description: "Would you also like to handoff access to any additional applications?",
      content: <InviteApplicationsStep isKeysteadHandoff={handoffType === "keystead"} />,
      ...toPlans,
      ...buttons,
    },
    lastStep,
  ];
  return { formContext, steps: isResend ? resendSteps : handoffSteps };
}

/**
 * Ticking `oculinview` also sets `connect`, and `connect` is read-only as long as `oculinview` is
 * on, so the first is not left without the second. In a keystead handoff, a box is disabled if the
 * matched account has that application already.
 */
function InviteApplicationsStep({ isKeysteadHandoff }: { isKeysteadHandoff: boolean }) {
  const { control, setValue } = useFormContext<CustomerInviteFormValues>();
  const [user, oculinview] = useWatch({ control, name: ["user", "oculinview"] });
  return (
    <Stack>
      <FormField
        type="checkbox"
        name="connect"
        label="Velmora Connect"
        disabled={isKeysteadHandoff && Boolean(user)}
        readOnly={oculinview}
      />
      <FormField
        type="checkbox"
        name="oculinview"
        label="Oculin View"
        disabled={isKeysteadHandoff && user?.oculinView}
        onValueChange={(isOn: unknown) => isOn && setValue("connect", true, { shouldDirty: true, shouldValidate: true })}
      />
      {oculinview && <OculinWarning />}
    </Stack>
  );
}

/**
 * Shows what the repeated invitation contains. The address is read-only and each box is fixed, so
 * the values sent are those that the form started with.
 */
function ResendInviteAccess({ oculinviewSelected }: { oculinviewSelected: boolean }) {
  return (
    <>
      <InviteEmailField id="resend_invite_email" data-testid="email-input" readOnly />
      <ApplicationBoxes caption="Current Application Access" isFixed={() => true} />
      {oculinviewSelected && <OculinWarning />}
    </>
  );
}
