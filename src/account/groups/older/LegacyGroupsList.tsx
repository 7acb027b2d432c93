/*
 * Lists the groups as cards, loading further pages as the user scrolls. The pages live in the
 * query cache under `QUERY_KEY`, which the list reads and the removal button edits. After a
 * removal the button first takes the group out of the cached pages and then has the list read
 * again, so the row is gone even if that read fails.
 */
import Box from "@mui/material/Box";
import Typography from "@mui/material/Typography";
import { type InfiniteData, useInfiniteQuery } from "@tanstack/react-query";
import { useState } from "react";
import { queryClient } from "~/services/queryClient";
import type { PagedResult } from "~/services/serviceAnswer";
import { RemoveConfirmationDialog } from "~/ui/dialogs/deletion/RemoveConfirmationDialog";
import { PageLoadingIndicator } from "~/ui/feedback/PageLoadingIndicator";
import { ReadFailure } from "~/ui/feedback/ReadFailure";
import { ScrollLoader } from "~/ui/lists/ScrollLoader";
import { Card } from "~/ui/older/Card";
import { Data } from "~/ui/older/Data";
import { IconButton } from "~/ui/older/IconButton";
import { LegacyProgress } from "~/ui/older/LegacyProgress";
import { TextLink } from "~/ui/text/TextLink";
import { editGroupAddress } from "../groupAddresses";
import type { UserGroup } from "../groups.slice";
import { customerCountText, GroupPermissionsCaption, removeGroupTexts } from "../list/groupDisplay";
import { GroupsActions } from "./GroupsActions";

const QUERY_KEY = ["accountGroupData"];

type GroupPages = InfiniteData<PagedResult<UserGroup>>;

/**
 * The total is lowered on every page because the last one decides whether more is to come. With
 * 2500 groups loaded and one removed from the first page, 2499 are left; an unchanged total of
 * 2500 would ask for another page.
 */
const withoutGroup = ({ pages, pageParams }: GroupPages, groupId: string): GroupPages => ({
  pageParams,
  pages: pages.map((page) => ({
    ...page,
    items: page.items.filter((group) => group.groupId !== groupId),
    totalCount: page.totalCount - 1,
  })),
});

/**
 * On small screens the name spans the first row and the other cells share the four columns below.
 * From `md` on, all five stand in one row.
 */
const rowLayout = {
  display: "grid",
  gridTemplateColumns: { xs: "3rem 4.5rem 1fr 40px", md: "4fr 1fr 1fr 1.5fr 40px" },
  alignItems: "center",
  gap: 2,
  mb: 2,
};

export function LegacyGroupsList() {
  // Without retries a failure shows at once. With a `gcTime` of 0 the pages are dropped when the
  // list is left, so the next visit starts with a new read.
  const groups = useInfiniteQuery({
    queryKey: QUERY_KEY,
    queryFn: async ({ pageParam: offset }) => (await GroupsActions.read({ offset, limit: 1000 })).data,
    initialPageParam: 0,
    getNextPageParam(last, pages) {
      // The next offset is the number of groups loaded: with 1500 in total, the first 1000 lead to
      // offset 1000, and the next 500 end the list. An empty page ends it too, or a total that is
      // too high would repeat the same read forever.
      const loaded = pages.reduce((count, page) => count + page.items.length, 0);
      return last.items.length > 0 && loaded < last.totalCount ? loaded : undefined;
    },
    refetchInterval: 90_000,
    staleTime: 5000,
    gcTime: 0,
    retry: false,
    refetchOnWindowFocus: false,
  });

  // True only when the first load failed. A failed refresh leaves the loaded groups on screen.
  if (groups.isLoadingError) return <ReadFailure text="The groups could not be loaded." onReload={groups.refetch} />;
  if (!groups.data) return <PageLoadingIndicator />;
  // After a failed further page the notice takes the place of the scroll loader, so the next
  // attempt is left to the user.
  return (
    <>
      <Box component="ul" aria-label="Groups" sx={{ m: 0, p: 0 }}>
        {groups.data.pages.flatMap((page) => page.items.map((group) => <GroupRow key={group.groupId} group={group} />))}
      </Box>
      {groups.isFetchNextPageError ? (
        <ReadFailure text="The other groups could not be loaded." onReload={groups.fetchNextPage} />
      ) : (
        groups.hasNextPage && <ScrollLoader onScrollTo={groups.fetchNextPage} whileLoading={<LegacyProgress variant="horizontal" />} />
      )}
    </>
  );
}

/**
 * The owner's group has neither a link to the editor nor a removal button.
 */
function GroupRow({ group }: { group: UserGroup }) {
  return (
    <Card component="li" aria-label={group.name} sx={rowLayout}>
      <Box sx={{ gridColumn: { xs: "1 / -1", md: "auto" }, minWidth: 0, overflowWrap: "anywhere" }}>
        <Typography variant="h4">
          {group.isOwner ? (
            group.name
          ) : (
            <TextLink variant="inherit" to={editGroupAddress(group.groupId)}>
              {group.name}
            </TextLink>
          )}
        </Typography>
        <Typography variant="body2" color="textSecondary">
          {group.description}
        </Typography>
      </Box>
      <Data label="Users">{group.userCount ?? 0}</Data>
      <Data label="Customers">{customerCountText(group)}</Data>
      <Data label="Permissions">
        <GroupPermissionsCaption group={group} />
      </Data>
      {!group.isOwner && <RemoveGroupButton group={group} />}
    </Card>
  );
}

function RemoveGroupButton({ group }: { group: UserGroup }) {
  const [isAsking, setIsAsking] = useState(false);

  async function remove() {
    try {
      // There is no `catch`: a rejection skips the cache steps and goes on to the dialog, which
      // shows the messages for this list. The question closes either way.
      await GroupsActions.delete({ ids: [group.groupId] });
      // If the list has left the cache meanwhile, the updater returns undefined and nothing is
      // written.
      queryClient.setQueryData<GroupPages>(QUERY_KEY, (list) => list && withoutGroup(list, group.groupId));
      // Not awaited, so the dialog need not stay open for the new read.
      void queryClient.invalidateQueries({ queryKey: QUERY_KEY });
    } finally {
      setIsAsking(false);
    }
  }

  return (
    <>
      <IconButton iconVariant="trash" size="large" aria-label={`Remove ${group.name}`} onClick={() => setIsAsking(true)} />
      <RemoveConfirmationDialog {...removeGroupTexts(group.name)} isOpen={isAsking} onClose={() => setIsAsking(false)} onSubmit={remove} />
    </>
  );
}
