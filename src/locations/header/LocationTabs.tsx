/*
 * Draws the row of tabs that lead to the pages of the current location. The ids come from
 * `useLocationIds`, so the links follow the location that is open.
 */
import { locationAddress } from "~/services/session/addresses";
import { LegacyTab } from "~/ui/older/tabs/LegacyTab";
import { LegacyTabs } from "~/ui/older/tabs/LegacyTabs";
import { useLocationIds } from "../useLocationIds";

/**
 * `page` is both the React key and the last part of the link, so it has to be unique. The other
 * properties go to the tab as they are.
 */
const tabs = [
  { id: "dashboard__tab", icon: "pro-speedometer", label: "Dashboard", page: "dashboard" },
  { id: "categories__tab", icon: "template", label: "Categories", page: "categories" },
  { id: "roomManagement__tab", icon: "room", label: "Rooms", page: "room-management" },
  { id: "devices__tab", icon: "cloud-devices", label: "Devices", page: "devices" },
  { id: "clientServices__tab", icon: "members", label: "Client Services", page: "client-services" },
  { id: "notes__tab", icon: "notes", label: "Notes", page: "notes" },
  { id: "settings__tab", icon: "cog", label: "Settings", page: "project-settings" },
];

export function LocationTabs() {
  const ids = useLocationIds();
  return (
    <LegacyTabs>
      {tabs.map(({ page, ...tab }) => (
        <LegacyTab key={page} path={locationAddress(ids, page)} {...tab} />
      ))}
    </LegacyTabs>
  );
}
