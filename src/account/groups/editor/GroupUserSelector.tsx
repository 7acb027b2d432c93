/*
 * Shows users as tiles to pick from and reports each toggle by user id. It doesn't hold the
 * current choice: `selected` tells `GroupSelect` how a tile stood at the start, and the caller
 * keeps the ids that result from the toggles.
 */
import Box from "@mui/material/Box";
import Typography from "@mui/material/Typography";
import { useMemo, useState } from "react";
import { GroupSelect } from "~/ui/fields/group-select/GroupSelect";
import { FontIcon } from "~/ui/icons/FontIcon";
import type { CompanyUser } from "../../users/users.slice";

type Props = {
  users: CompanyUser[];
  /** Taken once. */
  startIds: string[];
  /** "Add All" calls it for every user within one event. */
  onToggle: (userId: string) => void;
};

export function GroupUserSelector({ users, startIds, onToggle }: Props) {
  // The initializer runs on the first render only. To start from other ids, the component has to
  // be mounted anew.
  const [chosenAtStart] = useState(() => new Set(startIds));
  // A tile is drawn anew only when its content is.
  const contents = useMemo(() => users.map((user) => <UserTile key={user.userId} user={user} />), [users]);
  // Built on each render, so that the handlers call the current `onToggle`. The index fits because
  // `contents` is mapped from the same `users`.
  const items = users.map((user, index) => ({
    value: user.userId,
    name: user.fullName,
    email: user.username,
    selected: chosenAtStart.has(user.userId),
    content: contents[index],
    // Several calls can come before the next render, so `onToggle` has to build on the latest ids;
    // with ids captured at render, the last call would undo the others.
    onChange: () => onToggle(user.userId),
  }));
  return <GroupSelect name="userSelect" displayName="Users" items={items} />;
}

/**
 * The order matters: an external user who is also pending shows the company name, not "PENDING".
 */
function standingOf({ isExternal, companyName, status }: CompanyUser) {
  if (isExternal) return { icon: "user-shared", color: "shared", caption: companyName };
  if (status === "PENDING") return { icon: "pending", color: "secondary", caption: "PENDING" };
  return { icon: "user", color: "primary" };
}

function UserTile({ user }: { user: CompanyUser }) {
  const { icon, color, caption } = standingOf(user);
  return (
    <Box sx={{ display: "flex", alignItems: "center", gap: 2 }}>
      <FontIcon variant={icon} color={color} size="xx-large" />
      <div>
        <Typography>{user.fullName}</Typography>
        {caption && <Typography variant="caption">{caption}</Typography>}
        <Typography variant="body2" color="textSecondary">
          {user.username}
        </Typography>
      </div>
    </Box>
  );
}
