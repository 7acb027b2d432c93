/*
 * Links to a customer's further locations and users as tabs, with the customer id taken from the
 * route; without the multi-site flag the whole bar is left out, and for a customer that is shared
 * in the users tab is.
 */
import { useParams } from "react-router";
import { FeatureFlag } from "~/services/flags/FeatureFlag";
import { useSplitTreatment } from "~/services/flags/useSplitTreatment";
import { customerAddress } from "~/services/session/addresses";
import { LegacyTab } from "~/ui/older/tabs/LegacyTab";
import { LegacyTabs } from "~/ui/older/tabs/LegacyTabs";

export function CustomerTabs({ isSharedIn }: { isSharedIn: boolean }) {
  const { customerId = "" } = useParams();
  const [isMultiSite] = useSplitTreatment(FeatureFlag.multiSiteManagement);
  if (!isMultiSite) return null;
  return (
    <LegacyTabs noSpread>
      <LegacyTab id="locations_tabs" label="Locations" path={customerAddress(customerId, "more-locations")} />
      {!isSharedIn && <LegacyTab id="users__tab" label="Users" path={customerAddress(customerId, "users")} />}
    </LegacyTabs>
  );
}
