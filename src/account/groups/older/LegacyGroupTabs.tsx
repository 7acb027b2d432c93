/*
 * Lays out the older group editor's three tabs: permissions, customer access and users. The draft
 * lives in the `editor` object from `useAddEditGroup`; each tab reads its values from there and
 * reports every change back, so no tab keeps a copy that has to be saved separately. The customers
 * come from a read that the parent made, and their tab shows a substitute while there are none.
 */
import Box from "@mui/material/Box";
import Typography from "@mui/material/Typography";
import { Card } from "~/ui/older/Card";
import { CardHeader } from "~/ui/older/CardHeader";
import { LegacyRadio } from "~/ui/older/fields/LegacyRadio";
import { LegacyTab } from "~/ui/older/tabs/LegacyTab";
import { LegacyTabs } from "~/ui/older/tabs/LegacyTabs";
import { useRouteBase } from "~/ui/routing/useRouteBase";
import { ToggleCard } from "~/ui/setting-rows/ToggleCard";
import type { CompanyUser } from "../../users/users.slice";
import { CustomerLocationSelector } from "../editor/CustomerLocationSelector";
import { ACCESS_OPTIONS, type useOwnCustomers, WithoutCustomers } from "../editor/customerAccess";
import { GroupUserSelector } from "../editor/GroupUserSelector";
import { hasAllCustomers } from "../editor/groupForm";
import { PermissionColumns } from "../editor/PermissionColumns";
import type { AddEditGroupState } from "./useAddEditGroup";

type Props = { isEditing: boolean; users: CompanyUser[]; customerRead: ReturnType<typeof useOwnCustomers>; editor: AddEditGroupState };

/**
 * Keyed by the values of `ACCESS_OPTIONS`, by which the radios look up their element ids.
 */
const RADIO_IDS = { allCustomers: "giveAllCustomers__radio", selectCustomers: "selectWhichCustomers__radio" };

export function LegacyGroupTabs({ isEditing, users, customerRead, editor }: Props) {
  const base = useRouteBase();
  // Gives the tabs different element ids by mode, such as "groupEditUsers__tab" and
  // "groupAddUsers__tab".
  const idStart = isEditing ? "groupEdit" : "groupAdd";
  return (
    <LegacyTabs shouldPreserveContent>
      <LegacyTab
        replace
        id={`${idStart}Permissions__tab`}
        path={`${base}/permissions`}
        label="Permissions"
        icon="cog"
        render={() => <GroupsPermissions editor={editor} />}
      />
      <LegacyTab
        replace
        id={`${idStart}CustomerAccess__tab`}
        path={`${base}/customer-access`}
        label="Customer Access"
        icon="members"
        render={() => <GroupsCustomerAccess customerRead={customerRead} editor={editor} />}
      />
      <LegacyTab
        replace
        id={`${idStart}Users__tab`}
        path={`${base}/users`}
        label="Users"
        icon="user"
        render={() => <GroupsUsers users={users} editor={editor} />}
      />
    </LegacyTabs>
  );
}

/**
 * One card for each permission that `PermissionColumns` hands out. The administration toggle has a
 * different name on its element only; the draft is still changed under `field`.
 */
function GroupsPermissions({ editor }: Pick<Props, "editor">) {
  return (
    <PermissionColumns
      renderCard={({ field, switchId, title, description }) => (
        <ToggleCard
          id={switchId}
          name={field === "hasAdministrationActions" ? "hasAdminActions" : field}
          title={title}
          description={description}
          checked={editor.values[field]}
          onChange={(isOn) => editor.change({ [field]: isOn })}
        />
      )}
    />
  );
}

function GroupsCustomerAccess({ customerRead, editor }: Pick<Props, "customerRead" | "editor">) {
  const { values } = editor;
  // Derived from the whole draft with the same function that decides at saving whether single
  // customers are sent, so the marked radio and the saved group agree.
  const access = hasAllCustomers(values) ? "allCustomers" : "selectCustomers";
  // Covers both a list not yet read and an empty one. The whole read is passed on, as the
  // substitute has to tell these cases apart.
  if (!customerRead.customers?.length) return <WithoutCustomers {...customerRead} />;
  // With administration switched on, only "all customers" is offered. Choosing a radio changes
  // `customerAccess` alone: picked customers and locations stay in the draft, so they are there
  // again when the user switches back before saving.
  return (
    <Card>
      <CardHeader title="Customer Access" />
      <Box role="radiogroup" aria-label="Customer Access" sx={{ mb: 2 }}>
        {ACCESS_OPTIONS.filter(({ value }) => value === "allCustomers" || !values.hasAdministrationActions).map(({ value, label }) => (
          <LegacyRadio
            key={value}
            id={RADIO_IDS[value]}
            name="CustomerAccessRadio"
            value={value}
            label={label}
            checked={value === access}
            onChange={() => editor.change({ customerAccess: value })}
          />
        ))}
      </Box>
      {access === "selectCustomers" && (
        <CustomerLocationSelector customers={customerRead.customers} startChoice={values} onChange={editor.chooseCustomers} />
      )}
    </Card>
  );
}

/**
 * The selector starts from the draft and not from the saved group, so changes made earlier are
 * kept if it is mounted again. It reports one user at a time.
 */
function GroupsUsers({ users, editor }: Pick<Props, "users" | "editor">) {
  return (
    <>
      <Typography variant="h3" sx={{ my: 2 }}>
        Users
      </Typography>
      <GroupUserSelector users={users} startIds={editor.values.userIds} onToggle={editor.toggleUser} />
    </>
  );
}
