/*
 * Offers the release tiers a location may be moved to, as up to two dropdowns in one form card.
 * The first is filled from the signed-in user's tiers and the second from the location's dashboard
 * query, and each list passes through `offeredTiers`. The card holds no values itself: its fields
 * are named after form values, so the surrounding form keeps and saves them.
 */
import Stack from "@mui/material/Stack";
import { FeatureFlag } from "~/services/flags/FeatureFlag";
import { useSplitTreatment } from "~/services/flags/useSplitTreatment";
import { useUserDetails } from "~/services/session/UserDetailsContext";
import type { Location } from "~/services/slices/Location";
import { ReadFailure } from "~/ui/feedback/ReadFailure";
import { FormField } from "~/ui/form/FormField";
import { useLocationDashboardQuery } from "../dashboard/dashboard.slice";
import { FieldRow, FormCard } from "../form/FormCard";
import { InfoTip } from "../form/locationFields";
import { firmwareTierOf, offeredTiers } from "./locationDetails";

export function ReleaseTierCard({ location, isControllerBusy }: { location: Location; isControllerBusy: boolean }) {
  const [hasClientTiers] = useSplitTreatment(FeatureFlag.clientReleaseTiers);
  const dashboard = useLocationDashboardQuery(location.locationId);
  const automationTiers = offeredTiers(useUserDetails().releaseTiers, location.releaseTier);
  // Until the dashboard has answered, the list is undefined and `offeredTiers` turns it into an
  // empty one, so the firmware field stays away.
  const firmwareTiers = offeredTiers(dashboard.data?.items.firmwareReleaseTiers, firmwareTierOf(location));
  const showsAutomation = hasClientTiers && automationTiers.length > 0;
  // A single tier leaves nothing to choose. One enabled tier plus the withdrawn one the location
  // is on makes two, so the field is shown.
  const showsFirmware = firmwareTiers.length > 1 && firmwareTierOf(location) !== "";
  // An error while earlier data is still held doesn't count: the dropdown stays and no failure is
  // shown.
  const isFirmwareUnread = dashboard.isError && !dashboard.data;
  const hasFirmwarePart = showsFirmware || isFirmwareUnread;
  if (!showsAutomation && !hasFirmwarePart) return null;

  return (
    <FormCard id="edit-release-tier" title={showsAutomation && hasFirmwarePart ? "Release Tiers" : "Release Tier"}>
      <FieldRow>
        {showsAutomation && (
          <Stack direction="row" sx={{ alignItems: "center", gap: 2 }}>
            <FormField
              select
              name="releaseTier"
              label="Keystead"
              options={automationTiers}
              labelKey="description"
              disabled={isControllerBusy}
            />
            {isControllerBusy && (
              <InfoTip text="The device is still processing a previous request. The dropdown will become available once the process is complete." />
            )}
          </Stack>
        )}
        {showsFirmware && <FormField select name="firmwareReleaseTier" label="Firmware" options={firmwareTiers} labelKey="description" />}
      </FieldRow>
      {isFirmwareUnread && <ReadFailure text="The firmware release tiers could not be loaded." onReload={dashboard.refetch} />}
    </FormCard>
  );
}
