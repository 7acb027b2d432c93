/*
 * Puts one settings page beside a menu of its siblings. The caller names the page and passes its
 * content as children, and the location context decides whether the camera page is listed.
 */
import Box from "@mui/material/Box";
import { type ReactNode, use } from "react";
import { LocationContext } from "../LocationContext";
import { SideMenu } from "../side-menu/SideMenu";

const pages = [
  { id: "location-details", name: "Location Details" },
  { id: "manage-access", name: "Manage Access" },
  { id: "surveillance-access", name: "Surveillance Access" },
] as const;

/** A page of the Settings tab, beside the menu of the others. */
export function SettingsFrame({ page, children }: { page: (typeof pages)[number]["id"]; children: ReactNode }) {
  const { locationHeaderData, isLocationHeaderMissing } = use(LocationContext);
  // A header that is known to be missing can't rule cameras out, so the entry stays. While the
  // header is merely not there yet, the entry is left out.
  const mayHaveCameras = locationHeaderData?.surveillance?.hasSystem || isLocationHeaderMissing;
  // The open page is kept in any case, or its content would have no entry to hang on. `order` is
  // counted after the filter, so it has no gaps.
  const listItems = pages
    .filter(({ id }) => id !== "surveillance-access" || mayHaveCameras || id === page)
    .map((item, order) => ({ ...item, order, content: item.id === page && children }));
  return (
    <Box sx={{ py: 3 }}>
      <SideMenu baseRoute="project-settings" menuListId="project_settings_list" listItems={listItems} itemId={page} />
    </Box>
  );
}
