/*
 * Holds two cards that meet in the form's usersGroups field: one chooses the groups, the other
 * lists the customers that come with them. The first writes group ids, and the second watches the
 * field and asks the service about what it finds. They pass nothing to each other directly, so
 * both must stand inside the same form.
 */
import Alert from "@mui/material/Alert";
import Box from "@mui/material/Box";
import Typography from "@mui/material/Typography";
import { useController, useWatch } from "react-hook-form";
import { ReadFailure } from "~/ui/feedback/ReadFailure";
import { MultiSelect } from "~/ui/fields/multi-select/MultiSelect";
import { ALL_GROUPS, useGetGroupsCustomersV1Query, useGetGroupsV1Query } from "../groups/groups.slice";
import { type OpsGroup, useGetOpsusersGroupsV1Query } from "../users/opsUsers.slice";
import { EditorCard } from "./EditorCard";
import type { UserForm } from "./useUserChanges";

/**
 * Company groups read less than this long ago are reused when the card mounts; older ones are read
 * again.
 */
const FRESH_SECONDS = 15;

const toOption = ({ groupId, name }: OpsGroup) => ({ id: groupId, label: name });

type Props = {
  isOps: boolean;
  /** The edited user's. Those that are not on offer stay in sight until they are taken out. */
  currentGroups?: OpsGroup[];
  disabled: boolean;
};

export function UserGroupsCard({ isOps, currentGroups = [], disabled }: Props) {
  // Hooks can't be called conditionally, so both queries stand here and skip lets just one of them
  // send.
  const companyGroups = useGetGroupsV1Query(ALL_GROUPS, { skip: isOps, refetchOnMountOrArgChange: FRESH_SECONDS });
  const opsGroups = useGetOpsusersGroupsV1Query(ALL_GROUPS, { skip: !isOps });
  const { field } = useController<UserForm, "usersGroups">({ name: "usersGroups" });

  const read = isOps ? opsGroups : companyGroups;
  // Companies are not offered their owner groups. Until the read succeeds the offer is empty, and
  // the user's current groups alone fill the options.
  const offered = (isOps ? opsGroups.currentData?.items : companyGroups.currentData?.items.filter(({ isOwner }) => !isOwner)) ?? [];
  const isChosen = ({ groupId }: OpsGroup) => field.value.includes(groupId);
  // If the user is in A and E and the offer is A and B, the options are A, B and E; once E is
  // taken out it is gone from them. Without this step the next change would drop E unasked, since
  // onChange writes only the ids of the options chosen.
  const unoffered = currentGroups.filter((group) => isChosen(group) && !offered.some(({ groupId }) => groupId === group.groupId));
  const options = [...offered, ...unoffered];

  return (
    <EditorCard title="Assign to Group(s)" subheader="Place users in groups to manage account permissions and customer access">
      <MultiSelect
        label="Select groups"
        expandTags
        loading={read.isFetching}
        loadingText="Loading groups"
        disabled={disabled}
        options={options.map(toOption)}
        value={options.filter(isChosen).map(toOption)}
        onChange={(chosen) => field.onChange(chosen.map(({ id }) => id))}
      />
      {read.isError && !read.currentData && <ReadFailure text="The groups could not be read." onReload={read.refetch} />}
    </EditorCard>
  );
}

export function UserCustomerAccessCard({ areGroupsKnown }: { areGroupsKnown: boolean }) {
  // Sorting gives the same query argument, and so the same cache entry, in whatever order the
  // groups were chosen. toSorted returns a copy and leaves the form's own array untouched.
  const groupIds = useWatch<UserForm, "usersGroups">({ name: "usersGroups" }).toSorted();
  // With no group chosen nothing is asked, and the list is empty.
  const { currentData, isFetching, isError, refetch } = useGetGroupsCustomersV1Query({ groupIds }, { skip: groupIds.length === 0 });
  const customers = currentData?.items ?? [];
  // A repeated read that fails while customers are still at hand doesn't count, so the list stays
  // in view.
  const hasFailed = isError && !currentData;

  // The hint waits for areGroupsKnown, or it would tell that groups are lacking before the edited
  // user's were read. During a first read the spinner replaces it.
  return (
    <EditorCard
      title="Customer Access"
      subheader="The list below displays all customers associated with the groups selected to the left"
      isLoading={isFetching && !currentData}
      contentSx={{ height: 370, overflowY: "auto" }}
    >
      {hasFailed && <ReadFailure text="The customers could not be read." onReload={refetch} />}
      {areGroupsKnown && !hasFailed && customers.length === 0 && (
        <Alert variant="outlined" severity="info">
          Assign groups to grant customer access.
        </Alert>
      )}
      {customers.map(({ name, locationAccessString }, position) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: the rows have no id, and customers share names
        <Box key={position} sx={{ py: 1.5, borderBottom: 1, borderColor: "divider" }}>
          <Typography>{name}</Typography>
          <Typography variant="body2" color="textSecondary">
            {locationAccessString}
          </Typography>
        </Box>
      ))}
    </EditorCard>
  );
}
