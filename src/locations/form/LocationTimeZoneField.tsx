import { useEffect, useRef } from "react";
import { useFormContext, useFormState, useWatch } from "react-hook-form";
import { browserZoneName } from "~/services/time-zones/siteClock";
import { useTimeZones } from "~/services/time-zones/useTimeZones";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import { FormField } from "~/ui/form/FormField";
import { formErrorMessages, type LocationFormValues } from "./LocationFormValues";
import { keepsTimeOf } from "./regionZones";

const OTHER_ZONE = "This address may have another time zone. Please choose the site's.";

function ZoneField({ isLeftOpen, required }: { isLeftOpen: boolean; required?: boolean }) {
  const [zones, , read] = useTimeZones();
  const field = (
    <FormField
      select
      name="timezone"
      label="Time Zone"
      options={zones}
      required={required}
      helperText={isLeftOpen && OTHER_ZONE}
      parseError={() => (isLeftOpen ? OTHER_ZONE : formErrorMessages.required)}
    />
  );
  return <WaitOrFailure read={read} text="The time zones could not be loaded." wait={field} />;
}

function useZoneAndRegion() {
  const [timezone, state, countryShortCode = ""] = useWatch<LocationFormValues, ["timezone", "state", "countryShortCode"]>({
    name: ["timezone", "state", "countryShortCode"],
  });
  const isKnownElsewhere = (zoneName: string) => countryShortCode !== "" && !keepsTimeOf(zoneName, { state, countryShortCode });
  return { timezone, isKnownElsewhere };
}

/** The stored zone stays beside a new address, but not without a word. */
export function LocationTimeZoneField() {
  const { dirtyFields } = useFormState<LocationFormValues>();
  const { timezone, isKnownElsewhere } = useZoneAndRegion();
  const [zones] = useTimeZones();
  const stored = !dirtyFields.timezone && zones.find(({ id }) => id === timezone);
  const hasMoved = dirtyFields.state || dirtyFields.countryShortCode;
  return <ZoneField isLeftOpen={Boolean(hasMoved && stored && isKnownElsewhere(stored.name))} />;
}

/** Offers the browser's time zone until the user chooses one, unless the address is known to have another. */
export function NewLocationTimeZoneField() {
  const { getValues, setValue } = useFormContext<LocationFormValues>();
  const { timezone, isKnownElsewhere } = useZoneAndRegion();
  const [, browserZone] = useTimeZones();
  const isElsewhere = isKnownElsewhere(browserZoneName());
  const zoneId = (!isElsewhere && browserZone?.id) || "";
  const offered = useRef("");

  useEffect(() => {
    if (getValues("timezone") !== offered.current) return;
    offered.current = zoneId;
    setValue("timezone", zoneId, { shouldValidate: Boolean(zoneId) });
  }, [zoneId, getValues, setValue]);

  return <ZoneField required isLeftOpen={isElsewhere && !timezone} />;
}
