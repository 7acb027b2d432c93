import CircularProgress from "@mui/material/CircularProgress";
import Paper, { type PaperProps } from "@mui/material/Paper";
import { sxList } from "~/ui/theme/sxList";

export type WidgetSize = "normal" | "small";

export const dividerBorder = { border: 1, borderColor: "divider" };

type Props = Pick<PaperProps, "children" | "sx"> & { v2?: boolean; size?: WidgetSize; "data-testid"?: string };

/** The column that a widget's card is drawn on: flat in the newer look, raised in the older. */
export function WidgetSurface({ v2, size, sx, ...props }: Props) {
  const spacing = size === "small" ? 2 : 3;
  return (
    <Paper
      variant={v2 ? "outlined" : "elevation"}
      elevation={v2 ? 0 : 1}
      sx={[{ display: "flex", flexDirection: "column", gap: spacing, minWidth: 0, p: spacing, border: 0 }, ...sxList(sx)]}
      {...props}
    />
  );
}

export function WidgetProgress() {
  return <CircularProgress aria-label="Loading" sx={{ alignSelf: "center" }} />;
}
