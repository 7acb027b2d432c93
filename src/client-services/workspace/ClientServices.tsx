/*
 * Lays out the client services area of a location: a card with the title, the choice of support
 * profile and the tabs, and below it the screen of the chosen tab. The address decides which
 * screen shows, since the tabs are links and the route table matches the same path endings. An
 * address without an ending is led on to the commands.
 */
import Alert from "@mui/material/Alert";
import Button from "@mui/material/Button";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import { Link, Navigate } from "react-router";
import { useLocationIds } from "~/locations/useLocationIds";
import { locationAddress } from "~/services/session/addresses";
import { Card } from "~/ui/older/Card";
import { LegacyProgress } from "~/ui/older/LegacyProgress";
import { LegacyTab } from "~/ui/older/tabs/LegacyTab";
import { LegacyTabs } from "~/ui/older/tabs/LegacyTabs";
import { GeneratedRoutes, type RouteConfigEntry } from "~/ui/routing/GeneratedRoutes";
import { lazyScreen } from "~/ui/routing/lazyScreen";
import { commandsAddress } from "../clientServiceAddresses";
import { SupportProfileChoice } from "./SupportProfileChoice";

/**
 * The code of these screens is loaded when first needed, and a progress bar shows meanwhile. The
 * second argument has to match the name that the module exports.
 */
const CommandList = lazyScreen(() => import("../commands/CommandList"), "CommandList");
const NetworkControls = lazyScreen(() => import("../network-controls/NetworkControls"), "NetworkControls");
const HouseholdActivity = lazyScreen(() => import("./HouseholdActivity"), "HouseholdActivity");

const routes: RouteConfigEntry[] = [
  { path: "", element: <LeadToCommands /> },
  { path: "commands/*", element: <CommandList /> },
  { path: "network-controls/*", element: <NetworkControls /> },
  { path: "users/*", element: <AppUsersMovedBanner /> },
  { path: "activity/*", element: <HouseholdActivity /> },
];

export function ClientServices() {
  // The tab paths are full addresses built on this one. Their endings must stay the same as the
  // paths in `routes`, or a tab would lead to the fallback.
  const url = locationAddress(useLocationIds(), "client-services");
  return (
    <Stack sx={{ gap: 3, py: 3 }}>
      <Card noPadding sx={{ "& nav": { mb: 0 } }}>
        <Stack direction="row" sx={{ flexWrap: "wrap", alignItems: "center", justifyContent: "space-between", gap: 2, p: 3 }}>
          <Typography variant="h2">Client Services</Typography>
          <SupportProfileChoice />
        </Stack>
        <LegacyTabs shadowless>
          <LegacyTab id="commands__tab" label="Commands" icon="reset" path={`${url}/commands`} />
          <LegacyTab id="networkControls__tab" label="Network Controls" icon="locked" path={`${url}/network-controls`} />
          <LegacyTab id="users__tab" label="Users" icon="user" path={`${url}/users`} />
          <LegacyTab id="activity__tab" label="Activity" icon="calendar" path={`${url}/activity`} />
        </LegacyTabs>
      </Card>
      <GeneratedRoutes config={routes} fallbackRoute="commands" suspenseFallback={<LegacyProgress variant="horizontal" />} />
    </Stack>
  );
}

function LeadToCommands() {
  // Replaces the history entry. Otherwise stepping back from the commands would land on the bare
  // address and be sent forward again.
  return <Navigate replace to={commandsAddress(useLocationIds())} />;
}

function AppUsersMovedBanner() {
  // The link also carries `connect: true` as router state, which travels with the navigation and
  // does not appear in the address.
  const manageAccess = locationAddress(useLocationIds(), "project-settings/manage-access");
  return (
    <Alert
      severity="info"
      action={
        <Button variant="text" size="small" color="inherit" component={Link} to={manageAccess} state={{ connect: true }}>
          Manage Access
        </Button>
      }
    >
      Velmora Connect users have been moved to Manage Access in Settings
    </Alert>
  );
}
