/*
 * Lays out the fields of one location, for a new one and a stored one alike. Whether the record
 * has an id decides most differences: a new location gets its own time zone field, a required
 * property type and the consents, while a stored one may show an email address. The fields read
 * and write the surrounding form, and `location` itself only supplies what isn't edited here. A
 * feature flag changes how notifications are switched and adds auto-claim.
 */
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import { use, useEffect, useState } from "react";
import { useFormContext } from "react-hook-form";
import { FeatureFlag } from "~/services/flags/FeatureFlag";
import { useSplitTreatment } from "~/services/flags/useSplitTreatment";
import type { Location } from "~/services/slices/Location";
import { FormField } from "~/ui/form/FormField";
import { LocationAddressFields } from "../address/LocationAddressFields";
import { LocationContext } from "../LocationContext";
import { FormCard } from "./FormCard";
import { LocationConsents } from "./LocationConsents";
import { formErrorMessages, type LocationFormValues, PROPERTY_TYPE_OPTIONS } from "./LocationFormValues";
import { LocationTimeZoneField, NewLocationTimeZoneField } from "./LocationTimeZoneField";
import { JobAndIspFields, LocationEmailField, LocationNameField } from "./locationFields";

const CONSENTS_DELAY_MS = 250;

/** The location's card. The surrounding form is given `toLocationValues(location)` as its `values`. */
export function LocationInformationForm({ location }: { location: Partial<Location> }) {
  const [hasAutoClaim] = useSplitTreatment(FeatureFlag.singleDeviceTakeover);
  const { locationHeaderData } = use(LocationContext);
  // `emptyLocation` has no id, so it counts as new.
  const exists = Boolean(location.locationId);
  // The consents come in a moment after the rest of the card, and never for a location that is
  // stored from the start.
  const asksConsent = useSettled(!exists);
  // Shared by a checkbox and a switch, of which the flag lets exactly one appear. Both write the
  // same form value.
  const notifyMe = { id: "location-notifications", name: "hasNotificationsEnabled", label: "Notify me" };

  return (
    <FormCard id="edit-location-info" title="Location Information">
      <Stack sx={{ alignItems: "flex-start", my: -2 }}>
        {!hasAutoClaim && <FormField type="checkbox" {...notifyMe} />}
        <PropertyTypeField isNew={!exists} />
      </Stack>
      <LocationNameField isPro={location.licenseType === "pro"} />
      {hasAutoClaim && (
        <Stack direction="row" sx={{ flexWrap: "wrap", columnGap: 4, my: -1 }}>
          <FormField type="switch" {...notifyMe} />
          <FormField type="switch" id="location-auto-claim" name="autoClaimEnabled" label="Auto-claim discovered devices" />
        </Stack>
      )}
      <div>
        <Typography variant="subtitle1" component="h3" sx={{ fontWeight: 500 }}>
          Verify Location Address
        </Typography>
        <Typography variant="body2" color="textSecondary" sx={{ mb: 4 }}>
          Velmora uses a verified address or latitude / longitude from a Postal Code for all Control systems.
        </Typography>
        <LocationAddressFields address={location} />
      </div>
      {exists ? <LocationTimeZoneField /> : <NewLocationTimeZoneField />}
      <JobAndIspFields isDisabledIspName={exists && locationHeaderData?.hasScanDevice} />
      {exists && location.email && <LocationEmailField email={location.email} />}
      {asksConsent && <LocationConsents />}
    </FormCard>
  );
}

/** False at first, then `value` once it has stood for a moment. */
function useSettled(value: boolean) {
  const [settled, setSettled] = useState(false);
  useEffect(() => {
    // If `value` goes from true to false after 100 ms, the cleanup cancels the first timer and
    // `settled` never turns true, so the consents don't flash up. The cleanup also stops the timer
    // when the card is removed.
    const timer = setTimeout(() => setSettled(value), CONSENTS_DELAY_MS);
    return () => clearTimeout(timer);
  }, [value]);
  return settled;
}

/** A new location's type is filled in as the user's own change. A stored location may have none. */
function PropertyTypeField({ isNew }: { isNew: boolean }) {
  const { getValues, setValue } = useFormContext<LocationFormValues>();
  useEffect(() => {
    // Fills only an empty value, so a type that is already chosen stays. `shouldDirty` lets the
    // preset count as a change, and `shouldValidate` checks it at once against the rule below.
    if (isNew && !getValues("rescom")) setValue("rescom", "residential", { shouldDirty: true, shouldValidate: true });
  }, [isNew, getValues, setValue]);

  // For a stored location `required` is `false`, which switches the rule off. One without a type
  // can therefore still be saved after a change elsewhere in the form.
  const validation = { required: isNew && formErrorMessages.required };
  return <FormField type="radio" row name="rescom" aria-label="Property type" options={PROPERTY_TYPE_OPTIONS} validation={validation} />;
}
