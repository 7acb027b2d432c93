/*
 * Finds the file that belongs to the key of the open dialog, loads it on demand and draws its
 * component inside one MUI window. The window belongs to the host, while the loaded component
 * fills it and receives the host's further props together with the rows and a way to close. If
 * loading fails, the window offers to close or to try again.
 */
import Dialog from "@mui/material/Dialog";
import DialogActions from "@mui/material/DialogActions";
import DialogContent from "@mui/material/DialogContent";
import DialogContentText from "@mui/material/DialogContentText";
import DialogTitle from "@mui/material/DialogTitle";
import type { SxProps, Theme } from "@mui/material/styles";
import type { ComponentType } from "react";
import { useLoadedModule } from "~/ui/routing/useLoadedModule";
import { DialogButton } from "../DialogButton";
import { useOwnClose } from "../useOwnClose";
import { type DialogState, type RegistryDialogProps, registryKeys } from "./DialogKey";

type PassedProps = RegistryDialogProps<unknown>;
type LoadDialog = () => Promise<ComponentType<PassedProps>>;

/**
 * Without `eager`, the glob yields pairs of a path and a loading function, so a dialog's code is
 * not fetched before it is needed. The `default` import makes each function resolve to the
 * component itself.
 */
const dialogFiles = Object.entries(import.meta.glob<ComponentType<PassedProps>>("/src/**/*.dialog.tsx", { import: "default" }));

type Props = {
  dialog: DialogState | undefined;
  selectedRows?: unknown[];
  closeDialog: () => void;
  /** Only the dialog's own buttons close it. */
  isDisabledClickingBackground?: boolean;
  wrapperSx?: SxProps<Theme>;
  /**
   * Passed on to the dialog as they are. The compiler does not check them against what that dialog
   * expects.
   */
  [furtherProp: string]: unknown;
};

/**
 * One shared array, so that the default stays identical between renders. A new one each time would
 * rerun effects and memos that depend on the rows.
 */
const NO_ROWS: unknown[] = [];

/** Draws the open dialog of `useDialogState`. The dialog brings title, content and actions; its `DialogTitle` names the window. */
export function DialogHost({ dialog, selectedRows = NO_ROWS, closeDialog, isDisabledClickingBackground, wrapperSx, ...further }: Props) {
  // Stays undefined for "default" and for a key outside the registry, even one that was forced
  // past the types.
  const key = registryKeys.find((known) => known === dialog?.[1]);
  // The leading slash makes the whole file name count: "rawHTMLDialog" finds
  // `/…/rawHTMLDialog.dialog.tsx`, but no file whose name merely ends that way.
  const load = key && dialogFiles.find(([path]) => path.endsWith(`/${key}.dialog.tsx`))?.[1];
  // `useDialogState` goes back to "default" on closing, so the window then leaves at once, without
  // fading out.
  if (!dialog || !load) return null;

  return (
    <Dialog
      open={dialog[0]}
      fullWidth
      aria-describedby="alert-dialog-description"
      sx={wrapperSx}
      onClose={isDisabledClickingBackground ? undefined : () => closeDialog()}
      // React hands events up through portals: a form around the host would be submitted along with the dialog's.
      onSubmit={(event) => event.stopPropagation()}
    >
      <LoadedDialog key={key} load={load} passed={{ ...further, selectedRows, closeDialog }} />
    </Dialog>
  );
}

/**
 * Mounted anew for each key, through the `key` its parent sets. `useOwnClose` relies on that: a
 * late answer from one dialog must not close the one that has taken its place.
 */
function LoadedDialog({ load, passed }: { load: LoadDialog; passed: PassedProps }) {
  const loading = useLoadedModule(load);
  const closeDialog = useOwnClose(passed.closeDialog);
  if (loading.status === "loaded") return <loading.module {...passed} closeDialog={closeDialog} />;
  if (loading.status === "loading") return null;
  return (
    <>
      <DialogTitle>Not Available</DialogTitle>
      <DialogContent>
        <DialogContentText>This dialog could not be loaded.</DialogContentText>
      </DialogContent>
      <DialogActions>
        <DialogButton onClick={() => closeDialog()}>Close</DialogButton>
        <DialogButton autoFocus onClick={loading.reload}>
          Reload
        </DialogButton>
      </DialogActions>
    </>
  );
}
