/*
 * Offers the two apps as checkboxes and shows a warning about camera access as soon as the camera
 * app is chosen. It keeps no state: the choice comes in as `apps` and each click goes out through
 * `onChange`, so the parent decides what a click means for the other app.
 */
import Alert from "@mui/material/Alert";
import FormControlLabel from "@mui/material/FormControlLabel";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import { useId } from "react";
import { Checkbox } from "~/ui/form/Checkbox";
import type { SelectedApps } from "./applications";

export function OculinWarning() {
  return (
    <Alert severity="warning" data-testid="oculinview-alert" sx={{ mt: "5px" }}>
      Once your customer registers with Oculin View, you will have 24 hours to complete your project before your access to the surveillance
      cameras is removed. You can regain access by sending a request through Surveillance Access.
    </Alert>
  );
}

/**
 * `isConnectFixed` locks the first box only; the camera app can still be chosen.
 */
type Props = { apps: SelectedApps; isConnectFixed?: boolean; onChange(app: keyof SelectedApps, isOn: boolean): void };

/** The two apps of an end user's account. */
export function AppChoice({ apps, isConnectFixed, onChange }: Props) {
  // Ties the caption to the group, so that the group is announced by it.
  const captionId = useId();
  const box = (app: keyof SelectedApps) => <Checkbox checked={apps[app]} onChange={(_, isOn) => onChange(app, isOn)} />;
  return (
    <Stack role="group" aria-labelledby={captionId} sx={{ mt: 3 }}>
      <Typography id={captionId} variant="caption" color="textSecondary">
        Choose Applications
      </Typography>
      <FormControlLabel label="Velmora Connect" disabled={isConnectFixed} control={box("connect")} />
      <FormControlLabel label="OculinView" control={box("oculinview")} />
      {apps.oculinview && <OculinWarning />}
    </Stack>
  );
}
