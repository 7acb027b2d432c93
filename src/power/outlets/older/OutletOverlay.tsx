/*
 * Covers the box that holds it with a question and its two answers, Cancel and Confirm. It keeps
 * no state: the caller mounts it when something must be asked and takes it away again from
 * onCancel or onConfirm.
 */
import Button from "@mui/material/Button";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";

type Props = { title: string; text?: string; hasLongName?: boolean; onCancel(): void; onConfirm(): void };

/**
 * Fills the nearest positioned ancestor, so the card around it must be positioned. Text too long
 * for the card scrolls inside the cover.
 */
const cover = {
  position: "absolute",
  inset: 0,
  zIndex: 1,
  justifyContent: "space-between",
  gap: 1,
  p: 2,
  overflow: "auto",
  borderRadius: "inherit",
  bgcolor: "background.paper",
};

/** A question that lies over the control card which it is about. */
export function OutletOverlay({ title, text, hasLongName, onCancel, onConfirm }: Props) {
  return (
    <Stack role="alertdialog" aria-label={title} sx={[cover, Boolean(hasLongName) && { pt: 1, pb: 0.5 }]}>
      <div>
        <Typography variant="h4" component="h3" sx={{ overflowWrap: "anywhere" }}>
          {title}
        </Typography>
        {text && <Typography variant="body2">{text}</Typography>}
      </div>
      <Stack direction="row" sx={{ justifyContent: "flex-end", gap: 2 }}>
        <Button autoFocus size="small" variant="outlined" onClick={onCancel}>
          Cancel
        </Button>
        <Button size="small" variant="contained" onClick={onConfirm}>
          Confirm
        </Button>
      </Stack>
    </Stack>
  );
}
