/*
 * Shows the device notifications in the new grid or in the legacy table, as a feature flag
 * decides.
 */
import Stack from "@mui/material/Stack";
import { FeatureFlag } from "~/services/flags/FeatureFlag";
import { useSplitTreatment } from "~/services/flags/useSplitTreatment";
import { LoadingScreen } from "~/ui/routing/LoadingScreen";
import { lazyScreen } from "~/ui/routing/lazyScreen";
import { NotificationsGrid } from "./NotificationsGrid";

const LegacyNotificationsTable = lazyScreen(() => import("./older/LegacyNotificationsTable"), "LegacyNotificationsTable");

export function DeviceNotificationsPage() {
  const [hasGrid, isReady] = useSplitTreatment(FeatureFlag.dataGridUpdate);
  // `hasGrid` is not final before `isReady`; choosing earlier could load one table only to replace
  // it with the other.
  if (!isReady) return <LoadingScreen />;
  return (
    <Stack sx={{ height: "100%", px: { xs: "16px", sm: "24px" }, py: 3 }}>
      {hasGrid ? <NotificationsGrid /> : <LegacyNotificationsTable />}
    </Stack>
  );
}
