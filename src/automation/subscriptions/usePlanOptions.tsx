/*
 * Turns the plans on offer into options to draw, and writes the user's choice into the surrounding
 * form, which holds all the state. A choice runs from choosePlan through offerAssist to preselect,
 * each step rewriting the fields that depend on it. AssistChoices works the other way: its
 * switches report back through the preselect function it is handed, and it watches "subplans" to
 * know whether they may be used.
 */
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import type { ReactNode } from "react";
import { useFormContext, useWatch } from "react-hook-form";
import { FormField } from "~/ui/form/FormField";
import { PlanCode, PlanLabel, planTable } from "./plans";
import type { SubscriptionPlan } from "./subscriptions.slice";

type AssistCode = typeof PlanCode.assist | typeof PlanCode.assistPremium;

/** What the plan step writes into the form around it. */
export type PlanValues = {
  plan?: string | null;
  /** The Assist plans are offered too. */
  subplans?: boolean;
  preselectedAssist?: boolean;
  preselectedPremium?: boolean;
  /** The one that the customer finds selected. */
  preselectedSubscription?: AssistCode;
};

export type PlanOption = { sku: string; name: ReactNode; description: ReactNode };

const optionOf = (code: PlanCode): PlanOption => ({ sku: code, name: <PlanLabel code={code} />, description: planTable[code].description });

/**
 * Skus kept out of the plain entries of subplans: connect is returned by itself, and the two
 * Assist plans share one entry. The string[] type lets includes take any sku.
 */
const KNOWN_CODES: string[] = [PlanCode.connect, PlanCode.assist, PlanCode.assistPremium];

/** The offered plans as the step draws them, and the changes that keep its fields in agreement. Runs inside the form. */
export function usePlanOptions(plans: SubscriptionPlan[]) {
  const { setValue } = useFormContext<PlanValues>();

  // Both switches derive from the one code, so at most one is on. PlanCode.assistPremium gives
  // false, true and that code; no code gives false, false and undefined.
  function preselect(code?: AssistCode) {
    setValue("preselectedAssist", code === PlanCode.assist);
    setValue("preselectedPremium", code === PlanCode.assistPremium);
    setValue("preselectedSubscription", code);
  }

  // Offering starts again from the plain Assist plan, even if premium was preselected before.
  // Withdrawing clears the preselection too.
  function offerAssist(isOffered?: boolean) {
    setValue("subplans", isOffered);
    preselect(isOffered ? PlanCode.assist : undefined);
  }

  function choosePlan(code: string) {
    setValue("plan", code, { shouldValidate: true });
    // For any plan but connect, false becomes undefined, so "subplans" is unset and both switches
    // go off. Choosing connect sets it to true and turns the plain Assist switch on.
    offerAssist(code === PlanCode.connect || undefined);
  }

  const find = (code: PlanCode) => plans.find(({ sku }) => sku === code);
  const premium = find(PlanCode.assistPremium);
  // The filter makes a new array, so the push below leaves the caller's plans unchanged.
  const subplans: PlanOption[] = plans.filter(({ sku }) => !KNOWN_CODES.includes(sku));
  // Either Assist plan is enough for the shared entry, which carries the plain Assist sku even
  // when only premium is on offer.
  if (find(PlanCode.assist) || premium) {
    subplans.push({ ...optionOf(PlanCode.assist), description: <AssistChoices premiumName={premium?.name} onPreselect={preselect} /> });
  }

  return {
    ktConnect: find(PlanCode.connect) && optionOf(PlanCode.connect),
    legacyFarview: optionOf(PlanCode.legacyFarview),
    subplans,
    choosePlan,
    offerAssist,
  };
}

function AssistChoices({ premiumName, onPreselect }: { premiumName?: string; onPreselect: (code?: AssistCode) => void }) {
  const isOffered = useWatch<PlanValues>({ name: "subplans" });

  // Turning one switch on turns the other off through preselect; turning it off leaves neither on.
  const defaultSwitch = (name: keyof PlanValues, code: AssistCode, testId: string) => (
    <div data-testid={testId}>
      <FormField
        type="switch"
        size="small"
        name={name}
        label="Default Selection to Customer"
        disabled={!isOffered}
        onValueChange={(isOn: unknown) => onPreselect(isOn ? code : undefined)}
        slotProps={{ input: { "data-testid": `${testId}-switch` } }}
      />
    </div>
  );
  const heading = { component: "h3", variant: "subtitle1", color: "textPrimary", sx: { mt: 2 } } as const;

  return (
    <Stack sx={{ gap: 1 }}>
      <div data-testid="kt-assist-description">{planTable[PlanCode.assist].description}</div>
      {defaultSwitch("preselectedAssist", PlanCode.assist, "kt-assist-preselected")}
      <Typography {...heading} data-testid="kt-assist-premium-title">
        {premiumName ?? planTable[PlanCode.assistPremium].name}
      </Typography>
      <div data-testid="kt-assist-premium-description">{planTable[PlanCode.assistPremium].description}</div>
      {defaultSwitch("preselectedPremium", PlanCode.assistPremium, "kt-assist-premium-preselected")}
      <Typography {...heading} data-testid="kt-no-support-title">
        No support
      </Typography>
      <div data-testid="kt-no-support-description">
        Customer will be using support provided by the Partner and will not receive support from the remote Keystead Assist Team.
      </div>
    </Stack>
  );
}
