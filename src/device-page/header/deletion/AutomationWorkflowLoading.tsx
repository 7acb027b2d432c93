import CircularProgress from "@mui/material/CircularProgress";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";

/** `type` is what is about to be deleted: "Device", "Location" or "Customer". */
export function AutomationWorkflowLoading({ type }: { type: string }) {
  return (
    <Stack role="status" direction="row" sx={{ alignItems: "center", gap: 2 }}>
      <CircularProgress aria-hidden size={20} />
      <Typography>{`Checking this ${type.toLowerCase()} for automation projects…`}</Typography>
    </Stack>
  );
}
