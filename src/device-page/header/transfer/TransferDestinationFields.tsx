import Autocomplete from "@mui/material/Autocomplete";
import Stack from "@mui/material/Stack";
import TextField from "@mui/material/TextField";
import Typography from "@mui/material/Typography";
import { useEffect, useEffectEvent, useMemo } from "react";
import { useFormContext, useWatch } from "react-hook-form";
import { useParams } from "react-router";
import { maxListLimit } from "~/services/allPages";
import { compareNaturally } from "~/services/format/compareNaturally";
import { useGetCustomersV2Query } from "~/services/slices/customers.slice";
import { useGetLocationsV3Query } from "~/services/slices/locations.slice";
import { useFormField } from "~/ui/form/useFormField";
import type { TransferValues } from "./transferRules";

type Choice = { id: string; label: string };

const FRESH_SECONDS = 10;

type Props = {
  isCustomerSource?: boolean;
  locationId?: string;
  /** A customer that is about to be deleted, and would take the devices along. */
  excludedCustomerId?: string;
};

/** The fields `customer` and `location` of the surrounding form. `locationId` is where the devices are now. */
export function TransferDestinationFields({ isCustomerSource, locationId, excludedCustomerId }: Props) {
  const { customerId: ownCustomerId } = useParams();
  const { setValue } = useFormContext<TransferValues>();
  const customerId = useWatch<TransferValues, "customer">({ name: "customer" });
  const customers = useGetCustomersV2Query({ limit: maxListLimit }, { refetchOnMountOrArgChange: FRESH_SECONDS });
  const locations = useGetLocationsV3Query({ customerId, limit: maxListLimit }, { skip: !customerId, refetchOnMountOrArgChange: true });

  // A chooser drops what is being typed when its chosen option is a new object.
  const customerChoices = useMemo(
    () =>
      customers.currentData?.items
        .filter((customer) => !customer.isSharedIn && (customer.customerId !== ownCustomerId || customer.totalLocations > 1))
        .filter((customer) => customer.customerId !== excludedCustomerId)
        .map((customer) => ({ id: customer.customerId, label: customer.name })),
    [customers.currentData, ownCustomerId, excludedCustomerId],
  );
  const locationChoices = useMemo(
    () =>
      locations.currentData?.items
        .filter((location) => location.locationId !== locationId)
        .map((location) => ({ id: location.locationId, label: location.name }))
        .sort((a, b) => compareNaturally(a.label, b.label)),
    [locations.currentData, locationId],
  );

  return (
    <Stack spacing={3}>
      {isCustomerSource && <Typography>Select customer and location to transfer device.</Typography>}
      <Chooser
        name="customer"
        label="Customer"
        choices={customerChoices}
        preferredId={ownCustomerId}
        hasFailed={customers.isError}
        // At once: while the next customer's locations load, the last one's must not be submitted.
        onValueChange={() => setValue("location", "", { shouldValidate: true })}
      />
      <Chooser
        key={customerId}
        name="location"
        label="Location"
        choices={customerId ? locationChoices : []}
        hasFailed={locations.isError}
      />
    </Stack>
  );
}

type ChooserProps = {
  name: "customer" | "location";
  label: string;
  /** Absent until they have been read. */
  choices?: Choice[];
  preferredId?: string;
  hasFailed: boolean;
  onValueChange?: () => void;
};

function Chooser({ name, label, choices, preferredId, hasFailed, onValueChange }: ChooserProps) {
  const { setValue } = useFormContext<TransferValues>();
  const [field] = useFormField({ name, required: true, onValueChange }, "" as string);
  const withId = (id?: string) => choices?.find((choice) => choice.id === id);
  const hasChoices = Boolean(choices?.length);
  const isLoading = !choices && !hasFailed;

  const preselect = useEffectEvent(() => {
    const choice = withId(field.value || preferredId) ?? choices?.at(0);
    setValue(name, choice?.id ?? "", { shouldValidate: true });
  });
  // The first choices may come from the cache, and the chosen one may have been deleted since.
  const isGone = Boolean(choices && field.value && !withId(field.value));
  useEffect(() => {
    if (hasChoices || isGone) preselect();
  }, [hasChoices, isGone]);

  const problem = choices ? field.errorText : hasFailed && `Unable to load the ${name}s, please try again.`;
  return (
    <Autocomplete
      fullWidth
      autoHighlight
      loading={isLoading}
      options={choices ?? []}
      value={withId(field.value) ?? null}
      getOptionKey={({ id }) => id}
      isOptionEqualToValue={(option, chosen) => option.id === chosen.id}
      onChange={(_, choice) => field.setValue(choice?.id ?? "")}
      onBlur={field.onBlur}
      renderInput={(params) => (
        <TextField
          {...params}
          required
          label={label}
          inputRef={field.ref}
          error={Boolean(problem)}
          helperText={problem || (isLoading ? "Loading…" : " ")}
        />
      )}
    />
  );
}
