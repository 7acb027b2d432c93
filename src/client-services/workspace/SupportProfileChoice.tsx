/*
 * Lets the user choose which of two support contacts applies to a location, and shows the chosen
 * one's email and phone. The contacts come from one of two places: the owning dealer if the
 * location is shared in, or the user's own company if not. A pick is written to the location's
 * stored record, which is then read again; meanwhile the picked number already shows as selected.
 */
import FormControlLabel from "@mui/material/FormControlLabel";
import FormLabel from "@mui/material/FormLabel";
import Radio from "@mui/material/Radio";
import RadioGroup from "@mui/material/RadioGroup";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import { skipToken } from "@reduxjs/toolkit/query";
import { use, useId } from "react";
import { useCustomer } from "~/customers/useCustomer";
import { LocationContext } from "~/locations/LocationContext";
import { useLocationIds } from "~/locations/useLocationIds";
import { UNEXPECTED_ERROR_TEXT } from "~/services/failure";
import { useGetCompaniesV1Query } from "~/services/slices/companies.slice";
import { locationsApi } from "~/services/slices/locations.slice";
import { storedRecord } from "~/services/storedRecord";
import { ON_OPENING } from "~/services/useReadOnOpening";
import { useReadFailureMessage } from "~/ui/snackbar/useReadFailureMessage";
import { useCommand } from "~/ui/writes/useCommand";
import { type SupportProfiles, useGetCompaniesSupportprofilesV1Query, usePutLocationsV1Mutation } from "./workspace.slice";

/** The contacts of the dealer who owns the location; nothing while there is none to choose from. */
function useSupportProfiles(): SupportProfiles | undefined {
  const { locationData } = use(LocationContext);
  const isSharedIn = Boolean(locationData?.isSharedIn);
  const customer = useCustomer(useLocationIds().customerId);
  // False or undefined while there is no owner to ask about, and then the query below is skipped.
  const ownerId = isSharedIn && customer.data?.myDealer;
  const ofOwner = useGetCompaniesSupportprofilesV1Query(ownerId ? { id: ownerId } : skipToken, ON_OPENING);
  // Waits for the location, because until then `isSharedIn` is false merely for lack of data. At
  // most one of the two contact queries runs.
  const ownCompany = useGetCompaniesV1Query(locationData && !isSharedIn ? {} : skipToken, ON_OPENING);
  useReadFailureMessage({ error: isSharedIn ? customer.hasFailed || ofOwner.error : ownCompany.error }, UNEXPECTED_ERROR_TEXT);

  if (isSharedIn) return ofOwner.currentData;
  const company = ownCompany.currentData?.items.at(0);
  // One contact is enough to offer the choice. With neither, undefined hides it.
  return company?.supportProfile1 || company?.supportProfile2 ? company : undefined;
}

/** Which of the dealer's two support contacts the end-user app shows at this location. */
export function SupportProfileChoice() {
  const { locationData } = use(LocationContext);
  const profiles = useSupportProfiles();
  const [changeLocation] = usePutLocationsV1Mutation();
  const { run, underWay } = useCommand<number>();
  const labelId = useId();
  // Stands after the hooks, which React needs to run in the same order on each render.
  if (!profiles || !locationData) return null;

  const { customerId, locationId } = locationData;
  // The latest pick under way comes first, then the stored number, then 1 where none is stored. If
  // 1 is stored and 2 was just picked, 2 shows at once, and 1 returns if the change fails.
  const selected = underWay.at(-1) ?? (locationData.supportProfile || 1);
  const contact = selected === 1 ? profiles.supportProfile1 : profiles.supportProfile2;

  // Takes a number, though the radio group reports its value as a string, hence the conversion
  // where it is called. Without it the comparison with 1 above would fail.
  function pick(supportProfile: number) {
    const storedLocation = storedRecord(locationsApi.endpoints.getLocationsV3, { customerId, locationId });
    run({
      asked: supportProfile,
      send: () => storedLocation.write(() => changeLocation({ locationId, supportProfile }).unwrap()),
      thenRead: storedLocation,
      success: `Location set to support profile number ${supportProfile}`,
      failure: "Unable to change support profile",
    });
  }

  return (
    <div>
      <Stack direction="row" sx={{ alignItems: "center", gap: 3 }}>
        <FormLabel id={labelId}>Support Profile</FormLabel>
        <RadioGroup row aria-labelledby={labelId} value={selected} onChange={(_event, value) => pick(Number(value))}>
          <FormControlLabel value={1} label="1" control={<Radio />} />
          <FormControlLabel value={2} label="2" control={<Radio />} />
        </RadioGroup>
      </Stack>
      {contact && (
        <Typography variant="body2" color="textSecondary" sx={{ overflowWrap: "anywhere" }}>
          {contact.email} {contact.phone}
        </Typography>
      )}
    </div>
  );
}
