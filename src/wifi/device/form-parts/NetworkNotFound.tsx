import Alert from "@mui/material/Alert";

/** For an address that names no network, or none that the device still has. */
export function NetworkNotFound() {
  return (
    <Alert severity="error" sx={{ my: 3 }}>
      Network configuration not found
    </Alert>
  );
}
