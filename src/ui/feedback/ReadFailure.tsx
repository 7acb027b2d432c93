import Alert from "@mui/material/Alert";
import Button from "@mui/material/Button";

type Props = { text: string; isReloading?: boolean; onReload: () => void };

/** Stands in for what could not be read, and offers to ask again. */
export function ReadFailure({ text, isReloading, onReload }: Props) {
  return (
    <Alert
      severity="error"
      sx={{ my: 3, alignItems: "center" }}
      slotProps={{ action: { sx: { pt: 0, mr: 0 } } }}
      action={
        <Button loading={isReloading} onClick={() => onReload()}>
          Reload
        </Button>
      }
    >
      {text}
    </Alert>
  );
}
