/*
 * Draws one card of the zones widget: a heading with a link to the editor, a detection switch, and
 * a list whose rows open a single zone or toggle its display. It keeps no state of its own; values
 * come in as props and clicks go out through `setActive` and `setItem`. The switch and the list
 * wait for the record, and until then the body shows the waiting or failure view.
 */
import EditIcon from "@mui/icons-material/Edit";
import VisibilityIcon from "@mui/icons-material/Visibility";
import VisibilityOffIcon from "@mui/icons-material/VisibilityOff";
import Box from "@mui/material/Box";
import Card from "@mui/material/Card";
import IconButton from "@mui/material/IconButton";
import List from "@mui/material/List";
import ListItem from "@mui/material/ListItem";
import ListItemButton from "@mui/material/ListItemButton";
import ListItemText from "@mui/material/ListItemText";
import Stack from "@mui/material/Stack";
import Switch from "@mui/material/Switch";
import Typography from "@mui/material/Typography";
import { Link } from "react-router";
import { useDeviceMatch } from "~/device-page/useDeviceMatch";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import type { CameraRead } from "../../controls/useCameraRecord";
import type { ZoneEntry } from "./zoneLists";

type Props = {
  title: string;
  /** The editor's segment below the device's address. */
  to: string;
  /**
   * Its `currentData` gates the card. The switch is left out while it is undefined, so nobody can
   * turn off a detection whose state is not known yet.
   */
  read: CameraRead;
  /** The detection switch. */
  active: boolean;
  /**
   * Gets the state asked for, not a request to toggle.
   */
  setActive(isOn: boolean): void;
  /**
   * Blocks the switch alone; the links and the show buttons stay usable.
   */
  disabled?: boolean;
  /** `enabled`: it is drawn on the picture. */
  items: (ZoneEntry & { enabled: boolean })[];
  /**
   * Gets the opposite of the row's present `enabled`. The owner must answer with new `items`, or
   * the icon will not change.
   */
  setItem(id: ZoneEntry["id"], enabled: boolean): void;
  /**
   * Shown only after a read that yielded no entries, never in place of a failure.
   */
  noItemsMsg?: string;
};

export function ZoneListCard({ title, to, read, active, setActive, disabled, items, setItem, noItemsMsg = "There are no items." }: Props) {
  // Rows append their id to it: with `to` "line-crossing", the entry `lineCrossingArea1` opens
  // `line-crossing/lineCrossingArea1` below the device's address.
  const editor = `${useDeviceMatch().url}/${to}`;
  return (
    <Card component="section" variant="outlined" aria-label={title}>
      <Stack direction="row" sx={{ alignItems: "center", gap: 0.5, px: 2, pt: 1.5 }}>
        <Typography variant="h5" component="h2">
          {title}
        </Typography>
        <IconButton component={Link} to={editor} aria-label={`Edit ${title}`} color="primary">
          <EditIcon fontSize="small" />
        </IconButton>
        {read.currentData !== undefined && (
          <Switch
            checked={active}
            disabled={disabled}
            onChange={(_event, isOn) => setActive(isOn)}
            slotProps={{ input: { "aria-label": title } }}
            sx={{ ml: "auto" }}
          />
        )}
      </Stack>
      {read.currentData ? (
        <List dense>
          {items.map(({ id, name, subtitle, enabled }) => (
            <ListItem
              key={id}
              disablePadding
              secondaryAction={
                <IconButton edge="end" aria-label={`Show ${name}`} aria-pressed={enabled} onClick={() => setItem(id, !enabled)}>
                  {enabled ? <VisibilityIcon color="primary" /> : <VisibilityOffIcon />}
                </IconButton>
              }
            >
              <ListItemButton component={Link} to={`${editor}/${id}`}>
                <ListItemText primary={name} secondary={subtitle} />
              </ListItemButton>
            </ListItem>
          ))}
          {items.length === 0 && (
            <ListItem>
              <ListItemText primary={noItemsMsg} />
            </ListItem>
          )}
        </List>
      ) : (
        <Box sx={{ p: 2 }}>
          <WaitOrFailure read={read} text={`The ${title.toLowerCase()} could not be read.`} />
        </Box>
      )}
    </Card>
  );
}
