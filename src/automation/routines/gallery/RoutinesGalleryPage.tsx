/*
 * Lists the routines that can be installed on the device named in the route, with search, category
 * filter and selection. The page reads the gallery and shows a wait or a failure until there is
 * data; `Gallery` then holds the filters and the selection and passes file names to
 * `useInstallation`. The cards keep no state: they report clicks upwards and are drawn from what
 * `Gallery` holds. While an installation runs, the whole list is locked.
 */
import Backdrop from "@mui/material/Backdrop";
import Button from "@mui/material/Button";
import Card from "@mui/material/Card";
import Checkbox from "@mui/material/Checkbox";
import CircularProgress from "@mui/material/CircularProgress";
import FormControlLabel from "@mui/material/FormControlLabel";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import { useState } from "react";
import { useParams } from "react-router";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import { PageBase } from "~/ui/page/PageBase";
import type { RoutineGalleryItem } from "../routine";
import { useRoutinesGallery } from "../routines.slice";
import { RoutinesGalleryToolbar } from "./RoutinesGalleryToolbar";
import { useInstallation } from "./useInstallation";

export function RoutinesGalleryPage() {
  const { deviceId = "" } = useParams();
  const gallery = useRoutinesGallery({ deviceId });
  // The key ties `Gallery` to the device: when the route changes to another one, it is mounted
  // anew, and search, category and selection start afresh.
  return (
    <PageBase page="routines-gallery" title="Routines Gallery">
      {gallery.currentData ? (
        <Gallery key={deviceId} deviceId={deviceId} items={gallery.currentData.data ?? []} />
      ) : (
        <WaitOrFailure read={gallery} text="The gallery could not be loaded." />
      )}
    </PageBase>
  );
}

/**
 * `items` is the full gallery, from which the toolbar's categories are taken, so choosing a
 * category doesn't shrink the list of categories.
 */
function Gallery({ deviceId, items }: { deviceId: string; items: RoutineGalleryItem[] }) {
  const [search, setSearch] = useState("");
  const [category, setCategory] = useState("");
  // File names, not positions, identify the chosen routines, so the selection survives searching
  // and filtering. A file that a filter hides stays selected and is still part of a bulk download.
  const [selection, setSelection] = useState<string[]>([]);
  const { installOne, installAll, isInstalling } = useInstallation(deviceId);
  // Both conditions must hold. The search ignores case and looks only at the display name, so an
  // item without one shows only while the search is blank; with no category chosen, every category
  // passes.
  const visible = items.filter(
    (item) => (item.displayName ?? "").toLowerCase().includes(search.toLowerCase()) && (!category || item.category === category),
  );

  // Select All compares counts: with 5 routines visible and 2 of them selected, a click selects
  // all 5, and the next click clears them. `inert` keeps the list from being clicked or focused
  // during an installation, and the "Downloading" status stands outside that part so that it can
  // still be announced.
  return (
    <>
      <Stack spacing={2} inert={isInstalling}>
        <RoutinesGalleryToolbar
          actions={[
            { actionId: 1, displayName: "Deselect All", handler: () => setSelection([]) },
            { actionId: 2, displayName: "Download", handler: () => installAll(selection) },
          ]}
          availableCategoryFilters={[...new Set(items.map((item) => item.category))]}
          onSearchChanged={setSearch}
          onCategoryFilterChanged={setCategory}
          itemsSelected={selection.length > 0}
        />
        <FormControlLabel
          label="Select All"
          sx={{ alignSelf: "flex-start", pl: 2 }}
          control={<Checkbox indeterminate={selection.length > 0 && selection.length < visible.length} />}
          checked={selection.length > 0}
          onChange={() => setSelection(selection.length === visible.length ? [] : visible.map(({ fileName }) => fileName))}
        />
        {visible.map(({ fileName, ...item }) => (
          <RoutineGalleryCard
            key={`GalleryItem_${fileName}`}
            {...item}
            selected={selection.includes(fileName)}
            onSelectionChanged={(isOn) => setSelection(isOn ? [...selection, fileName] : selection.filter((name) => name !== fileName))}
            onDownloadRoutine={() => installOne(fileName)}
          />
        ))}
      </Stack>
      {isInstalling && (
        <Backdrop open aria-hidden={false} role="status" sx={{ zIndex: "modal", gap: 2, color: "common.white" }}>
          Downloading
          <CircularProgress aria-hidden color="inherit" />
        </Backdrop>
      )}
    </>
  );
}

/**
 * The card doesn't receive the file name; `Gallery` binds it into both callbacks, so the card
 * reports only what was done.
 */
type CardProps = Omit<RoutineGalleryItem, "fileName"> & {
  selected?: boolean;
  onSelectionChanged(isSelected: boolean): void;
  onDownloadRoutine(): void;
};

/**
 * The checkbox is controlled: a click reports the wished state, and the tick changes only once
 * `Gallery` passes a new `selected`. The name labels both the group and its checkbox, so that the
 * checkboxes can be told apart without seeing the card.
 */
function RoutineGalleryCard({
  displayName = "",
  category,
  description,
  selected = false,
  onSelectionChanged,
  onDownloadRoutine,
}: CardProps) {
  return (
    <Card variant="outlined" role="group" aria-label={displayName} sx={{ display: "flex", alignItems: "flex-start", gap: 1, p: 2 }}>
      <Checkbox
        checked={selected}
        slotProps={{ input: { "aria-label": `Select ${displayName}` } }}
        onChange={(_, isChecked) => onSelectionChanged(isChecked)}
      />
      <Stack spacing={1} sx={{ flex: 1, minWidth: 0, pt: 1 }}>
        <Typography variant="h2">{displayName}</Typography>
        <Typography>{description}</Typography>
        <Stack direction="row" sx={{ alignItems: "center", justifyContent: "space-between" }}>
          <Typography variant="body2" color="textSecondary">
            CATEGORY: {category}
          </Typography>
          <Button variant="text" onClick={onDownloadRoutine}>
            Download
          </Button>
        </Stack>
      </Stack>
    </Card>
  );
}
