/*
 * Puts together the network controls of a location: the customer's wireless profiles and the
 * location's own network settings. Four reads start side by side, and the access points decide
 * what the upper half shows. If one of them has new firmware waiting, the update prompt takes the
 * place of the profile button and table. The settings card below is shown in both cases.
 */
import Button from "@mui/material/Button";
import Stack from "@mui/material/Stack";
import { Link } from "react-router";
import { useLocationIds } from "~/locations/useLocationIds";
import { useLocationDevices } from "~/services/devices/useLocationDevices";
import { DevicesActions } from "~/services/facades/DevicesActions";
import { filterPair, joinFilters } from "~/services/filters";
import { useGetLocationsHeaderV1Query } from "~/services/slices/locationHeader.slice";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import { FontIcon } from "~/ui/icons/FontIcon";
import { LegacyProgress } from "~/ui/older/LegacyProgress";
import { useFreshRead } from "~/ui/writes/useFreshRead";
import { networkControlsAddress } from "../clientServiceAddresses";
import { AccessPointFirmwarePrompt } from "./AccessPointFirmwarePrompt";
import { NetworkSettingsCard } from "./NetworkSettingsCard";
import { useProfileRows } from "./useProfileRows";
import { WirelessProfilesTable } from "./WirelessProfilesTable";

/** Of all the customer's locations, as the profiles are. */
async function readAccessPoints(customerId: string) {
  // Both conditions go to the service as one filter, so the list comes back already limited to
  // this customer's access points.
  const filter = joinFilters(filterPair("customerId", customerId), filterPair("type", "WAP"));
  return (await DevicesActions.getDevices({ filter })).data.items;
}

export function NetworkControls() {
  const ids = useLocationIds();
  const header = useGetLocationsHeaderV1Query({ locationId: ids.locationId });
  const devices = useLocationDevices(ids.locationId);
  const profiles = useProfileRows(ids.customerId);
  const accessPoints = useFreshRead(() => readAccessPoints(ids.customerId));
  // Stands after the hooks, since React needs them called in the same order on every render. The
  // access points are awaited on each fetch, not just the first, so the choice between prompt and
  // table is not made from an older list.
  if (accessPoints.isFetching || header.isLoading || devices.isLoading) return <LegacyProgress variant="horizontal" />;

  // Undefined after a failed read and 0 when there are none. Both disable the add button, but the
  // table receives the value as it is and can tell them apart.
  const accessPointCount = accessPoints.currentData?.length;
  // A failed read counts as nothing outdated, so the failure notice appears above the profiles and
  // not above an empty prompt.
  const outdated = accessPoints.currentData?.filter((accessPoint) => accessPoint.isFirmwareUpdateAvailable) ?? [];
  const addProfileLink = `${networkControlsAddress(ids)}/add-profile`;

  // Each failure notice covers its own read, so a missing header does not hide the profiles, and
  // missing access points do not hide the settings card.
  return (
    <Stack sx={{ gap: 3 }}>
      <WaitOrFailure read={accessPoints} text="The customer's access points could not be loaded." wait={null} />
      {outdated.length > 0 ? (
        <AccessPointFirmwarePrompt accessPoints={outdated} />
      ) : (
        <>
          <Button
            id="addProfile__button"
            variant="contained"
            startIcon={<FontIcon variant="add" />}
            component={Link}
            to={addProfileLink}
            disabled={!accessPointCount}
            sx={{ alignSelf: "flex-start" }}
          >
            Add Profile
          </Button>
          <WirelessProfilesTable {...profiles} accessPointCount={accessPointCount} addProfileLink={addProfileLink} />
        </>
      )}
      <WaitOrFailure read={header} text="The state of the location's router could not be loaded." wait={null} />
      <NetworkSettingsCard header={header.currentData} devices={devices.data} />
    </Stack>
  );
}
