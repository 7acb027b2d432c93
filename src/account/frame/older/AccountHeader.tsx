/*
 * Lays out the classic account page: an editable company name, the account number, the tab bar
 * and, below it, the routed tab through the outlet. Renaming starts from the menu, goes through
 * `rename` to the service and then into the shared company context, from which the title takes its
 * value. The tab bar is a component of its own that works out the user, flag and showroom access
 * for `buildLegacyAccountTabs`.
 */
import Box from "@mui/material/Box";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import { useState } from "react";
import { Outlet } from "react-router";
import { apiClient } from "~/services/apiClient";
import { FeatureFlag } from "~/services/flags/FeatureFlag";
import { useSplitTreatment } from "~/services/flags/useSplitTreatment";
import { useCompany } from "~/services/session/CompanyContext";
import { useUserDetails } from "~/services/session/UserDetailsContext";
import { Menu } from "~/ui/menus/Menu";
import { MenuItem } from "~/ui/menus/MenuItem";
import { LegacyProgress } from "~/ui/older/LegacyProgress";
import { LegacyTab } from "~/ui/older/tabs/LegacyTab";
import { LegacyTabs } from "~/ui/older/tabs/LegacyTabs";
import { BaseLayout } from "~/ui/page/BaseLayout";
import { PageTitleEditable } from "~/ui/page/PageTitleEditable";
import { ScreenSuspense } from "~/ui/routing/ScreenSuspense";
import { useApiErrorSnackbar } from "~/ui/snackbar/useApiErrorSnackbar";
import { accountRoot } from "../../accountAddress";
import { useShowroomAccess } from "../../management/older/useShowroomAccess";
import { buildLegacyAccountTabs } from "../buildAccountTabs";
import type { CompanyNameForm } from "../useCompanyNameEdit";

/** The classic account page. */
export function AccountHeader() {
  const { firstName, lastName, isOps } = useUserDetails();
  const { companyId, name, accountNum, update } = useCompany();
  const reportFailure = useApiErrorSnackbar();
  // Set by the menu's "Edit Name", and cleared by discarding or by a successful rename.
  const [isEditing, setIsEditing] = useState(false);

  async function rename({ companyName }: CompanyNameForm) {
    // An empty name or a company without an id sends nothing and leaves the field open.
    if (!companyName || !companyId) return;
    try {
      // The order matters: the shared name changes and the field closes only after the service has
      // accepted. A failure skips both steps, so the user can press Save again without retyping.
      await apiClient.put("/v1/companies", { companyId, name: companyName });
      // Changes the name in the context itself, so the title follows without another read. The
      // updater keeps the company's other fields as they are at that moment.
      update((company) => ({ ...company, name: companyName }));
      setIsEditing(false);
    } catch (failure) {
      // The failure ends here, so the promise given to the title field resolves even when the
      // rename was refused.
      reportFailure(failure, "Something went wrong");
    }
  }

  return (
    <BaseLayout page="AccountHeader">
      <Stack direction="row" sx={{ alignItems: "center", justifyContent: "space-between", flexWrap: "wrap", gap: 2, py: 2 }}>
        <PageTitleEditable<CompanyNameForm>
          backArrow
          name="companyName"
          value={name}
          upperSubtitle={[firstName, lastName].join(" ")}
          editMode={isEditing}
          TextFieldElementProps={{ placeholder: "Company Name" }}
          onSuccess={rename}
          onDiscard={() => setIsEditing(false)}
        />
        <Stack direction="row" sx={{ alignItems: "center", gap: 2, ml: "auto" }}>
          {!isOps && (
            <Menu id="account">
              <MenuItem id="account__menuEdit" label="Edit Name" icon="edit" onClick={() => setIsEditing(true)} />
            </Menu>
          )}
          <Box sx={{ px: 3, py: 1, border: 1, borderColor: "divider", borderRadius: 1, textAlign: "center" }}>
            <Typography sx={{ fontWeight: 500 }}>{accountNum}</Typography>
            <Typography variant="caption" color="textSecondary">
              Velmora Account
            </Typography>
          </Box>
        </Stack>
      </Stack>
      <LegacyAccountTabs />
      <ScreenSuspense fallback={<LegacyProgress variant="horizontal" />}>
        <Outlet />
      </ScreenSuspense>
    </BaseLayout>
  );
}

function LegacyAccountTabs() {
  const user = useUserDetails();
  const [isUINewAccountSection] = useSplitTreatment(FeatureFlag.uiNewAccountSection);
  // Only "granted" adds the tab; any other answer from the hook keeps it out of the bar.
  const shouldHaveAccountManagementTab = useShowroomAccess() === "granted";

  // Entries hold only a path segment, so the root is put before it: "users" becomes
  // /account/users, or /ops/account/users for operations staff. Ids serve as keys because they
  // differ within a list.
  return (
    <LegacyTabs>
      {buildLegacyAccountTabs({ user, isUINewAccountSection, shouldHaveAccountManagementTab }).map(({ id, label, icon, path }) => (
        <LegacyTab key={id} id={id} label={label} icon={icon} path={`${accountRoot(user.isOps)}/${path}`} />
      ))}
    </LegacyTabs>
  );
}
