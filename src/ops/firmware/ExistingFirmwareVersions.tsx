/*
 * Shows the firmware versions of one device type, newest first, under a field that filters them by
 * version text. The entries come from the parent and just the filter text is kept here. Pressing
 * Edit hands the whole entry back through onUpdateVersion, and without that callback the list is
 * read-only.
 */
import Box from "@mui/material/Box";
import Button from "@mui/material/Button";
import Chip from "@mui/material/Chip";
import List from "@mui/material/List";
import ListItem from "@mui/material/ListItem";
import TextField from "@mui/material/TextField";
import Typography from "@mui/material/Typography";
import { useState } from "react";
import { formatServiceTime } from "~/services/format/formatServiceTime";
import type { FirmwareVersionRecord } from "./firmwareCatalog.slice";
import { newestFirst } from "./firmwareRules";

type Props = {
  data?: { firmwares?: FirmwareVersionRecord[] };
  isLoading: boolean;
  /** Gets the whole entry: one version number can stand in several, for different models. */
  onUpdateVersion?: (entry: FirmwareVersionRecord) => void;
};

export function ExistingFirmwareVersions({ data, isLoading, onUpdateVersion }: Props) {
  const [filter, setFilter] = useState("");
  const all = data?.firmwares ?? [];
  // Loading is tested before emptiness, or the user would read that there are no versions while
  // they are still being fetched. Both returns come after useState, since React needs its hooks
  // called in the same order on every render.
  if (isLoading) return <Typography>Loading existing versions...</Typography>;
  if (all.length === 0) return <Typography>No existing firmware versions found for this device type.</Typography>;

  // The filter matches any part of the version, so "9.1" also finds "99.1". An entry without a
  // version counts as empty text: it shows while the filter is empty and disappears once something
  // is typed. filter returns a new array, so sorting it leaves the array in data untouched.
  const shown = all
    .filter(({ firmwareVersion = "" }) => firmwareVersion.toLowerCase().includes(filter.toLowerCase()))
    .sort((a, b) => newestFirst(a.firmwareVersion, b.firmwareVersion));
  return (
    <>
      <TextField
        size="small"
        fullWidth
        placeholder="Filter by version..."
        value={filter}
        onChange={(event) => setFilter(event.target.value)}
        // It stands inside the form, which Enter would send.
        onKeyDown={(event) => event.key === "Enter" && event.preventDefault()}
      />
      <List aria-label="Existing versions" sx={{ maxHeight: 500, overflowY: "auto" }}>
        {shown.map((entry) => (
          <ListItem key={entry._id} divider disableGutters sx={{ alignItems: "flex-start", gap: 2 }}>
            <VersionDetails entry={entry} />
            {onUpdateVersion && (
              <Button size="small" variant="outlined" onClick={() => onUpdateVersion(entry)}>
                Edit
              </Button>
            )}
          </ListItem>
        ))}
      </List>
      <Typography variant="caption" color="textSecondary">
        Showing {shown.length} of {all.length} versions
      </Typography>
    </>
  );
}

/**
 * A missing or empty text leaves out the label as well. An entry with an empty model list joins to
 * "" and so gets no "Models:" line.
 */
const Line = ({ label, text }: { label: string; text?: string }) =>
  text && (
    <Typography variant="body2">
      <strong>{label}</strong> {text}
    </Typography>
  );

/**
 * An entry that does not say whether it is supported is shown as "Not Supported". Long URLs may
 * break anywhere, which keeps them from widening the row.
 */
function VersionDetails({ entry }: { entry: FirmwareVersionRecord }) {
  return (
    <Box sx={{ flex: 1, minWidth: 0, overflowWrap: "anywhere" }}>
      <Typography variant="h5">{entry.firmwareVersion}</Typography>
      <Line label="Models:" text={entry.models?.join(", ")} />
      <Line label="URL:" text={entry.url} />
      <Line label="Release Date:" text={formatServiceTime(entry.releaseDate, "MMM D, YYYY")} />
      <Box sx={{ display: "flex", alignItems: "center", flexWrap: "wrap", gap: 2, mt: 1 }}>
        <Line label="TIERS:" text={entry.releaseTiers?.join(", ")} />
        <Chip size="small" label={entry.supported ? "Supported" : "Not Supported"} color={entry.supported ? "success" : "error"} />
      </Box>
    </Box>
  );
}
