/*
 * Shows a location's linked resources as a grid with a button that opens a row for a new entry.
 * The list comes from the query hook, while the grid and the add row share one changes object, so
 * a save from either marks the grid as loading. Adding stays disabled until a list has arrived and
 * while it holds 25 entries. The download button is left out on Android and iOS.
 */
import Add from "@mui/icons-material/Add";
import Button from "@mui/material/Button";
import Stack from "@mui/material/Stack";
import { use, useEffect, useState } from "react";
import { useDetectOS } from "~/services/phone/useDetectOS";
import { DownloadFileButton } from "~/ui/download/DownloadFileButton";
import { ReadFailure } from "~/ui/feedback/ReadFailure";
import { PageTitle } from "~/ui/page/PageTitle";
import { SnackbarQueueContext } from "~/ui/snackbar/SnackbarQueueProvider";
import { useLocationIds } from "../useLocationIds";
import { LinkedResourceAddRow } from "./LinkedResourceAddRow";
import { LinkedResourcesGrid } from "./LinkedResourcesGrid";
import { MAX_RESOURCES } from "./linkedResource";
import { type LinkedResource, useLinkedResources } from "./linkedResources.slice";
import { useResourceChanges } from "./useResourceChanges";

/**
 * A constant outside the component keeps the same reference between renders, which a fresh array
 * literal would not.
 */
const NO_RESOURCES: LinkedResource[] = [];

export function LinkedResourcesPage() {
  const { locationId } = useLocationIds();
  const { isAndroid, isIOS } = useDetectOS();
  const { enqueue } = use(SnackbarQueueContext);
  // currentData is undefined after a switch to another location until that list arrives, whereas
  // data would still hold the previous location's entries.
  const { currentData: resources, isFetching, isError, refetch } = useLinkedResources(locationId);
  const changes = useResourceChanges(locationId);
  const [isAddActive, setIsAddActive] = useState(false);

  // A failed read counts only when there is no list to show, so a failed refresh leaves the grid
  // in place. The flag drops while a reload runs, so a second failure raises it again and the
  // effect below reports it anew.
  const hasFailed = isError && !isFetching && !resources;
  useEffect(() => {
    if (hasFailed) enqueue({ content: "Something went wrong. Please try again", color: "danger", lifespan: 3000 });
  }, [hasFailed, enqueue]);

  return (
    <Stack sx={{ gap: 2, pb: 4 }}>
      <PageTitle id="linked_resources_title" title="Linked Resources" backArrow />
      <Stack direction="row" sx={{ alignItems: "center", justifyContent: "space-between", gap: 1 }}>
        <Button
          id="linked_resources_add"
          startIcon={<Add />}
          disabled={!resources || resources.length >= MAX_RESOURCES}
          onClick={() => setIsAddActive(true)}
        >
          Add Resource
        </Button>
        {!isAndroid && !isIOS && (
          <DownloadFileButton
            id="linked_resources_csv"
            url={`/v1/locations/linkedresources/download?${new URLSearchParams({ locationId })}`}
          />
        )}
      </Stack>
      {hasFailed ? (
        <ReadFailure text="The linked resources could not be loaded." onReload={refetch} />
      ) : (
        <LinkedResourcesGrid resources={resources ?? NO_RESOURCES} changes={changes} isLoading={isFetching || changes.isSaving} />
      )}
      {isAddActive && <LinkedResourceAddRow locationId={locationId} changes={changes} onClose={() => setIsAddActive(false)} />}
    </Stack>
  );
}
