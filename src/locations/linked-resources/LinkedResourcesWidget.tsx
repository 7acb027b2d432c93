/*
 * Puts a short form of the linked resources on the dashboard: the first five entries, and links to
 * the page that holds the whole list. Without a list it shows either a progress bar or a failure
 * notice with a reload, depending on whether a read is running. Once a list is there, it stays
 * visible through later reads, even failed ones. An entry becomes a link only if its address
 * passes the scheme check.
 */
import Add from "@mui/icons-material/Add";
import Avatar from "@mui/material/Avatar";
import Box from "@mui/material/Box";
import Button from "@mui/material/Button";
import IconButton from "@mui/material/IconButton";
import LinearProgress from "@mui/material/LinearProgress";
import List from "@mui/material/List";
import ListItemButton from "@mui/material/ListItemButton";
import ListItemText from "@mui/material/ListItemText";
import { Link } from "react-router";
import { locationAddress } from "~/services/session/addresses";
import { ReadFailure } from "~/ui/feedback/ReadFailure";
import { FontIcon } from "~/ui/icons/FontIcon";
import { useIsBelow } from "~/ui/theme/useIsBelow";
import { DashboardSection } from "../dashboard/DashboardSection";
import { useLocationIds } from "../useLocationIds";
import { isOpenable, lastModifiedText, linkedResourceTypeIcons } from "./linkedResource";
import { type LinkedResource, useLinkedResources } from "./linkedResources.slice";

/**
 * The first entries are taken in the order of the list, with no sorting by date or favorite.
 */
const SHOWN_COUNT = 5;

export function LinkedResourcesWidget() {
  const ids = useLocationIds();
  const isFolded = useIsBelow("md");
  const { currentData: resources, isFetching, refetch } = useLinkedResources(ids.locationId);
  const page = locationAddress(ids, "linked-resources");

  const addLink = (
    <IconButton component={Link} to={page} color="primary" aria-label="Add linked resource">
      <Add />
    </IconButton>
  );
  // The count is that of the whole list, so with seven resources the title reads "Linked Resources
  // (7)" above five rows. It is left out on narrow screens and until the list is known.
  const title = resources && !isFolded ? `Linked Resources (${resources.length})` : "Linked Resources";
  return (
    <DashboardSection title={title} isFolded={isFolded} action={addLink}>
      <div id="dashboard_resources">
        {!resources && isFetching && <LinearProgress aria-label="Loading the linked resources" />}
        {!resources && !isFetching && <ReadFailure text="The linked resources could not be loaded." onReload={refetch} />}
        {resources && (
          <>
            <List dense disablePadding>
              {resources.slice(0, SHOWN_COUNT).map((resource) => (
                <LinkedResourceItem key={resource.linkedResourceId} resource={resource} />
              ))}
            </List>
            <Button id="dashboard_view_resources" component={Link} to={page} variant="text">
              {resources.length > 0 ? "View all" : "Add resource"}
            </Button>
          </>
        )}
      </div>
    </DashboardSection>
  );
}

/**
 * Shared by the link and the plain box, so that both kinds of row line up.
 */
const itemLook = { display: "flex", alignItems: "center", gap: 2, px: 1, py: "4px" };

function LinkedResourceItem({ resource }: { resource: LinkedResource }) {
  const { name, type, url } = resource;
  // An address without a scheme, such as "example.com/plan", fails this check too and is shown as
  // a row that can't be clicked.
  const isLink = isOpenable(url);
  // Types other than image and link, an empty one included, take the document glyph, so the lookup
  // finds an icon whatever text is stored.
  const content = (
    <>
      <Avatar sx={{ bgcolor: "action.selected", color: "text.secondary" }}>
        <FontIcon variant={linkedResourceTypeIcons[type === "image" || type === "link" ? type : "document"]} />
      </Avatar>
      <ListItemText
        primary={name}
        secondary={lastModifiedText(resource)}
        slotProps={{ primary: { color: isLink ? "primary" : "textPrimary", noWrap: true } }}
      />
    </>
  );
  // The address opens in a new tab, and noreferrer keeps the dashboard's address and window from
  // the page opened there.
  return (
    <li>
      {isLink ? (
        <ListItemButton component="a" href={url} target="_blank" rel="noreferrer" sx={itemLook}>
          {content}
        </ListItemButton>
      ) : (
        <Box sx={itemLook}>{content}</Box>
      )}
    </li>
  );
}
