/*
 * Puts one heading, with the state of the partner link, above either of two lists. `isOps` decides
 * which list is mounted, and each reads its own users, so the list that isn't chosen sends no
 * request.
 */
import Box from "@mui/material/Box";
import { PartnerAccountLinkStatus } from "~/automation/partner-link/PartnerAccountLinkStatus";
import { useUserDetails } from "~/services/session/UserDetailsContext";
import { OpsUsersList } from "./OpsUsersList";
import { LegacyUsersTable } from "./older/LegacyUsersTable";
import { UsersHeading } from "./UsersHeading";

/** The older users tab, and the only one that operations staff have. */
export function LegacyUsersList() {
  const { isOps } = useUserDetails();
  return (
    <Box sx={{ pb: 4 }}>
      <UsersHeading>
        <Box sx={{ display: "flex", justifyContent: "flex-end", width: 360 }}>
          <PartnerAccountLinkStatus />
        </Box>
      </UsersHeading>
      {isOps ? <OpsUsersList /> : <LegacyUsersTable />}
    </Box>
  );
}
