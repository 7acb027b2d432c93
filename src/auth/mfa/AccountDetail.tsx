/*
 * Lays out captioned account facts side by side in a shaded panel.
 */
import Box from "@mui/material/Box";
import { styled } from "@mui/material/styles";
import Typography from "@mui/material/Typography";

export const AccountPanel = styled("div")(({ theme }) => ({
  display: "flex",
  gap: theme.spacing(2, 4),
  padding: theme.spacing(2, 3),
  borderRadius: theme.shape.borderRadius,
  backgroundColor: theme.palette.action.hover,
}));

export function AccountDetail({ caption, children }: { caption: string; children: string }) {
  // As a flex item it may shrink below its content, and a long unbroken address wraps instead of
  // spilling out.
  return (
    <Box sx={{ flexGrow: 1, minWidth: 0 }}>
      <Typography variant="caption" color="textSecondary">
        {caption}
      </Typography>
      <Typography sx={{ overflowWrap: "anywhere" }}>{children}</Typography>
    </Box>
  );
}
