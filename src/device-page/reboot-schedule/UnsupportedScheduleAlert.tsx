/*
 * Warns that this schedule has to be edited on the device itself.
 */
import Alert from "@mui/material/Alert";

export function UnsupportedScheduleAlert() {
  return <Alert severity="warning">Unsupported schedule. Please edit this schedule in the local user interface of this device</Alert>;
}
