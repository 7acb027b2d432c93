/*
 * Draws the older form for handing the company to another user, and sends the transfer.
 * `readChoices` loads users and groups together; the groups come back as its result, while the
 * users are taken from the store by `useStoredUsers`. The form appears only when `groups` is
 * there, and until then the same read feeds the view for waiting or failure. `CANDIDATES` and
 * `ownerGroupsFirst` come from the newer page's hook, so both pages filter the users alike and
 * list owner groups first.
 */
import Box from "@mui/material/Box";
import Stack from "@mui/material/Stack";
import { PagedListLoader, type PageRequest } from "~/services/PagedListLoader";
import { reloadPage } from "~/services/page";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import { FormActions } from "~/ui/form/FormActions";
import { FontIcon } from "~/ui/icons/FontIcon";
import { Card } from "~/ui/older/Card";
import { CardHeader } from "~/ui/older/CardHeader";
import { LegacySelect } from "~/ui/older/fields/LegacySelect";
import { LegacyForm } from "~/ui/older/form/LegacyForm";
import { LegacyProgress } from "~/ui/older/LegacyProgress";
import { BaseLayout } from "~/ui/page/BaseLayout";
import { PageTitle } from "~/ui/page/PageTitle";
import { useIsStillShown } from "~/ui/routing/useIsStillShown";
import { useFreshRead } from "~/ui/writes/useFreshRead";
import type { UserGroup } from "../../groups/groups.slice";
import { GroupsActions } from "../../groups/older/GroupsActions";
import { UsersActions, useStoredUsers } from "../../users/older/UsersActions";
import { CANDIDATES, ownerGroupsFirst } from "../useTransferOwnership";

type Values = { transferUser: string; transferGroups: string[] };

/**
 * A plain `1fr` column never gets narrower than its content; `minmax(0, 1fr)` can, which keeps the
 * two columns equal. Up to 900 px the cards stand below each other.
 */
const cards = {
  display: "grid",
  gridTemplateColumns: "repeat(2, minmax(0, 1fr))",
  gap: 3,
  mt: 3,
  "@media (max-width: 900px)": { gridTemplateColumns: "minmax(0, 1fr)" },
};

async function readGroups() {
  const groups: UserGroup[] = [];
  // Wraps the read so that the items of every page are collected on the way, and hands the answer
  // back to the loader unchanged. The array belongs to one call of `readGroups`, so reading again
  // does not double the groups.
  async function readMethod(page: PageRequest) {
    const answer = await GroupsActions.read(page);
    groups.push(...answer.data.items);
    return answer;
  }
  await new PagedListLoader({ readMethod, sort: "name:asc" }).loadAll();
  // Two groups of the same kind give 0 in the first part, and then the name decides: "Help Desk"
  // against "Technicians" is 0 - 1 = -1, so "Help Desk" comes first. `<` and `>` compare code
  // units, which puts capitals before small letters.
  return groups.sort((a, b) => ownerGroupsFirst(a, b) || Number(a.name > b.name) - Number(a.name < b.name));
}

async function readChoices() {
  // Both reads run side by side, and a failure of either rejects the whole. Only the groups are
  // taken from the result.
  const [groups] = await Promise.all([readGroups(), new PagedListLoader({ readMethod: UsersActions.read, ...CANDIDATES }).loadAll()]);
  return { groups };
}

/** The older transfer page. */
export function TransferOwnership() {
  const users = useStoredUsers() ?? [];
  const read = useFreshRead(readChoices);
  const groups = read.currentData?.groups;
  const isStillShown = useIsStillShown();

  async function transfer({ transferUser, transferGroups }: Values) {
    // Without an owner or a group nothing is sent, and the form stays as it is.
    if (!transferUser || transferGroups.length === 0) return;
    // If this rejects, the lines below are not reached and the page is not reloaded.
    await UsersActions.transferOwnership(transferUser, transferGroups);
    // The former owner's rights have changed. Whoever has gone on to another page is not torn from it.
    if (isStillShown()) reloadPage("/");
  }

  // Has to stay below the hooks, which React needs in the same order on each render. While a read
  // runs, the form is not mounted.
  if (read.isFetching) return <LegacyProgress variant="horizontal" />;
  return (
    <BaseLayout page="transfer-ownership">
      <Box sx={{ py: 3 }}>
        <PageTitle backArrow title="Transfer Ownership" />
      </Box>
      {!groups ? (
        <WaitOrFailure read={read} text="Failed to load users and groups. Please try again." />
      ) : (
        <LegacyForm<Values> onSubmit={transfer}>
          <Card color="danger" opacity noBorder sx={{ borderLeft: 3, borderColor: "error.main" }}>
            <Stack direction="row" sx={{ alignItems: "center", gap: 2 }}>
              <FontIcon variant="popup-alert" color="danger" size="large" />
              This will transfer ownership of this Velmora company account to another employee.
            </Stack>
          </Card>
          <Box sx={cards}>
            <Card>
              <CardHeader title="Select the new owner" description="This user will become the owner of this Velmora company account." />
              <Box sx={{ width: "60%" }}>
                <LegacySelect
                  id="transferOwnership__selectUser"
                  name="transferUser"
                  label="Select User"
                  pluralDescription="Users"
                  required
                  getItemList={() => users.map(({ userId, fullName }) => ({ value: userId, name: fullName }))}
                />
              </Box>
            </Card>
            <Card>
              <CardHeader title="Select group(s) to join" description="Please select one or more groups for your account." />
              <LegacySelect<string[]>
                id="transferOwnership__selectGroup"
                name="transferGroups"
                label="New Group(s)"
                pluralDescription="Groups"
                multiple
                required
                getItemList={() => groups.map(({ groupId, name, isOwner }) => ({ value: groupId, name, disabled: isOwner }))}
              />
            </Card>
          </Box>
          <FormActions
            rightAligned
            closeButtonId="transferOwnership__cancel"
            confirmButtonId="transferOwnership__confirm"
            confirmButtonContent="Confirm"
          />
        </LegacyForm>
      )}
    </BaseLayout>
  );
}
