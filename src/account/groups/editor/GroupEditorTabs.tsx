/*
 * Splits the group form into three routed tabs for permissions, customer access and users. All of
 * them work on the form supplied by the surrounding context, so edits made in one tab are still
 * there after moving to another. The two selectors keep their own state while mounted: they start
 * from the form's current values and write their changes back with `setValue`.
 */
import HomeWorkOutlined from "@mui/icons-material/HomeWorkOutlined";
import PersonOutlined from "@mui/icons-material/PersonOutlined";
import SettingsOutlined from "@mui/icons-material/SettingsOutlined";
import Box from "@mui/material/Box";
import Card from "@mui/material/Card";
import CardContent from "@mui/material/CardContent";
import CardHeader from "@mui/material/CardHeader";
import { useFormContext, useWatch } from "react-hook-form";
import { Route, Routes } from "react-router";
import { FormRadioGroup } from "~/ui/form/FormRadioGroup";
import { useRouteBase } from "~/ui/routing/useRouteBase";
import { SwitchCard } from "~/ui/setting-rows/SwitchCard";
import { RouteTab } from "~/ui/tabs/RouteTab";
import { RouteTabs } from "~/ui/tabs/RouteTabs";
import type { CompanyUser } from "../../users/users.slice";
import { CustomerLocationSelector } from "./CustomerLocationSelector";
import { ACCESS_OPTIONS, useOwnCustomers, WithoutCustomers } from "./customerAccess";
import { GroupUserSelector } from "./GroupUserSelector";
import { type CustomerChoice, type GroupFormValues, toggled } from "./groupForm";
import { PermissionColumns } from "./PermissionColumns";

/**
 * `setValue` neither marks a field as changed nor validates it by default; without the first,
 * leaving the editor would not ask about these edits.
 */
const BY_USER = { shouldDirty: true, shouldValidate: true };

export function GroupEditorTabs({ users }: { users: CompanyUser[] }) {
  // The root is taken from the current route, so the same tabs work at the address of a new group
  // and of an existing one. `replace` keeps tab changes from piling up in the browser's history.
  const tabs = (
    <RouteTabs v2 replace rootPath={`${useRouteBase()}/*`} defaultTab="permissions">
      <RouteTab v2 id="addeditgroup__permissionsTab" to="permissions" label="Permissions" icon={<SettingsOutlined />} />
      <RouteTab v2 id="addeditgroup__customerAccessTab" to="customer-access" label="Customer Access" icon={<HomeWorkOutlined />} />
      <RouteTab v2 id="addeditgroup__usersTab" to="users" label="Users" icon={<PersonOutlined />} />
    </RouteTabs>
  );
  // The tab bar is a layout route around the three pages. The empty catch-all lets the bar render
  // at the bare address too, where it would otherwise match nothing.
  return (
    <Routes>
      <Route element={tabs}>
        <Route path="permissions" element={<GroupPermissionsTab />} />
        <Route path="customer-access" element={<GroupCustomerAccessTab />} />
        <Route path="users" element={<GroupUsersTab users={users} />} />
        <Route path="*" element={null} />
      </Route>
    </Routes>
  );
}

function GroupPermissionsTab() {
  return (
    <PermissionColumns
      renderCard={({ field, switchId, title, description }) => (
        <SwitchCard name={field} id={switchId} title={title} description={description} />
      )}
    />
  );
}

function GroupCustomerAccessTab() {
  const { control, getValues, setValue } = useFormContext<GroupFormValues>();
  // Watched because both values decide what is rendered, and the first is switched on another tab.
  const [isAdministrative, access] = useWatch({ control, name: ["hasAdministrationActions", "customerAccess"] });
  const read = useOwnCustomers();

  // Both lists are written together, since a choice consists of whole customers and single
  // locations. The selector also reports once on mount, so this runs before the user has touched
  // anything.
  function choose({ customerIds, locationIds }: CustomerChoice) {
    setValue("customerIds", customerIds, BY_USER);
    setValue("locationIds", locationIds, BY_USER);
  }

  // Covers customers that have not been read as well as an empty list; the whole read is passed on
  // so that the replacement can tell them apart.
  if (!read.customers?.length) return <WithoutCustomers {...read} />;
  // With administrative actions on, a stored "selectCustomers" shows as "allCustomers", the only
  // option left, and the selector is hidden. Switching them off brings the stored choice back,
  // with the selector starting from the ids still in the form.
  return (
    <Card variant="outlined">
      <CardHeader title="Customer Access" />
      <CardContent>
        <FormRadioGroup
          name="customerAccess"
          aria-label="Customer Access"
          validation={{ required: true }}
          options={ACCESS_OPTIONS.filter(({ value }) => value === "allCustomers" || !isAdministrative)}
          // The choice itself is kept, for whoever switches the administrative actions off again.
          {...(isAdministrative && { value: "allCustomers" })}
        />
        {access === "selectCustomers" && !isAdministrative && (
          <Box sx={{ mt: 2 }}>
            <CustomerLocationSelector customers={read.customers} startChoice={getValues()} onChange={choose} />
          </Box>
        )}
      </CardContent>
    </Card>
  );
}

function GroupUsersTab({ users }: { users: CompanyUser[] }) {
  const { getValues, setValue } = useFormContext<GroupFormValues>();
  // Each toggle reads the ids from the form at that moment, so quick successive clicks add up.
  // `getValues` doesn't subscribe, so a toggle causes no render through it.
  return (
    <Card variant="outlined">
      <CardHeader title="Users" />
      <CardContent>
        <GroupUserSelector
          users={users}
          startIds={getValues("userIds")}
          onToggle={(userId) => setValue("userIds", toggled(getValues("userIds"), userId), { shouldDirty: true })}
        />
      </CardContent>
    </Card>
  );
}
