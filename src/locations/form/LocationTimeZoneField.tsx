/*
 * Draws the time zone select of a location form and warns, without touching the value, when an
 * edited state or country may keep another time. Both components find the form through
 * react-hook-form's context, so a form provider has to be above them. The variant for new
 * locations fills an empty field first and leaves the drawing to the other.
 */
import { useEffect } from "react";
import { useFormContext, useFormState, useWatch } from "react-hook-form";
import { useTimeZones } from "~/services/time-zones/useTimeZones";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import { FormField } from "~/ui/form/FormField";
import { formErrorMessages, type LocationFormValues } from "./LocationFormValues";
import { keepsTimeOf } from "./regionZones";

/** Nobody's own choice gives way to a new address, but the field says so where that may have another time zone. */
export function LocationTimeZoneField({ required }: { required?: boolean }) {
  const { dirtyFields } = useFormState<LocationFormValues>();
  const [timezone, state, countryShortCode] = useWatch<LocationFormValues, ["timezone", "state", "countryShortCode"]>({
    name: ["timezone", "state", "countryShortCode"],
  });
  const [zones, , read] = useTimeZones();
  // Once the user has picked a zone this is false, and the hint goes away with it.
  const preset = !dirtyFields.timezone && zones.find(({ id }) => id === timezone);
  const hasMoved = (dirtyFields.state || dirtyFields.countryShortCode) && countryShortCode;
  const isElsewhere = hasMoved && preset && !keepsTimeOf(preset.name, { state, countryShortCode });
  const field = (
    <FormField
      select
      name="timezone"
      label="Time Zone"
      options={zones}
      required={required}
      helperText={isElsewhere && "This address may have another time zone. Please choose the site's."}
      parseError={() => formErrorMessages.required}
    />
  );
  return <WaitOrFailure read={read} text="The time zones could not be loaded." wait={field} />;
}

/** Starts with the browser's time zone. */
export function NewLocationTimeZoneField() {
  const { getValues, resetField } = useFormContext<LocationFormValues>();
  const [, browserZone] = useTimeZones();
  useEffect(() => {
    // Resetting with a new default keeps the field out of `dirtyFields`, so the browser's zone
    // still counts as preset and the hint can appear.
    if (browserZone && !getValues("timezone")) resetField("timezone", { defaultValue: browserZone.id });
  }, [browserZone, getValues, resetField]);
  return <LocationTimeZoneField required />;
}
