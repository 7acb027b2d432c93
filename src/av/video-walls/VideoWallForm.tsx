/*
 * Creates, changes and deletes a video wall. The grid of receivers lives in a reducer, while name,
 * size and bezel come from the form fields when it is submitted. A save first writes the wall and
 * then its bezel, inside one command, so either failure keeps the user on the page. Because a new
 * wall's id is not in the answer, the form remembers what it created and looks the wall up on the
 * next try. Leaving refreshes the cached lists that show walls.
 */
import Button from "@mui/material/Button";
import Stack from "@mui/material/Stack";
import { useReducer, useRef, useState } from "react";
import { queryClient } from "~/services/queryClient";
import { ConfigureCard } from "~/ui/cards/ConfigureCard";
import { isConfirmed } from "~/ui/dialogs/isConfirmed";
import { useDialogAsync } from "~/ui/dialogs/useDialogAsync";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import { FormField } from "~/ui/form/FormField";
import { Footer } from "~/ui/older/form/Footer";
import { FormPage } from "~/ui/older/form/FormPage";
import { useIsStillShown } from "~/ui/routing/useIsStillShown";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { useCommand } from "~/ui/writes/useCommand";
import { type CastlineVideoWall, isInWall, nameFieldProps } from "../controller/castlineRecords";
import { CONTROLLER_SOURCE_KEY, getVideoWallDetails, SYSTEM_KEY } from "../controller/controllerLists";
import { readUntilReported } from "../controller/readUntilReported";
import { useReceivers } from "../controller/systemQueries";
import type { Moninfo } from "../endpoints/castlineEndpoint";
import { BezelCorrectionCard } from "./BezelCorrectionCard";
import { VideoWallGrid } from "./VideoWallGrid";
import { VideoWallLayoutCard } from "./VideoWallLayoutCard";
import { createVideoWall, deleteVideoWall, storedWall, updateVideoWall } from "./vidwall";
import { applyWallBezel, NO_BEZEL, useWallBezel } from "./wallBezel";
import { initialCells, receiversIn, videoWallCellsReducer } from "./wallCells";

/** With presets there is no size until one has been chosen. An empty bezel field is null. */
type WallValues = { name: string; height?: number; width?: number; bezel?: { enabled: boolean; moninfo: (number | null)[] } };

/** Whoever has gone back before the write ended is already looking at the old lists. */
function refreshWallLists() {
  // The keys are only prefixes, so the cached queries of every controller under them become stale.
  for (const key of [SYSTEM_KEY, CONTROLLER_SOURCE_KEY]) queryClient.invalidateQueries({ queryKey: [key] });
}

type CreatedWall = { name: string; receivers: number[] };

/** The controller's answer doesn't name the new wall, and may list it late. Its receivers may still name the wall that they came from. */
async function idOfCreated({ name, receivers }: CreatedWall, controllerId: string) {
  // The last match wins when several walls share the name. The receivers narrow it further: a wall
  // counts only if it has all of them, and with no receivers the name alone decides.
  const walls = (await getVideoWallDetails(controllerId)) ?? [];
  const created = walls.findLast((wall) => wall.settings.name === name && receivers.every((endpointId) => isInWall(wall, { endpointId })));
  if (!created?.id) throw new Error("The new wall is not listed yet");
  return created.id;
}

type Props = { controllerId: string; wall?: CastlineVideoWall; hasPresets: boolean; onLeave(): void };

export function VideoWallForm({ controllerId, wall, hasPresets, onLeave }: Props) {
  // The reducer starts from the wall once, so a later read of the same wall does not replace cells
  // that are being edited.
  const [cells, changeCells] = useReducer(videoWallCellsReducer, wall, initialCells);
  const [options, , receiversRead] = useReceivers(controllerId);
  const storedBezel = useWallBezel(controllerId, wall, options);
  // Tells a switch that the user turned off from one that is off only by default; saveBezel treats
  // the two differently.
  const [isBezelSwitched, setIsBezelSwitched] = useState(false);
  const { run } = useCommand();
  const { enqueueErrorSnackbar } = useSnackbar();
  const isStillShown = useIsStillShown();
  // A new wall exists even if its bezel is then refused. The next try changes it, and creates no second one.
  const created = useRef<CreatedWall>(undefined);

  // Serves both a successful save and a deletion. A new wall may be listed late, so its refresh
  // goes through readUntilReported, which is not awaited and does not delay leaving.
  function leave() {
    if (wall) refreshWallLists();
    else readUntilReported(refreshWallLists);
    // The write may end after the user has gone elsewhere; leaving then would take them away from
    // that page.
    if (isStillShown()) onLeave();
  }

  // Has three outcomes: an enabled bezel writes the entered sizes, one known to be off writes
  // NO_BEZEL, and one whose stored state is unknown writes nothing. An empty field takes the entry
  // of NO_BEZEL at its index.
  async function saveBezel(bezel: WallValues["bezel"], receivers: number[]) {
    const write = (moninfo: Moninfo) => applyWallBezel(receivers, moninfo, controllerId, options ?? []);
    if (bezel?.enabled) return write(NO_BEZEL.map((zero, index) => bezel.moninfo[index] ?? zero) as Moninfo);
    // A switch that is off only because the read has not answered must not wipe the stored correction.
    if (isBezelSwitched || !(storedBezel.isError || storedBezel.isFetching)) return write(NO_BEZEL);
  }

  async function save({ name, width, height, bezel }: WallValues) {
    // The rows become one flat list in which each position keeps its place: [[7, ""], [undefined,
    // 9]] turns into [7, 0, null, 9].
    const group_rx = cells.flat().map((cell) => (cell === "" ? 0 : (cell ?? null)));
    const receivers = receiversIn(group_rx);
    // A set drops duplicates, so receivers [7, 7] give a size of 1 against a length of 2. The save
    // ends here, before anything is written.
    if (new Set(receivers).size < receivers.length) return enqueueErrorSnackbar("Cannot have the same receiver in different positions");

    const fields = { deviceId: controllerId, associations: { group_rx }, settings: { name, width, height } };

    // The order matters: the wall must exist before its bezel is written, and an error in any step
    // skips the rest and reaches run as the failure.
    async function send() {
      // An existing wall brings its id. Otherwise the lookup runs only after an earlier try has
      // created one; if that wall is not listed yet, the error prevents a second creation.
      const vidwallId = wall?.id ?? (created.current && (await idOfCreated(created.current, controllerId)));
      if (vidwallId) await updateVideoWall({ ...fields, vidwallId });
      else await createVideoWall(fields);
      // Set before the bezel is written, so that a refusal there still leaves the wall known. It
      // is renewed after an update as well, because the next lookup has to use the latest name and
      // receivers.
      created.current = { name, receivers };
      // A wall created just now has no correction to clear, so a disabled bezel needs no write.
      if (vidwallId || bezel?.enabled) await saveBezel(bezel, receivers);
    }

    const isSaved = await run({
      send: () => storedWall(controllerId, wall?.id ?? "new").write(send),
      success: wall ? "Video Wall updated" : "Video Wall created",
      failure: wall ? "Video Wall update failed" : "Video Wall creation failed",
    });
    // A failed save may still have written the wall before its bezel was refused, so the lists are
    // refreshed here too while the form stays open.
    if (isSaved) leave();
    else refreshWallLists();
  }

  // Saving waits for the receivers, which the bezel write needs. For an existing wall the bezel
  // card waits for them as well, while a new wall shows it straight away.
  return (
    <FormPage noPadding footer={<Footer confirmButtonDisabled={!options} onCancel={onLeave} />} onSubmit={save}>
      <Stack sx={{ gap: 3, pb: 3 }}>
        <VideoWallDetailsCard controllerId={controllerId} wall={wall} onDeleted={leave} />
        <VideoWallLayoutCard cells={cells} hasPresets={hasPresets} onChange={changeCells}>
          {options ? (
            <VideoWallGrid cells={cells} options={options} onChange={changeCells} />
          ) : (
            <WaitOrFailure read={receiversRead} text="The receivers could not be read." />
          )}
        </VideoWallLayoutCard>
        {(options || !wall) && <BezelCorrectionCard stored={storedBezel} onSwitch={() => setIsBezelSwitched(true)} />}
      </Stack>
    </FormPage>
  );
}

/**
 * Holds the name field and, for a wall that exists, its deletion. The name is part of the
 * surrounding form, but deleting is a command of its own and ignores unsaved changes.
 */
function VideoWallDetailsCard({ controllerId, wall, onDeleted }: Pick<Props, "controllerId" | "wall"> & { onDeleted(): void }) {
  const { open } = useDialogAsync();
  const { run, isBusy } = useCommand();
  // Kept in a constant so that the check before the button also holds inside its click handler,
  // where remove needs a definite number.
  const wallId = wall?.id;

  async function remove(vidwallId: number) {
    const answer = open({
      variant: "confirm",
      titleContent: "Delete Video Wall?",
      content: "This action will delete the video wall.",
      closeButtonContent: "cancel",
      confirmButtonContent: "delete",
    });
    // Without a confirmation nothing is sent and the form stays as it was.
    if (!(await isConfirmed(answer))) return;
    const send = () => deleteVideoWall({ deviceId: controllerId, vidwallId });
    // Only an accepted deletion leaves the page; after a refused one the wall stays open for
    // another try.
    if (await run({ send, success: "Video Wall deleted", failure: "Unable to delete video wall" })) onDeleted();
  }

  return (
    <ConfigureCard title="Details">
      <Stack direction="row" sx={{ alignItems: "flex-start", justifyContent: "space-between", gap: 3 }}>
        <FormField
          {...nameFieldProps}
          required
          name="name"
          label="Video Wall Name"
          defaultValue={wall?.settings.name}
          sx={{ maxWidth: 420 }}
        />
        {wallId && (
          <Button variant="outlined" color="error" loading={isBusy} sx={{ flexShrink: 0 }} onClick={() => remove(wallId)}>
            delete
          </Button>
        )}
      </Stack>
    </ConfigureCard>
  );
}
