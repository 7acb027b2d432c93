/*
 * Lets the user choose a customer and one of its locations as the destination of devices. The
 * chosen ids live in the surrounding form, while this code reads the lists and leaves out
 * unsuitable choices. The chosen customer drives the query for locations, and each field proposes
 * a choice when its list arrives, so a proposed customer leads to a proposed location without any
 * input. Another customer empties the location until the new list is there.
 */
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import { useEffect, useEffectEvent, useState } from "react";
import { useFormContext, useWatch } from "react-hook-form";
import { useParams } from "react-router";
import { maxListLimit } from "~/services/allPages";
import { compareNaturally } from "~/services/format/compareNaturally";
import { useGetCustomersV2Query } from "~/services/slices/customers.slice";
import { useGetLocationsV3Query } from "~/services/slices/locations.slice";
import { FormChooser } from "~/ui/fields/chooser/FormChooser";
import type { TransferValues } from "./transferRules";

type Choice = { id: string; label: string };

/**
 * A cached customer list older than this is read again on mounting. Locations are read again at
 * each mount or change of customer.
 */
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

  // The customer of the page is offered only with more than one location. With `totalLocations` 1,
  // the devices' present place would be the only one, and it is left out below.
  const customerChoices = customers.currentData?.items
    .filter((customer) => !customer.isSharedIn && (customer.customerId !== ownCustomerId || customer.totalLocations > 1))
    .filter((customer) => customer.customerId !== excludedCustomerId)
    .map((customer) => ({ id: customer.customerId, label: customer.name }));
  // `currentData` is undefined while another customer's locations load. `data` would still hold
  // the last customer's, and one of those could be proposed.
  const locationChoices = locations.currentData?.items
    .filter((location) => location.locationId !== locationId)
    .map((location) => ({ id: location.locationId, label: location.name }))
    .sort((a, b) => compareNaturally(a.label, b.label));

  return (
    <Stack spacing={4}>
      {isCustomerSource && <Typography>Select customer and location to transfer device.</Typography>}
      <DestinationField
        name="customer"
        label="Customer"
        choices={customerChoices}
        preferredId={ownCustomerId}
        hasFailed={customers.isError}
        // At once: while the next customer's locations load, the last one's must not be submitted.
        onValueChange={() => setValue("location", "", { shouldValidate: true })}
      />
      <DestinationField
        key={customerId}
        name="location"
        label="Location"
        choices={customerId ? locationChoices : []}
        hasFailed={locations.isError}
      />
    </Stack>
  );
}

type DestinationProps = {
  name: "customer" | "location";
  label: string;
  /** Absent until they have been read. */
  choices?: Choice[];
  preferredId?: string;
  hasFailed: boolean;
  onValueChange?: () => void;
};

/** Proposes a destination until the user types another one. */
function DestinationField({ name, label, choices, preferredId, hasFailed, onValueChange }: DestinationProps) {
  const { setValue } = useFormContext<TransferValues>();
  const chosenId = useWatch<TransferValues, typeof name>({ name });
  // The location field is keyed by customer, so this is false again after a change of customer and
  // a location is proposed anew.
  const [isTyped, setIsTyped] = useState(false);
  const withId = (id?: string) => choices?.find((choice) => choice.id === id);
  const hasChoices = Boolean(choices?.length);
  // A failed read ends the loading although there are still no choices, and the error text takes
  // over.
  const isLoading = !choices && !hasFailed;

  // A chosen id that is still in the list stays. Otherwise the preferred one is taken, then the
  // first: from a and b with b preferred, b is set. Once the user has typed, nothing is proposed
  // and a vanished choice becomes "". As an effect event it sees the latest values without making
  // the effect run for each of them.
  const propose = useEffectEvent(() => {
    const proposal = isTyped ? undefined : (withId(preferredId) ?? choices?.at(0));
    const choice = withId(chosenId) ?? proposal;
    setValue(name, choice?.id ?? "", { shouldValidate: true });
  });
  // The first choices may come from the cache, and the chosen one may have been deleted since.
  const isGone = Boolean(choices && chosenId && !withId(chosenId));
  // Runs when choices first appear and when the chosen one vanishes, not for each new list. With
  // "boathouse" chosen and a fresh list of only "slipway", `isGone` turns true and "slipway" is
  // set.
  useEffect(() => {
    if (hasChoices || isGone) propose();
  }, [hasChoices, isGone]);

  return (
    <FormChooser
      fullWidth
      required
      name={name}
      loading={isLoading}
      options={choices ?? []}
      errorText={hasFailed && !choices && `Unable to load the ${name}s, please try again.`}
      onValueChange={onValueChange}
      onInput={() => setIsTyped(true)}
      field={{ label, helperText: isLoading && "Loading…" }}
    />
  );
}
