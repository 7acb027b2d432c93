/*
 * Lets the user pick a plan and, where the plan needs one, an expiration date. The choices come
 * from two catalogs, each offered only with the matching right. When editing, the plan is fixed
 * and only its date can change. The date field watches the chosen plan through the form context,
 * so it comes and goes with the choice.
 */
import dayjs, { type Dayjs } from "dayjs";
import utc from "dayjs/plugin/utc";
import { useEffect } from "react";
import { useFormContext, useWatch } from "react-hook-form";
import { isUnsetDate } from "~/automation/keystead-accounts/subscriptionTerms";
import { useUserDetails } from "~/services/session/UserDetailsContext";
import { PageLoadingIndicator } from "~/ui/feedback/PageLoadingIndicator";
import { ReadFailure } from "~/ui/feedback/ReadFailure";
import { FormActions } from "~/ui/form/FormActions";
import { FormDatePicker } from "~/ui/form/FormDatePicker";
import { FormField } from "~/ui/form/FormField";
import { FormV2 } from "~/ui/form/FormV2";
import { type SystemSubscription, useGetHalcyraPlanCatalogQuery, useGetKeysteadPlanCatalogQuery } from "./subscriptions.slice";

// `dayjs.utc` exists only after this call.
dayjs.extend(utc);

/** `subscription` is a plan's code. */
export type SubscriptionValues = { subscription: string; expirationDate: Dayjs };

/** The service sets the term of all other plans itself. */
export const needsExpiration = (sku: string) => sku.startsWith("KT");

type Props = { plan?: SystemSubscription; onSubmit: (values: SubscriptionValues) => unknown; onCancel: () => void };

export function SubscriptionForm({ plan, onSubmit, onCancel }: Props) {
  const { canManageKeysteadUsers, canManageHalcyraUsers } = useUserDetails();
  const keystead = useGetKeysteadPlanCatalogQuery();
  const halcyra = useGetHalcyraPlanCatalogQuery();

  // Both catalogs are awaited even if the user may manage just one, since the default values and
  // options below are worked out from them.
  if (keystead.isFetching || halcyra.isFetching) return <PageLoadingIndicator />;
  if (!keystead.data || !halcyra.data) {
    return <ReadFailure text="The plans could not be loaded." onReload={() => Promise.all([keystead.refetch(), halcyra.refetch()])} />;
  }

  const options = [...(canManageKeysteadUsers ? keystead.data.skus : []), ...(canManageHalcyraUsers ? halcyra.data.skus : [])];
  // A plan carries its name but no code, so the code is looked up by name. If the plan isn't among
  // the options, `edited` is undefined, the empty code needs no date and the confirm button is
  // disabled; the select then falls back to the plan's name as its value.
  const edited = options.find(({ name }) => name === plan?.planName);
  // Only the date can be edited. Without one the request would end the plan now.
  const hasNothingToEdit = Boolean(plan) && !needsExpiration(edited?.sku ?? "");

  return (
    <FormV2<SubscriptionValues>
      defaultValues={{
        subscription: edited?.sku ?? plan?.planName ?? "",
        expirationDate: dayjs.utc(isUnsetDate(plan?.planExpiration) ? undefined : plan?.planExpiration),
      }}
      onSuccess={onSubmit}
      style={{ display: "grid", gap: 24, paddingTop: 8 }}
    >
      <FormField
        name="subscription"
        type="select"
        label="Select a plan"
        required
        disabled={Boolean(plan)}
        options={options}
        valueKey="sku"
        labelKey="name"
      />
      <ExpirationField />
      <FormActions
        rightAligned
        sx={{ py: 0 }}
        confirmButtonContent={plan ? "Update" : "Add new"}
        confirmButtonDisabled={hasNothingToEdit}
        onCancel={onCancel}
      />
    </FormV2>
  );
}

function ExpirationField() {
  const { control, trigger } = useFormContext<SubscriptionValues>();
  // "KT" codes show the field. The empty code of a fresh form doesn't, so no date is asked for
  // before a plan is chosen.
  const isShown = needsExpiration(useWatch({ control, name: "subscription" }));

  // The date that it starts with is already past, and says at once why the form can't be sent.
  useEffect(() => {
    if (isShown) void trigger("expirationDate");
  }, [isShown, trigger]);

  // This return has to come after the hooks, which must run on every render. In the picker,
  // `minDate` still admits today, but the rule compares with the present moment, so today passes
  // only with a time that is yet to come.
  if (!isShown) return null;
  return (
    <FormDatePicker
      name="expirationDate"
      label="Pick expiration date"
      required
      minDate={dayjs.utc().startOf("day")}
      validation={{ validate: (date: Dayjs) => (date.isValid() && date.isAfter(dayjs())) || "Invalid expiration date" }}
    />
  );
}
