/*
 * Builds the tabs' paths from the route's controller and draws the page title above them. The rest
 * of the path names the open tab, and one that names none is sent to the devices tab.
 */
import Box from "@mui/material/Box";
import { Navigate, useNavigate, useParams } from "react-router";
import { LegacyTab } from "~/ui/older/tabs/LegacyTab";
import { LegacyTabs } from "~/ui/older/tabs/LegacyTabs";
import { PageTitle } from "~/ui/page/PageTitle";
import { useProjectAddresses } from "../project-cards/useProjectAddresses";
import { categoryBrand } from "../projectTypes";
import { AutomationDevicesTab } from "./AutomationDevicesTab";
import { ConfigurationTab } from "./ConfigurationTab";

/**
 * Each page is both the last part of a tab's path and the value compared with the route. The
 * redirect below writes "devices" out, so renaming that page means changing both.
 */
const tabs = [
  { page: "devices", label: "Devices", component: AutomationDevicesTab },
  { page: "configuration_troubleshooting", label: "Configuration & Troubleshooting", component: ConfigurationTab },
];

/** The frame of the System Management page: its title, and the two tabs with their contents. */
export function SystemManagementHeader() {
  // The "*" holds all that follows the matched route, and has to equal a page exactly: "devices/x"
  // is redirected.
  const { deviceId = "", categoryId, "*": openPage } = useParams();
  const { management, managementOf } = useProjectAddresses();
  const navigate = useNavigate();
  const base = managementOf(deviceId);
  // With replace, the Back button doesn't return to the address that redirects.
  if (!tabs.some(({ page }) => page === openPage)) return <Navigate replace to={`${base}/devices`} />;

  // A new key makes React mount the tabs afresh when the controller changes, so no state carries
  // over from the last one.
  return (
    <Box key={base} sx={{ py: 3 }}>
      <Box sx={{ mb: 2 }}>
        <PageTitle
          backArrow
          backClickHandler={() => navigate(management)}
          title={`${categoryBrand(categoryId) || "Orrin"} System Management`}
        />
      </Box>
      <LegacyTabs>
        {tabs.map(({ page, ...tab }) => (
          <LegacyTab key={page} path={`${base}/${page}`} {...tab} />
        ))}
      </LegacyTabs>
    </Box>
  );
}
