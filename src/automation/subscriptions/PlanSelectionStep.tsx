/*
 * Draws the plans as radio cards, with the Assist options as checkboxes below Connect once that is
 * chosen. A flag decides whether the legacy plan is offered too; without it Connect is the sole
 * choice and is selected at once. The options and the rules for filling the form come from
 * `usePlanOptions`, so clicks go through its functions.
 */
import Card from "@mui/material/Card";
import LinearProgress from "@mui/material/LinearProgress";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import { type ReactNode, useEffect, useEffectEvent } from "react";
import { useFormContext, useWatch } from "react-hook-form";
import { FeatureFlag } from "~/services/flags/FeatureFlag";
import { useSplitTreatment } from "~/services/flags/useSplitTreatment";
import { FormField } from "~/ui/form/FormField";
import { PlanCode } from "./plans";
import type { SubscriptionPlan } from "./subscriptions.slice";
import { type PlanOption, type PlanValues, usePlanOptions } from "./usePlanOptions";

/** Chooses the plans to present to a customer. It fills the `PlanValues` of the form around it. */
export function PlanSelectionStep({ subscriptions, isLoading }: { subscriptions: SubscriptionPlan[]; isLoading?: boolean }) {
  const [offersLegacyPlan] = useSplitTreatment(FeatureFlag.legacyFarviewOption);
  const { ktConnect, legacyFarview, subplans, choosePlan, offerAssist } = usePlanOptions(subscriptions);
  const { getValues } = useFormContext<PlanValues>();
  // Called for the rerender alone: it subscribes to the plan, and `getValues` below then reads the
  // current value.
  useWatch<PlanValues>({ name: "plan" });
  const isConnectChosen = getValues("plan") === PlanCode.connect;

  // An effect event sees the latest `choosePlan` without being a dependency, so a new function on
  // a render does not run the effect again.
  const chooseConnect = useEffectEvent(() => choosePlan(PlanCode.connect));
  useEffect(() => {
    // This does not wait for the list of plans, so Connect gets chosen even if that read fails.
    // With the legacy plan on offer nothing is preselected.
    if (!offersLegacyPlan && !isConnectChosen) chooseConnect();
  }, [offersLegacyPlan, isConnectChosen]);

  // Has to stay below the hooks, which must run in the same order on every render.
  if (isLoading) return <LinearProgress aria-label="Loading" />;

  const planCard = ({ sku, name, description }: PlanOption) => (
    <PlanCard description={description}>
      <FormField type="radio" name="plan" value={sku} label={name} onValueChange={() => choosePlan(sku)} />
    </PlanCard>
  );
  return (
    <Stack spacing={2}>
      {ktConnect && planCard(ktConnect)}
      {isConnectChosen && subplans.length > 0 && (
        <Stack spacing={2} sx={{ pl: { xs: 3, sm: 6 } }}>
          {subplans.map(({ sku, name, description }) => (
            <PlanCard key={sku} description={description}>
              <FormField type="checkbox" name="subplans" label={name} onValueChange={(isOn: unknown) => offerAssist(Boolean(isOn))} />
            </PlanCard>
          ))}
        </Stack>
      )}
      {offersLegacyPlan && planCard(legacyFarview)}
    </Stack>
  );
}

function PlanCard({ description, children }: { description: ReactNode; children: ReactNode }) {
  return (
    <Card variant="outlined" sx={{ px: 3, pt: 1, pb: 3 }}>
      {children}
      <Typography component="div" variant="body2" color="textSecondary" sx={{ whiteSpace: "pre-line" }}>
        {description}
      </Typography>
    </Card>
  );
}
