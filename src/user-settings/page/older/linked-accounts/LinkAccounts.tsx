/*
 * Draws one row for each entry of the integrations table and gives it the username of the newest
 * account of that type. Without such an account the username is undefined, and the row starts with
 * its fields open.
 */
import Paper from "@mui/material/Paper";
import type { LinkedAccount } from "~/services/slices/user.slice";
import { Type } from "~/ui/older/Type";
import { integrations, newestAccount } from "./integrations";
import { LinkedAccountRow } from "./LinkedAccountRow";

export function LinkAccounts({ accountsLinked }: { accountsLinked: LinkedAccount[] }) {
  return (
    <Paper component="section" square variant="outlined" sx={{ p: 3 }}>
      <Type tag="h2" variant="h3">
        Linked Accounts
      </Type>
      {integrations.map((integration) => (
        <LinkedAccountRow
          key={integration.type}
          integration={integration}
          username={newestAccount(accountsLinked, integration.type)?.username}
        />
      ))}
    </Paper>
  );
}
